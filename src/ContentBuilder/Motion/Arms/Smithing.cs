using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What weapons in hand are built with, in the weapon's space. Worn edges are a third lighter than their faces: that alone makes
/// metal and wood of flat colours.
/// </summary>
internal static class Smithing
{
    public static Vector3 Blued => Tones.Hex(0x3A4147);

    public static Vector3 Black => Tones.Hex(0x2E3337);

    public static Vector3 Steel => Tones.Hex(0x4C545A);

    public static Vector3 Walnut => Tones.Hex(0x42342C);

    public static Vector3 Oak => Tones.Hex(0x5E4B3D);

    public static Vector3 Brass => Tones.Hex(0x7C663E);

    public static Vector3 Copper => Tones.Hex(0xB4683C);

    public static Vector3 Orange => Tones.Hex(0xF08A3C);

    public static Vector3 Paint => Tones.Hex(0xE9E2CE);

    public static Vector3 Red => Tones.Hex(0x93402F);

    public static Vector3 Olive => Tones.Hex(0x434A38);

    public static Vector3 Tan => Tones.Hex(0x6B5F4B);

    /// <summary>A worn edge of this colour.</summary>
    public static Vector3 Worn(Vector3 color) => Vector3.Min((color * 1.12f) + new Vector3(0.115f), Vector3.One);

    /// <summary>A side view in points (forward, up), given a width. Its rims are taken off and worn.</summary>
    public static void Profile(this Shape shape, float width, float bevel, Vector3 color, params ReadOnlySpan<Vector2> outline)
    {
        ProfileAt(shape, 0f, width, bevel, color, outline);
    }

    /// <summary>A side view whose middle lies aside.</summary>
    public static void ProfileAt(this Shape shape, float x, float width, float bevel, Vector3 color, params ReadOnlySpan<Vector2> outline)
    {
        Vector2[] rim = outline.ToArray();
        if (Outlines.Area(rim) < 0f)
        {
            Array.Reverse(rim);
        }

        Vector2[] face = Outlines.Inset(rim, bevel);
        float half = width / 2f, inner = half - bevel;
        Vector3 edge = Worn(color);
        Vector3 To(Vector2 point, float side) => new(x - side, point.Y, point.X);
        foreach ((int a, int b, int c) in Outlines.Divide(face))
        {
            shape.Triangle(To(face[a], half), To(face[b], half), To(face[c], half), color);
            shape.Triangle(To(face[a], -half), To(face[c], -half), To(face[b], -half), color);
        }

        for (int i = 0; i < rim.Length; i++)
        {
            int next = (i + 1) % rim.Length;
            shape.Quad(To(rim[i], -inner), To(rim[next], -inner), To(rim[next], inner), To(rim[i], inner), color);
            shape.Quad(To(rim[i], inner), To(rim[next], inner), To(face[next], half), To(face[i], half), edge);
            shape.Quad(To(face[i], -half), To(face[next], -half), To(rim[next], -inner), To(rim[i], -inner), edge);
        }
    }

    /// <summary>A round bar along the barrel, by its height and by where it begins and ends.</summary>
    public static void Bar(this Shape shape, float x, float y, float from, float to, float radius, Vector3 color, int sides = 10,
        float? radiusTo = null)
    {
        shape.Tube(new(x, y, from), new(x, y, to), radius, radiusTo ?? radius, sides, color, closeFrom: true, closeTo: true);
    }

    /// <summary>An open pipe whose mouth shows its dark inside.</summary>
    public static void Pipe(this Shape shape, float x, float y, float from, float to, float radius, Vector3 color, int sides = 10,
        float wall = 0.35f)
    {
        float bore = radius * (1f - wall);
        Vector3 edge = Worn(color);
        shape.Tube(new(x, y, from), new(x, y, to - 0.0015f), radius, radius, sides, color, closeFrom: true);
        shape.Tube(new(x, y, to - 0.0015f), new(x, y, to), radius, radius * 0.88f, sides, edge);
        shape.Tube(new(x, y, to), new(x, y, to - 0.0005f), radius * 0.88f, bore, sides, edge);
        shape.Tube(new(x, y, to - 0.0005f), new(x, y, to - 0.02f), bore, bore * 0.8f, sides, Black * 0.6f, closeTo: true);
    }

    /// <summary>A band bent through points (forward, up) in the middle plane: trigger guards, straps.</summary>
    public static void Band(this Shape shape, float width, float height, Vector3 color, params ReadOnlySpan<Vector2> points)
    {
        for (int i = 1; i < points.Length; i++)
        {
            shape.Board(new(0f, points[i - 1].Y, points[i - 1].X), new(0f, points[i].Y, points[i].X), width, height, color);
        }
    }

    /// <summary>A ring that one looks through.</summary>
    public static void Ring(this Shape shape, Vector3 middle, float radius, float thickness, Vector3 color, int sides = 12)
    {
        Vector3 At(int i) => middle + (new Vector3(Turn.Cosine(i / (float)sides), Turn.Sine(i / (float)sides), 0f) * radius);
        for (int i = 0; i < sides; i++)
        {
            shape.Tube(At(i), At(i + 1), thickness, thickness, 6, color, closeFrom: true, closeTo: true);
        }
    }

    /// <summary>A cartridge that points along z, its rim at 0.</summary>
    public static void Round(this Shape shape, Vector3 at, float radius, float length)
    {
        shape.Bar(at.X, at.Y, at.Z, at.Z + (length * 0.06f), radius * 1.08f, Worn(Brass), 8);
        shape.Bar(at.X, at.Y, at.Z + (length * 0.06f), at.Z + (length * 0.62f), radius, Brass, 8);
        shape.Bar(at.X, at.Y, at.Z + (length * 0.62f), at.Z + (length * 0.85f), radius * 0.92f, Copper, 8, radius * 0.7f);
        shape.Bar(at.X, at.Y, at.Z + (length * 0.85f), at.Z + length, radius * 0.7f, Copper, 8, radius * 0.2f);
    }
}
