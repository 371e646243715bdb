using System.Numerics;

namespace Emberwold;

/// <summary>
/// Places in a save may be nonsense. One thing without a real one would keep the physics of its whole level from working.
/// </summary>
internal static class SavedPlace
{
    /// <summary>Many times as far as any level goes, in metres.</summary>
    private const float Farthest = 100_000f;

    public static bool IsReal(Vector3 position) => position.LengthSquared() < Farthest * Farthest;

    public static bool IsReal(Vector3 position, Quaternion rotation)
    {
        return IsReal(position) && rotation.LengthSquared() is > 0.9f and < 1.1f;
    }
}
