using System.Numerics;

namespace Emberwold;

/// <summary>
/// A straight piece of a shot's way, up to its next hit or the end of its range. The direction has any length. Secondary pieces
/// begin where the shot went on from a hit.
/// </summary>
public readonly record struct ShotSegment(Vector3 Origin, Vector3 Direction, float Distance, bool IsSecondary)
{
    public Vector3 End => Origin + (Vector3.Normalize(Direction) * Distance);
}
