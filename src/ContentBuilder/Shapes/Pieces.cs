using System;
using System.Numerics;
using static Emberwold.ContentBuilder.Palette;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Shorter ways to build what people hold in their hands. Items are built as one sees them, x to the right and the front
/// towards −z, in any size; their <see cref="ItemFamily"/> brings them to their own.
/// </summary>
internal static class Pieces
{
    /// <summary>A flat piece with an outline, its middle at a depth.</summary>
    public static void Plate(this Shape shape, float depth, float thickness, Vector3 color, float bevel,
        params ReadOnlySpan<Vector2> outline)
    {
        Vector2[] points = outline.ToArray();
        shape.Within(Matrix4x4.CreateTranslation(0f, 0f, depth), () => shape.Extrude(points, thickness, color, bevel));
    }

    /// <summary>Something turned on a lathe, upright. Each ring has the colour of the wall that leads up to it.</summary>
    public static void Turn(this Shape shape, Vector3 foot, int sides,
        params ReadOnlySpan<(float Radius, float Height, Vector3 Color)> rings)
    {
        for (int i = 1; i < rings.Length; i++)
        {
            shape.Lathe(foot, [new(rings[i - 1].Radius, rings[i - 1].Height), new(rings[i].Radius, rings[i].Height)], sides,
                rings[i].Color);
        }
    }

    /// <summary>A closed round bar.</summary>
    public static void Rod(this Shape shape, Vector3 from, Vector3 to, float radius, Vector3 color, int sides = 8,
        float? radiusTo = null)
    {
        shape.Tube(from, to, radius, radiusTo ?? radius, sides, color, closeFrom: true, closeTo: true);
    }

    /// <summary>A bar that goes from point to point.</summary>
    public static void Bend(this Shape shape, float radius, Vector3 color, int sides, params ReadOnlySpan<Vector3> points)
    {
        for (int i = 1; i < points.Length; i++)
        {
            shape.Tube(points[i - 1], points[i], radius, radius, sides, color, closeFrom: i == 1,
                closeTo: i == points.Length - 1);
        }
    }

    /// <summary>Turned about x, then y, then z, in degrees, and moved.</summary>
    public static Matrix4x4 Pose(float x, float y, float z, float turnX = 0f, float turnY = 0f, float turnZ = 0f)
    {
        const float Degree = MathF.PI / 180f;
        return Matrix4x4.CreateRotationX(turnX * Degree) * Matrix4x4.CreateRotationY(turnY * Degree)
            * Matrix4x4.CreateRotationZ(turnZ * Degree) * Matrix4x4.CreateTranslation(x, y, z);
    }

    public static void Arrow(Shape s, Vector3 from, Vector3 to, Vector3 feather)
    {
        Vector3 along = Vector3.Normalize(to - from), side = new(along.Y, -along.X, 0f);
        s.Rod(from, to, 0.035f, Walnut, 5);
        s.Rod(to, to + (along * 0.35f), 0.1f, Steel, 4, 0.01f);
        foreach (float way in new[] { -1f, 1f })
        {
            Vector3 root = from + (along * 0.05f), tip = from + (along * 0.6f), edge = side * (0.16f * way);
            s.Board(root + edge, tip + (edge * 0.6f), 0.03f, 0.16f, feather, 90f);
        }
    }

    /// <summary>A telescope along x, the wide end to the right.</summary>
    public static void Telescope(Shape s, float x, float y, float length, float radius)
    {
        float half = length / 2f;
        s.Rod(new(x - half, y, 0f), new(x - (half * 0.6f), y, 0f), radius * 1.1f, Black, 10, radius * 0.8f);
        s.Rod(new(x - (half * 0.6f), y, 0f), new(x + (half * 0.4f), y, 0f), radius * 0.75f, Dark, 10);
        s.Rod(new(x + (half * 0.4f), y, 0f), new(x + (half * 0.65f), y, 0f), radius * 0.75f, Dark, 10, radius * 1.3f);
        s.Rod(new(x + (half * 0.65f), y, 0f), new(x + half, y, 0f), radius * 1.3f, Black, 10);
        s.Rod(new(x + half - 0.01f, y, 0f), new(x + half + 0.01f, y, 0f), radius * 1.1f, Glass, 10);
        s.Rod(new(x - (half * 0.1f), y, 0f), new(x - (half * 0.1f), y + (radius * 1.5f), 0f), radius * 0.5f, Steel, 8);
    }

    public static void Glow(Shape s, Action build)
    {
        s.Material = "Glow";
        build();
        s.Material = "Solid";
    }
}
