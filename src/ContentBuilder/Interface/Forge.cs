using System;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Beats lit things out of flat facets, for screens that show a thing in place of a window. Measures are layout units with y
/// going down. The light comes from the upper left: what it meets gets warmer, the rest colder.
/// </summary>
public sealed class Forge(int width, int height, int seed)
{
    public const int PixelsPerUnit = 2;

    private static readonly Vector3 s_warm = Tones.Hex(0xFFEDC7);
    private static readonly Vector3 s_cold = Tones.Hex(0x080D12);

    private readonly Dice _dice = new(seed);

    /// <summary>Where the light comes from.</summary>
    public static Vector2 Light { get; } = Vector2.Normalize(new Vector2(-0.55f, -0.83f));

    public Picture Picture { get; } = new(width * PixelsPerUnit, height * PixelsPerUnit);

    /// <summary>A rectangle whose corners are cut off.</summary>
    public static Vector2[] Plate(float left, float top, float right, float bottom, float cut) =>
    [
        new(left + cut, top), new(right - cut, top), new(right, top + cut), new(right, bottom - cut),
        new(right - cut, bottom), new(left + cut, bottom), new(left, bottom - cut), new(left, top + cut),
    ];

    public static Vector2[] Disc(Vector2 middle, float radius, int sides)
    {
        return Enumerable.Range(0, sides).Select(side =>
        {
            (float sin, float cos) = MathF.SinCos((side + 0.5f) * MathF.Tau / sides);
            return middle + (radius * new Vector2(cos, sin));
        }).ToArray();
    }

    /// <summary>Lighter for a positive tone, darker for a negative one.</summary>
    public static Vector3 Tone(Vector3 color, float tone) => Tones.Mix(color, tone > 0f ? s_warm : s_cold, MathF.Abs(tone));

    public void Fill(Vector2[] outline, Vector3 color, float alpha = 1f)
    {
        Picture.Fill(outline.Select(point => point * PixelsPerUnit).ToArray(), new Vector4(color, alpha));
    }

    /// <summary>A rectangle.</summary>
    public void Fill(float left, float right, float top, float bottom, Vector3 color, float alpha = 1f)
    {
        Fill([new(left, top), new(right, top), new(right, bottom), new(left, bottom)], color, alpha);
    }

    /// <summary>A flat shadow in two steps: soft ones would not belong to these things.</summary>
    public void Shade(Vector2[] outline, Vector2 way)
    {
        Fill(outline.Select(point => point + way).ToArray(), s_cold, 0.35f);
        Fill(outline.Select(point => point + (way * 0.5f)).ToArray(), s_cold, 0.35f);
    }

    /// <summary>A plate whose edge is bent down, or up where it is a recess and the bend is negative.</summary>
    public void Beat(Vector2[] outline, float edge, Vector3 color, float bend, float facet, float unevenness = 0.04f)
    {
        Vector2[] inner = Outlines.Inset(outline, edge);
        for (int i = 0; i < outline.Length; i++)
        {
            int next = (i + 1) % outline.Length;
            Vector2 along = Vector2.Normalize(outline[next] - outline[i]);
            float light = Vector2.Dot(new Vector2(along.Y, -along.X), Light) * bend;
            Fill([outline[i], outline[next], inner[next], inner[i]], Tone(color, light + _dice.Range(-0.02f, 0.02f)));
        }

        Face(inner, color, facet, unevenness);
    }

    /// <summary>Chips in the paint, between two corners of an area.</summary>
    public void Chip(int count, Vector2 from, Vector2 to, float size, Vector3 bare, Vector3 rim)
    {
        for (int i = 0; i < count; i++)
        {
            var middle = new Vector2(_dice.Range(from.X, to.X), _dice.Range(from.Y, to.Y));
            float radius = size * _dice.Range(0.4f, 1f);
            Vector2[] chip = Disc(Vector2.Zero, radius, 6).Select(corner => middle + (corner * _dice.Range(0.5f, 1f))).ToArray();
            Fill(chip.Select(corner => corner + Vector2.One).ToArray(), rim);
            Fill(chip, bare);
        }
    }

    /// <summary>Thin splinters round a place, as keys and hands leave them.</summary>
    public void Scratch(Vector2 middle, float from, float to, int count, Vector3 color, float alpha, float length)
    {
        for (int i = 0; i < count; i++)
        {
            float angle = _dice.Range(0f, MathF.Tau);
            Vector2 start = middle + (_dice.Range(from, to) * Point(angle));
            Vector2 way = _dice.Range(0.4f, 1f) * length * Point(angle + _dice.Range(-0.9f, 0.9f));
            Vector2 side = new Vector2(-way.Y, way.X) * (_dice.Range(0.5f, 1.1f) / way.Length());
            Fill([start, start + (way * 0.4f) + side, start + way, start + (way * 0.5f) - side], color, alpha);
        }
    }

    public void Screw(Vector2 middle, float radius, Vector3 color, float turn)
    {
        Shade(Disc(middle, radius + 1f, 8), new Vector2(1f, 2f));
        Beat(Disc(middle, radius, 8), radius * 0.3f, color, 0.45f, 99f);
        Vector2 along = Point(turn) * radius * 0.7f, side = new Vector2(-along.Y, along.X) * 0.12f;
        Fill([along + side + middle, middle - along + side, middle - along - side, middle + along - side], Tone(color, -0.7f));
    }

    /// <summary>The direction of an angle, which goes from x towards y.</summary>
    public static Vector2 Point(float angle) => new(MathF.Cos(angle), MathF.Sin(angle));

    /// <summary>The upper left of the face is a little lighter, and each facet differs a little.</summary>
    private void Face(Vector2[] outline, Vector3 color, float facet, float unevenness)
    {
        Vector2 low = outline.Aggregate(Vector2.Min) * PixelsPerUnit;
        Vector2 size = (outline.Aggregate(Vector2.Max) * PixelsPerUnit) - low;
        var face = new Picture((int)size.X + 1, (int)size.Y + 1);
        var cover = new Picture(face.Width, face.Height);
        cover.Fill(outline.Select(point => (point * PixelsPerUnit) - low).ToArray(), Vector4.One);
        Facets.Paint(face, facet * PixelsPerUnit, _dice, place =>
        {
            float light = Vector2.Dot(place - new Vector2(0.5f), Light) * 0.16f;
            return new Vector4(Tone(color, light + _dice.Range(-unevenness, unevenness)), 1f);
        });
        for (int y = 0; y < face.Height; y++)
        {
            for (int x = 0; x < face.Width; x++)
            {
                Picture.Blend((int)low.X + x, (int)low.Y + y, face[x, y] with { W = cover[x, y].W });
            }
        }
    }
}
