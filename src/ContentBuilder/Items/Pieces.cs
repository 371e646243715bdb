using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What item models have in common: their colours and a few ways to build. They are built as one sees them, x to the right and
/// the front towards −z, in any size; <see cref="ItemModels"/> brings them to their own.
/// </summary>
internal static class Pieces
{
    public static readonly Vector3 Steel = Tones.Hex(0x77828A);
    public static readonly Vector3 Dark = Tones.Hex(0x454D51);
    public static readonly Vector3 Black = Tones.Hex(0x343A3D);
    public static readonly Vector3 Wood = Tones.Hex(0x8A5A34);
    public static readonly Vector3 DarkWood = Tones.Hex(0x6D4426);
    public static readonly Vector3 Olive = Tones.Hex(0x6B7048);
    public static readonly Vector3 DarkOlive = Tones.Hex(0x52573A);
    public static readonly Vector3 Red = Tones.Hex(0xA8402F);
    public static readonly Vector3 Bone = Tones.Hex(0xD8CFB8);
    public static readonly Vector3 White = Tones.Hex(0xE6E1D3);
    public static readonly Vector3 Tan = Tones.Hex(0xA98F66);
    public static readonly Vector3 Brass = Tones.Hex(0xC79A45);
    public static readonly Vector3 Copper = Tones.Hex(0xB4683C);
    public static readonly Vector3 Blue = Tones.Hex(0x54798A);
    public static readonly Vector3 Green = Tones.Hex(0x3F7A58);
    public static readonly Vector3 Rust = Tones.Hex(0x8C5336);
    public static readonly Vector3 Leather = Tones.Hex(0x5A4030);
    public static readonly Vector3 Glass = Tones.Hex(0x7FA7B0);
    public static readonly Vector3 Ember = Tones.Hex(0xE8803A);
    public static readonly Vector3 Yellow = Tones.Hex(0xD3A93A);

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
}
