using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A row of random numbers of its own, for one thread; the same seed gives the same row.</summary>
public sealed class Dice
{
    private const int Steps = 1 << 24;

    private Random _random = new();

    /// <summary>0 to 1, both ends included.</summary>
    public float Share => _random.Next(Steps + 1) / (float)Steps;

    /// <summary>A rotation of which every one is equally likely.</summary>
    public Quaternion Rotation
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

    /// <summary>A point within 1 of the middle, evenly spread.</summary>
    public Vector2 InCircle
    {
        get
        {
            (float sin, float cos) = MathF.SinCos(Share * MathF.Tau);
            return new Vector2(cos, sin) * MathF.Sqrt(Share);
        }
    }

    /// <inheritdoc cref="InCircle"/>
    public Vector3 InSphere
    {
        get
        {
            float height = Between(-1f, 1f);
            (float sin, float cos) = MathF.SinCos(Share * MathF.Tau);
            float around = MathF.Sqrt(1f - (height * height));
            return new Vector3(cos * around, height, sin * around) * MathF.Cbrt(Share);
        }
    }

    /// <summary>Begins a row that is the same in every run.</summary>
    public void Seed(int seed) => _random = new Random(seed);

    /// <summary>Both ends included.</summary>
    public float Between(float from, float to) => from + ((to - from) * Share);

    /// <summary>The upper end excluded.</summary>
    public int Between(int from, int to) => to <= from ? from : _random.Next(from, to);

    /// <summary>0 to the number, which is excluded.</summary>
    public int Below(int count) => Between(0, count);
}
