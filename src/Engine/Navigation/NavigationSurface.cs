using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// Makes the level's navigation meshes from its colliders when the level begins. That takes a worker about a second; agents
/// start to walk when it is done.
/// </summary>
public sealed class NavigationSurface : Component
{
    [Authored] private List<AgentKind> _kinds = [new()];

    /// <summary>What is walked on and what is in the way. Leave out what moves.</summary>
    [Authored] private LayerMask _layers = Physics.UsualLayers;

    private readonly List<NavMesh> _meshes = new();
    private Task<NavMesh[]>? _work;

    /// <summary>Makes the meshes now and waits for them.</summary>
    public void BuildNow()
    {
        Begin();
        Finish();
    }

    protected internal override void OnStarted()
    {
        if (_meshes.Count == 0)
        {
            Begin();
        }
    }

    protected internal override void OnFrame()
    {
        if (_work is { IsCompleted: true })
        {
            Finish();
        }
    }

    protected internal override void OnRemoved()
    {
        foreach (NavMesh mesh in _meshes)
        {
            Entity.World.GetSystem<NavigationSystem>().RemoveMesh(mesh);
        }
    }

    /// <summary>Colliders and areas may only be read here; the work itself needs nothing but the triangles.</summary>
    private void Begin()
    {
        var triangles = new List<Vector3>();
        foreach (Collider collider in Objects.FindAll<Collider>())
        {
            if (!collider.IsTrigger && collider.Body is null && collider is not CharacterBody && _layers.Contains(collider.Entity.Layer))
            {
                ColliderTriangles.Add(collider, triangles);
            }
        }

        var zones = new List<NavigationZone> { new(0) { State = PassState.Locked }, new(0) };
        var boxes = new List<NavigationBox>();
        foreach (NavigationArea area in Objects.FindAll<NavigationArea>())
        {
            boxes.Add(area.GetBox((ushort)zones.Count));
            zones.Add(area.MakeZone());
        }

        foreach (NavigationDoorway doorway in Objects.FindAll<NavigationDoorway>())
        {
            boxes.Add(doorway.GetBox((ushort)zones.Count));
            zones.Add(doorway.MakeZone());
        }

        _work = Task.Run(() => _kinds.Select(kind => NavMesh.Build(triangles, kind, zones, boxes)).ToArray());
    }

    private void Finish()
    {
        Task<NavMesh[]> work = _work!;
        _work = null;
        NavMesh[] meshes = work.GetAwaiter().GetResult();
        NavigationSystem system = Entity.World.GetSystem<NavigationSystem>();
        foreach (NavMesh mesh in meshes)
        {
            foreach (NavigationLink link in Objects.FindAll<NavigationLink>())
            {
                AddLink(mesh, link);
            }

            _meshes.Add(mesh);
            system.SetMesh(mesh);
        }
    }

    private static void AddLink(NavMesh mesh, NavigationLink link)
    {
        if (link.End == null)
        {
            return;
        }

        bool isAdded = mesh.AddLink(link, link.StartPoint, link.End!.Position)
            && (!link.IsTwoWay || mesh.AddLink(link, link.End.Position, link.StartPoint));
        if (!isAdded)
        {
            Log.Warning("An end of this navigation link doesn't lie on the mesh.", link);
        }
    }
}
