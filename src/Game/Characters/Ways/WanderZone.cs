using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A stretch of land where creatures roam that began near it.</summary>
public sealed class WanderZone : Component
{
    private static readonly List<WanderZone> wanderZones = new();

    /// <summary>Metres along its right and its forward axis.</summary>
    [Authored] private float width = 10f;
    [Authored] private float depth = 10f;

    /// <summary>Metres up, for who draws the zone. Whoever roams in it goes by the ground.</summary>
    public float height = 10f;

    /// <summary>Somewhere in it. The ground there may lie higher or lower.</summary>
    public Vector3 RandomPosition
    {
        get
        {
            float along = depth * (Chance.Share - 0.5f);
            float aside = width * (Chance.Share - 0.5f);
            return Transform.Position + (Transform.Forward * along) + (Transform.Right * aside);
        }
    }

    /// <summary>Adds those whose middle is no farther from a point than the radius and their longer side.</summary>
    public static void FillWithinRadius(Vector3 origin, float radius, List<WanderZone> zones)
    {
        foreach (WanderZone zone in wanderZones)
        {
            float reach = float.Max(zone.width, zone.depth) + radius;
            if (Vector3.DistanceSquared(zone.Transform.Position, origin) <= reach * reach)
            {
                zones.Add(zone);
            }
        }
    }

    protected override void OnCreated() => wanderZones.Add(this);

    protected override void OnRemoved() => wanderZones.Remove(this);
}
