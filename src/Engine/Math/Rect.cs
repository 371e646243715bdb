using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A rectangle by its lower left corner and its size; y goes up. In content: [x, y, width, height].</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height) : IContentValue
{
    public Vector2 Min => new(X, Y);

    public Vector2 Max => new(X + Width, Y + Height);

    public Vector2 Size => new(Width, Height);

    public Vector2 Center => new(X + (Width * 0.5f), Y + (Height * 0.5f));

    public static Rect FromCorners(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    public static object ReadContent(ContentReader reader, Type type)
    {
        float[] parts = reader.ReadNumbers(4, 4);
        return new Rect(parts[0], parts[1], parts[2], parts[3]);
    }

    public bool Contains(Vector2 point)
    {
        return point.X >= X && point.Y >= Y && point.X < X + Width && point.Y < Y + Height;
    }

    /// <summary>What both cover; without size where they don't meet.</summary>
    public Rect Intersect(Rect other)
    {
        Vector2 min = Vector2.Max(Min, other.Min);
        return FromCorners(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    /// <summary>Takes away from the left, the lower, the right and the upper edge.</summary>
    public Rect Inset(Vector4 edges)
    {
        return new Rect(
            X + edges.X,
            Y + edges.Y,
            MathF.Max(0f, Width - edges.X - edges.Z),
            MathF.Max(0f, Height - edges.Y - edges.W));
    }
}
