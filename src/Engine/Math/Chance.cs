using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>All random choices of the game.</summary>
public static class Chance
{
    private const int Steps = 1 << 24;

    /// <summary>0 to 1, both ends included.</summary>
    public static float Share => Random.Shared.Next(Steps + 1) / (float)Steps;

    /// <summary>A rotation of which every one is equally likely.</summary>
    public static Quaternion Rotation
    {
        get
        {
            // Evenly spread over the four-dimensional sphere.
            float turn = Share;
            (float sinA, float cosA) = MathF.SinCos(Share * MathF.Tau);
            (float sinB, float cosB) = MathF.SinCos(Share * MathF.Tau);
            float a = MathF.Sqrt(1f - turn);
            float b = MathF.Sqrt(turn);
            return new Quaternion(a * sinA, a * cosA, b * sinB, b * cosB);
        }
    }

    /// <summary>Both ends included.</summary>
    public static float Between(float from, float to) => from + ((to - from) * Share);

    /// <summary>The upper end excluded.</summary>
    public static int Between(int from, int to) => to <= from ? from : Random.Shared.Next(from, to);

    /// <summary>0 to the number, which is excluded.</summary>
    public static int Below(int count) => Between(0, count);
}
