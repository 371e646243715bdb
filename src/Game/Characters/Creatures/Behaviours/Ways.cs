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

    /// <summary>
    /// The walkable ground at a point, if a way leads there from the agent's place. The path is a scratch one.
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

        return mesh.FindNearest(point, Reach, agent.AreaMask, out found)
            && mesh.FindPath(agent.Transform.Position, found, agent.AreaMask, path) && path.Status == PathStatus.Complete;
    }
}
