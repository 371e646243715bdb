using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A box about the place of a <see cref="FlyableNavigationZone"/>.</summary>
public struct ZoneBox
{
    [Authored] private Vector3 center;

    /// <summary>Twice that of the room which it stands for.</summary>
    [Authored] private Vector3 size;

    public readonly Bounds ToWorld(Vector3 place)
    {
        Vector3 middle = place + center, half = size * 0.25f;
        return new Bounds(middle - half, middle + half);
    }
}
