using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A point of a body, with the bones that move it. Facets that are given the same points move together and never part.
/// </summary>
public readonly record struct SkinPoint(Vector3 At, SkinWeight Weight)
{
    /// <summary>What colours are multiplied by here: blush, dirt, age.</summary>
    public Vector3 Tint { get; init; } = Vector3.One;

    /// <summary>Which way is out, for shapes with soft facets.</summary>
    public Vector3 Normal { get; init; }

    /// <summary>Points round a middle, from u towards v; the phase turns them by parts of a side.</summary>
    public static SkinPoint[] Ring(Vector3 center, Vector3 u, Vector3 v, int sides, Func<Vector3, SkinWeight> weigh,
        float phase = 0.5f)
    {
        var ring = new SkinPoint[sides];
        for (int i = 0; i < sides; i++)
        {
            float angle = (i + phase) / sides * 2f * MathF.PI;
            Vector3 position = center + (u * MathF.Cos(angle)) + (v * MathF.Sin(angle));
            ring[i] = new SkinPoint(position, weigh(position));
        }

        return ring;
    }

    /// <summary>A level ring round the upright axis.</summary>
    public static SkinPoint[] Ring(float y, float radiusX, float radiusZ, float z, int sides, Func<Vector3, SkinWeight> weigh)
    {
        return Ring(new Vector3(0f, y, z), new Vector3(radiusX, 0f, 0f), new Vector3(0f, 0f, radiusZ), sides, weigh);
    }
}
