using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Where creatures can go.</summary>
internal static class Ways
{
    private const float Reach = 1f;

    /// <summary>How far above and below a point its ground is looked for: land isn't level.</summary>
    private const float Rise = 12f;
    private static readonly LayerMask Ground = 1;

    /// <summary>How far a head reaches beyond the legs, in radii of its owner.</summary>
    private const float Length = 2.4f;

    /// <summary>
    /// The walkable ground at a point, if a way leads there from the agent's place, with room to stand without a head in the
    /// fence. The path is a scratch one.
    /// </summary>
    public static bool TryReach(NavigationAgent agent, Vector3 point, NavPath path, out Vector3 found)
    {
        found = point;
        NavMesh? mesh = agent.Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        if (mesh is null)
        {
            return false;
        }

        Vector3 above = point + new Vector3(0f, Rise, 0f);
        if (Physics.RayCast(above, -Vector3.UnitY, Rise * 2f, out CastHit hit, Ground, TriggerRule.Ignore))
        {
            point = hit.Point;
        }

        if (!mesh.FindNearest(point, Reach, agent.AreaMask, out found))
        {
            return false;
        }

        float room = agent.Radius * Length;
        if (mesh.FindClosestEdge(found, agent.AreaMask, out _, out Vector3 inside, out float distance) && distance < room
            && mesh.FindNearest(found + (inside * (room - distance)), Reach, agent.AreaMask, out Vector3 freer))
        {
            found = freer;
        }

        return LeadTo(agent, found, path);
    }

    /// <summary>Whether it can go there. The path is a scratch one.</summary>
    public static bool LeadTo(NavigationAgent agent, Vector3 place, NavPath path)
    {
        NavMesh? mesh = agent.Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        return mesh is not null && mesh.FindPath(agent.Transform.Position, place, agent.AreaMask, path)
            && path.Status == PathStatus.Complete;
    }
}
