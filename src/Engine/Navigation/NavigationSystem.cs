using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Holds the meshes of the running level, one for each kind of walker, and moves all agents once a frame.</summary>
public sealed class NavigationSystem : WorldSystem
{
    private readonly Dictionary<string, NavMesh> _meshes = new();
    private readonly List<NavigationAgent> _agents = new();
    private readonly List<NavigationAgent> _stepped = new();
    private readonly Crowd _crowd = new();

    public NavMesh? GetMesh(string kind) => _meshes.GetValueOrDefault(kind);

    internal void SetMesh(NavMesh mesh) => _meshes[mesh.Kind.Name] = mesh;

    internal void RemoveMesh(NavMesh mesh)
    {
        if (ReferenceEquals(GetMesh(mesh.Kind.Name), mesh))
        {
            _meshes.Remove(mesh.Kind.Name);
        }
    }

    internal void Add(NavigationAgent agent) => _agents.Add(agent);

    internal void Remove(NavigationAgent agent) => _agents.Remove(agent);

    protected internal override void OnMotion()
    {
        float seconds = World.Clock.Frame;
        if (seconds <= 0f || _agents.Count == 0)
        {
            return;
        }

        _stepped.Clear();
        foreach (NavigationAgent agent in _agents)
        {
            if (agent.FindPlace())
            {
                _stepped.Add(agent);
            }
        }

        _crowd.Step(_stepped, seconds);
    }
}
