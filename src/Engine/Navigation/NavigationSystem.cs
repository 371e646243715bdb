using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// Holds the meshes of the running level, one for each kind of walker, and moves all agents once a frame. The meshes are made
/// of what the level's surfaces bring: whenever one comes or goes, a worker makes them anew, and all are exchanged at once.
/// </summary>
public sealed class NavigationSystem : WorldSystem
{
    /// <summary>The bit of walkers' masks that lets them into thickets, and what a metre there is worth.</summary>
    private const int ThicketArea = 2;
    private const float ThicketCost = 4f;

    private readonly Dictionary<string, NavMesh> _meshes = new();
    private readonly List<NavigationSurface> _surfaces = new();
    private readonly List<NavigationAgent> _agents = new();
    private readonly List<NavigationAgent> _stepped = new();
    private readonly Crowd _crowd = new();
    private Task<NavMesh[]>? _work;
    private bool _hasChanged;

    /// <summary>Surfaces have come or gone, and the meshes don't show it yet.</summary>
    public bool IsJoining => _hasChanged || _work is not null;

    public NavMesh? GetMesh(string kind) => _meshes.GetValueOrDefault(kind);

    internal void SetMesh(NavMesh mesh) => _meshes[mesh.Kind.Name] = mesh;

    internal void Join(NavigationSurface surface)
    {
        _surfaces.Add(surface);
        _hasChanged = true;
    }

    internal void Leave(NavigationSurface surface) => _hasChanged |= _surfaces.Remove(surface);

    /// <summary>Waits until the meshes are those of the present surfaces.</summary>
    internal void FinishJoining()
    {
        while (IsJoining)
        {
            _work?.Wait();
            TakeTurn();
        }
    }

    internal void Add(NavigationAgent agent) => _agents.Add(agent);

    internal void Remove(NavigationAgent agent) => _agents.Remove(agent);

    protected internal override void OnMotion()
    {
        if (IsJoining)
        {
            TakeTurn();
        }

        float seconds = World.Clock.Frame;
        if (seconds <= 0f || _agents.Count == 0)
        {
            return;
        }

        _stepped.Clear();
        foreach (NavigationAgent agent in _agents)
        {
            if (agent.FollowsBody ? agent.Follow(seconds) : agent.FindPlace())
            {
                _stepped.Add(agent);
            }
            else
            {
                // The ground has gone from under it. Who walks by this velocity would go on in a straight line for ever.
                agent.Motion = agent.Wish = Vector2.Zero;
            }
        }

        _crowd.Step(_stepped, seconds);
    }

    private void TakeTurn()
    {
        if (_work is { IsCompleted: true })
        {
            Task<NavMesh[]> work = _work;
            _work = null;
            _meshes.Clear();
            foreach (NavMesh mesh in work.GetAwaiter().GetResult())
            {
                AddLinks(mesh);
                SetMesh(mesh);
            }
        }

        if (_work is null && _hasChanged)
        {
            _hasChanged = false;
            Begin();
        }
    }

    /// <summary>Doorways and areas may only be read here; the work itself needs nothing but their boxes.</summary>
    private void Begin()
    {
        var zones = new List<NavigationZone> { new(0) { State = PassState.Locked }, new(0) };
        var boxes = new List<NavigationBox>();
        foreach (PlantCollider plants in Objects.FindAll<PlantCollider>())
        {
            boxes.AddRange(plants.FindThickets((ushort)zones.Count));
        }

        zones.Add(new NavigationZone(ThicketArea, ThicketCost));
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

        (AgentKind Kind, WalkGrid[] Pieces)[] kinds = _surfaces.SelectMany(surface => surface.Grids)
            .GroupBy(grid => grid.Kind.Name)
            .Select(group => (group.First().Kind, group.Select(grid => grid.Grid).ToArray()))
            .ToArray();
        _work = World.SideWork.Begin(() => kinds
            .Select(kind => new NavMesh(new WalkGridJoiner(kind.Pieces, kind.Kind).Join(boxes), kind.Kind, zones))
            .ToArray());
    }

    private static void AddLinks(NavMesh mesh)
    {
        foreach (NavigationLink link in Objects.FindAll<NavigationLink>())
        {
            if (link.End == null)
            {
                continue;
            }

            bool isAdded = mesh.AddLink(link, link.StartPoint, link.End!.Position)
                && (!link.IsTwoWay || mesh.AddLink(link, link.End.Position, link.StartPoint));
            if (!isAdded)
            {
                Log.Warning("An end of this navigation link doesn't lie on the mesh.", link);
            }
        }
    }
}
