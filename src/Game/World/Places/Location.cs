using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A part of a level for those who live there: all <see cref="LocationZone"/>s below it. Of two that overlap, the one that was
/// there first counts.
/// </summary>
public sealed class Location : Component
{
    private static readonly List<Location> locations = new();
    private static readonly List<LocationZone> zones = new();

    private (Vector3 Low, Vector3 High)? boundsCache;

    /// <summary>The corners of the box about all zones.</summary>
    public (Vector3 Low, Vector3 High) Bounds => boundsCache ??= Measure();

    public static Location? GetLocationForPoint(Vector3 point) => locations.Find(location => location.Contains(point));

    /// <summary>One of the zones with any of the ids; of all, where no ids are given.</summary>
    public LocationZone? GetRandomZone(List<string> allowedIds)
    {
        zones.Clear();
        Entity.GetAllInChildren(zones);
        if (allowedIds.Count > 0)
        {
            zones.RemoveAll(zone => !zone.HasAnyId(allowedIds));
        }

        return zones.Count == 0 ? null : zones[Chance.Below(zones.Count)];
    }

    protected override void OnEnabled() => locations.Add(this);

    protected override void OnDisabled() => locations.Remove(this);

    private bool Contains(Vector3 point)
    {
        (Vector3 low, Vector3 high) = Bounds;
        return Vector3.Clamp(point, low, high) == point;
    }

    private (Vector3 Low, Vector3 High) Measure()
    {
        List<LocationZone> all = Entity.GetAllInChildren<LocationZone>(includeInactive: true);
        if (all.Count == 0)
        {
            var half = new Vector3(0.5f);
            return (Transform.Position - half, Transform.Position + half);
        }

        return (all.Select(static zone => zone.GetBounds().Low).Aggregate(Vector3.Min),
            all.Select(static zone => zone.GetBounds().High).Aggregate(Vector3.Max));
    }
}
