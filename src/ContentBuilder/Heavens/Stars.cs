/*
 * Builds one shape from 950 small square panes, set on a sphere of radius 1000 and turned to its
 * centre, and paints the soft dot for their texture. Make asks Find for each direction and Add for
 * the pane. All draws come from the shape's own dice, so one draw more or less changes every later
 * star.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A sphere of stars round the eye, thicker in a band across the sky. The moon's place, up on the y axis, stays free.</summary>
internal static class Stars
{
    private const int Count = 950;
    private const float Far = 1000f;

    /// <summary>The cosine of the angle round the moon in which there are none.</summary>
    private const float MoonEdge = 0.997f;

    /// <summary>
    /// The direction at right angles to the plane of the band.
    /// </summary>
    private static readonly Vector3 s_acrossBand = Vector3.Normalize(new Vector3(0.5f, 0.62f, 0.6f));

    /// <summary>A soft point.</summary>
    public static Picture PaintOne()
    {
        const int Size = 16;
        return new Picture(Size, Size).Paint((x, y) =>
        {
            float distance = Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f), new Vector2(Size / 2f)) / (Size / 2f);
            return new Vector4(1f, 1f, 1f, Tones.Smooth(1f, 0.15f, distance));
        });
    }

    public static Shape Make()
    {
        var shape = new Shape(5) { Variety = 0f, Material = "Stars" };
        Dice dice = shape.Dice;
        for (int i = 0; i < Count; i++)
        {
            Vector3 way = Find(dice, isInBand: i % 3 == 0);
            // The seventh power keeps nearly all stars small: a draw of 0.5 adds less than a
            // hundredth of the possible growth.
            float size = 0.0021f + (0.0034f * MathF.Pow(dice.Next(), 7f));
            float brightness = i % 3 == 0 ? dice.Range(0.22f, 0.6f) : dice.Range(0.3f, 1f);
            Add(shape, way * Far, size * Far, dice.Pick(0xFFFFFF, 0xCFE0FF, 0xE8F0FF, 0xFFE9C8), brightness);
        }

        return shape;
    }

    private static Vector3 Find(Dice dice, bool isInBand)
    {
        while (true)
        {
            var way = new Vector3(dice.Range(-1f, 1f), dice.Range(-1f, 1f), dice.Range(-1f, 1f));
            float length = way.Length();
            // Keeping to a ball avoids crowding towards the cube's corners; very short vectors
            // give a poor direction.
            if (length is > 1f or < 0.1f)
            {
                continue;
            }

            way /= length;
            float off = Vector3.Dot(way, s_acrossBand);
            if (isInBand)
            {
                // Takes away 86 % of the distance from the band's plane, so 0.5 becomes 0.07
                // before normalizing.
                way = Vector3.Normalize(way - (s_acrossBand * off * 0.86f));
            }

            // Tested last, since the flattening may move a star towards the moon.
            if (way.Y < MoonEdge)
            {
                return way;
            }
        }
    }

    private static void Add(Shape shape, Vector3 middle, float size, int color, float brightness)
    {
        Vector3 inward = -Vector3.Normalize(middle);
        // A cross product with a nearly parallel axis would almost vanish, so steep directions use
        // x instead of y.
        Vector3 side = Vector3.Normalize(Vector3.Cross(inward, MathF.Abs(inward.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY)) * size;
        shape.AddPane(middle, side, Vector3.Cross(side, inward), Tones.Hex(color), brightness);
    }
}
