using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Colours as one sees them on a palette, each part 0 to 1. Lighting squares them, so whatever is written as linear colour
/// is squared, too.
/// </summary>
public static class Tones
{
    /// <summary>0x5A4536 is a dark brown.</summary>
    public static Vector3 Hex(int value) => new(((value >> 16) & 255) / 255f, ((value >> 8) & 255) / 255f, (value & 255) / 255f);

    public static Vector3 Mix(Vector3 a, Vector3 b, float share) => Vector3.Lerp(a, b, share);

    /// <summary>0 below the first edge, 1 above the second, with soft ends; the edges may stand in either order.</summary>
    public static float Smooth(float from, float to, float value)
    {
        float share = Math.Clamp((value - from) / (to - from), 0f, 1f);
        return share * share * (3f - (2f * share));
    }
}
