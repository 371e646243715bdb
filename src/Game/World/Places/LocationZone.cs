using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A piece of a <see cref="Location"/>. Who lives there may be kept to those of some ids: "fire", "mill".</summary>
public abstract class LocationZone : Component
{
    [Authored, GivesName("zone")] private List<string> locationIds = new();

    public bool HasAnyId(List<string> ids) => locationIds.Any(ids.Contains);

    /// <summary>A place on ground of the kinds in a mask, or none, where the chosen point has none near by.</summary>
    public abstract Vector3? GetRandomZonePoint(int layerMask);

    public abstract (Vector3 Low, Vector3 High) GetBounds();
}
