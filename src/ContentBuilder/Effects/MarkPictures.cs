/*
 * Draws the sixteen cells that EffectPictures joins into the atlas of marks. Some are built from
 * fans and spikes in a FacetPicture, where depth decides what covers what; the others give Paint a
 * function from position to colour, often based on the cells round scattered points. Both use
 * coordinates from −1 to 1 with y up. Each random picture has a Dice with a fixed seed, so adding,
 * removing or moving a roll changes all that is rolled after it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What hits and fires leave on surfaces, in the order of the engine's MarkLook. White is there to be tinted.</summary>
internal static class MarkPictures
{
    private const int Size = 192;

    /// <summary>
    /// The place in this list is the cell in the atlas, row by row with four to a row: Metal, at
    /// index 4, begins the second row. Moving an entry gives another mark its picture.
    /// </summary>
    public static Picture[] MakeAll() =>
    [
        Wood(1), Wood(2), Stone(3, 0xB2AC9E, 0x5C574E), Stone(4, 0xB2AC9E, 0x5C574E),
        Metal(), Earth(), Blood(5), Blood(6),
        Scorch(), Veins(), Ripple(), Shade(),
        Stone(7, 0xD2CABB, 0x857E74), Frost(), Moss(), Ring(),
    ];

    /// <summary>
    /// The shade multiplies only the colour; alpha is passed on as it is.
    /// </summary>
    private static Vector4 Tone(int hex, float alpha = 1f, float shade = 1f) => new(Tones.Hex(hex) * shade, alpha);

    private static Vector4 White(float alpha, float tone = 1f) => new(tone, tone, tone, alpha);

    private static Vector2 AnyWay(Dice dice) => FacetPicture.Way(dice.Range(0f, MathF.Tau));

    /// <summary>Pale splinters along the grain, which runs upright, round a dark hole.</summary>
    private static Picture Wood(int seed)
    {
        const int Splinters = 11;
        var picture = new FacetPicture();
        var dice = new Dice(seed);
        picture.AddFan(dice, 12, 0.56f, 0.2f, Tone(0x2A1C12, 0.75f), Tone(0x2A1C12, 0f), 0.1f, 0f);
        for (int i = 0; i < Splinters; i++)
        {
            Vector2 way = FacetPicture.Way(i * MathF.Tau / Splinters);
            // Splinters along the grain are the longest. Straight up, way.Y is 1 and the tip lies
            // between 0.615 and 0.89; sideways it is 0, which leaves 0.75 × 0.34 = 0.255.
            Vector2 tip = way * new Vector2(0.75f, 1f) * (0.34f + (0.55f * MathF.Abs(way.Y) * dice.Range(0.5f, 1f)));
            Vector4 pale = Tone(0xE3BE8C, 1f, dice.Vary(0.14f));
            // A depth of its own for each splinter settles which one lies on top. They end at 11,
            // so the hole at 30 covers all their feet.
            picture.AddSpike(way * 0.12f, tip, 0.11f, pale, pale, 1f + i);
        }

        picture.AddFan(dice, 7, 0.2f, 0.2f, Tone(0x0C0805), Tone(0x1C120B), 0.05f, 30f);
        return picture.Draw(Size);
    }

    /// <summary>A shallow pit with a pale rim and cracks; plaster is paler.</summary>
    private static Picture Stone(int seed, int pale, int dark)
    {
        var picture = new FacetPicture();
        var dice = new Dice(seed);
        for (int i = 0; i < 5; i++)
        {
            // Five steps of 1.26 make about a full turn. The tips start at 0.7, so the cracks
            // still show beyond the rim, which lies round 0.52 and covers their inner parts.
            Vector2 tip = FacetPicture.Way((i * 1.26f) + dice.Range(-0.3f, 0.3f)) * dice.Range(0.7f, 0.96f);
            picture.AddSpike(Vector2.Zero, tip, 0.03f, Tone(dark, 0.9f, 0.6f), Tone(dark, 0.9f, 0.6f), 0f);
        }

        picture.AddFan(dice, 9, 0.52f, 0.22f, Tone(pale, 1f, 0.9f), Tone(pale, 0.96f), 0.13f, 1f);
        // The pit has the highest depth and is darkest in its middle, at 0.35 of the dark tone;
        // this is what makes it look hollow.
        picture.AddFan(dice, 7, 0.27f, 0.2f, Tone(dark, 1f, 0.35f), Tone(dark), 0.14f, 2f);
        return picture.Draw(Size);
    }

    /// <summary>A small hole, and round it flakes of paint gone from the metal. An even pale ring would look like an eye.</summary>
    private static Picture Metal()
    {
        const int Flakes = 9;
        var picture = new FacetPicture();
        var dice = new Dice(11);
        picture.AddFan(dice, 14, 0.62f, 0.12f, Tone(0x2B2A33, 0.6f), Tone(0x2B2A33, 0f), 0.05f, 0f);
        for (int i = 0; i < Flakes; i++)
        {
            // A flake turns by up to 0.25 either way, with steps of about 0.7, so the flakes are
            // uneven but still spread all round.
            Vector2 way = FacetPicture.Way((i * MathF.Tau / Flakes) + dice.Range(-0.25f, 0.25f));
            Vector4 bare = Tone(0x77767A, 1f, dice.Vary(0.3f));
            picture.AddSpike(way * 0.08f, way * dice.Range(0.34f, 0.86f), dice.Range(0.07f, 0.14f), bare, bare, 1f + i);
        }

        // The flakes start at 0.08, well inside this hole, and reach depth 9 at most, so it hides
        // where they begin.
        picture.AddFan(dice, 7, 0.23f, 0.2f, Tone(0x0B0B0E), Tone(0x1D1D22), 0.1f, 20f);
        return picture.Draw(Size);
    }

    private static Picture Earth()
    {
        var picture = new FacetPicture();
        var dice = new Dice(12);
        picture.AddFan(dice, 11, 0.7f, 0.25f, Tone(0x3A2A1D, 0.95f), Tone(0x4A3828, 0.25f), 0.12f, 0f);
        for (int i = 0; i < 14; i++)
        {
            // Clods have depths from 2 to 15, above the ground at 0. Each is moved away from the
            // middle by its own roll.
            picture.AddFan(dice, 5, dice.Range(0.04f, 0.1f), 0.2f, Tone(0x5E4835), Tone(0x4A3828), 0.2f, 2f + i,
                AnyWay(dice) * dice.Range(0.35f, 0.85f));
        }

        return picture.Draw(Size);
    }

    private static Picture Blood(int seed)
    {
        var picture = new FacetPicture();
        var dice = new Dice(seed);
        for (int i = 0; i < 12; i++)
        {
            // Twelve steps of 0.52 go about once round, and the rolled lengths keep the splash
            // uneven.
            Vector2 tip = FacetPicture.Way((i * 0.52f) + dice.Range(-0.2f, 0.2f)) * dice.Range(0.45f, 0.95f);
            Vector4 tone = Tone(0x6E1812, 1f, dice.Vary(0.12f));
            picture.AddSpike(Vector2.Zero, tip, dice.Range(0.05f, 0.11f), tone, tone, i);
            // Three layers don't mix: the spikes have depths 0 to 11, the drops 20 to 31, and the
            // pool at 50 covers the feet of the spikes.
            picture.AddFan(dice, 6, dice.Range(0.02f, 0.07f), 0.2f, Tone(0x7A1C14), Tone(0x64140F), 0.1f, 20f + i,
                AnyWay(dice) * dice.Range(0.5f, 0.9f));
        }

        picture.AddFan(dice, 10, 0.4f, 0.25f, Tone(0x5A100C), Tone(0x74180F), 0.12f, 50f);
        return picture.Draw(Size);
    }

    /// <summary>Soot that a blast has thrown outwards, thinner with the distance.</summary>
    private static Picture Scorch()
    {
        const int Rays = 44;
        var picture = new FacetPicture();
        var dice = new Dice(14);
        for (int i = 0; i < Rays; i++)
        {
            Vector2 way = FacetPicture.Way((i * MathF.Tau / Rays) + dice.Range(-0.05f, 0.05f));
            float shade = dice.Vary(0.25f);
            // The opacity falls from 0.8 at the foot to nothing at the tip. The 44 rays reach
            // depth 43, so the two fans at 60 and 61 stay above them.
            picture.AddSpike(way * 0.22f, way * dice.Range(0.45f, 0.98f), dice.Range(0.05f, 0.13f), Tone(0x1E1814, 0.8f, shade),
                Tone(0x2E251E, 0f, shade), i);
        }

        picture.AddFan(dice, 15, 0.36f, 0.18f, Tone(0x14100D, 0.92f), Tone(0x1E1814, 0.8f), 0.35f, 60f);
        picture.AddFan(dice, 9, 0.14f, 0.25f, Tone(0x4A4038, 0.9f), Tone(0x2A221C, 0.9f), 0.3f, 61f);
        return picture.Draw(Size);
    }

    /// <summary>A net of cracks that thins out towards the rim.</summary>
    private static Picture Veins()
    {
        List<Vector2> seeds = Scatter(21, 34);
        return Paint(at =>
        {
            (float first, float second, _) = FindNearest(seeds, at);
            // The difference between the two nearest distances is zero midway between two points
            // and grows away from there, so small values mark the borders of the cells.
            float edge = second - first, far = at.Length();
            // The outer limit of a crack shrinks with the distance: 0.063 in the middle, but
            // 0.00825 at the rim, hardly more than the inner limit of 0.008. The halo keeps its
            // width and is much weaker.
            float line = Tones.Smooth(0.055f * (1.15f - far), 0.008f, edge), halo = Tones.Smooth(0.16f, 0f, edge) * 0.22f;
            return White(MathF.Max(line, halo) * Tones.Smooth(0.98f, 0.45f, far + (0.12f * Pattern.Value(at.X * 4f, at.Y * 4f))));
        });
    }

    private static Picture Ripple() => Paint(at =>
    {
        // The waves are 2π / 22, about 0.29, apart, with crests near 0.07, 0.36, 0.64 and 0.93.
        float far = at.Length();
        return White(Tones.Smooth(0.4f, 1f, MathF.Sin(far * 22f)) * Tones.Smooth(0.95f, 0.5f, far));
    });

    /// <summary>Ground that has changed: plates, each with a shade of its own, that end in an uneven rim.</summary>
    private static Picture Shade()
    {
        List<Vector2> seeds = Scatter(23, 60);
        return Paint(at =>
        {
            int plate = FindNearest(seeds, at).Index;
            // The plate's own centre counts for 0.4 and its hash shifts the result, both the same
            // for all its pixels. So the rim follows the plates instead of a circle.
            float far = (at.Length() * 0.6f) + (seeds[plate].Length() * 0.4f) + (0.14f * (Pattern.Hash(plate, 9) - 0.5f));
            return White(Tones.Smooth(0.98f, 0.5f, far) * 0.95f, 0.78f + (0.22f * Pattern.Hash(plate, 5)));
        });
    }

    /// <summary>Rays of pale needles.</summary>
    private static Picture Frost()
    {
        const int Needles = 46;
        var picture = new FacetPicture();
        var dice = new Dice(31);
        for (int i = 0; i < Needles; i++)
        {
            Vector2 way = FacetPicture.Way(i * MathF.Tau / Needles);
            // A foot lies at 0.5 at most and a tip at 0.6 at least, so no needle has length zero,
            // which AddSpike couldn't take.
            picture.AddSpike(way * dice.Range(0.12f, 0.5f), way * dice.Range(0.6f, 0.97f), 0.022f, White(0.85f), White(0.1f), i);
        }

        return picture.Draw(Size);
    }

    /// <summary>Cushions with gaps between them.</summary>
    private static Picture Moss()
    {
        List<Vector2> seeds = Scatter(24, 60);
        return Paint(at =>
        {
            (float first, float second, int cushion) = FindNearest(seeds, at);
            // The first condition depends only on the cushion, so cushions stay or go as a whole;
            // the second trims those that reach over the rim.
            bool isThere = seeds[cushion].Length() + (0.5f * Pattern.Hash(cushion, 7)) < 0.97f && at.Length() < 0.97f;
            // A cushion darkens away from its centre: 0.2 from it, three quarters of its tone are
            // left.
            float tone = (0.62f + (0.38f * Pattern.Hash(cushion, 3))) * (1f - (1.25f * first));
            return White(isThere ? Tones.Smooth(0.01f, 0.06f, second - first) * 0.92f : 0f, tone);
        });
    }

    private static Picture Ring() => Paint(at =>
    {
        // The band rises from 0.6 to 0.9 and drops off between 0.92 and 0.98, so it is soft
        // inwards and ends sharply outside.
        float far = at.Length();
        return White(Tones.Smooth(0.6f, 0.9f, far) * Tones.Smooth(0.98f, 0.92f, far));
    });

    /// <summary>
    /// Takes the middle of each pixel and turns y up, with the same formula as FacetPicture.Draw,
    /// so both kinds of picture are laid out alike.
    /// </summary>
    private static Picture Paint(Func<Vector2, Vector4> color) => new Picture(Size, Size)
        .Paint((x, y) => color(new Vector2(((x + 0.5f) * 2f / Size) - 1f, 1f - ((y + 0.5f) * 2f / Size))));

    /// <summary>Points that keep some distance from each other.</summary>
    private static List<Vector2> Scatter(int seed, int count)
    {
        var dice = new Dice(seed);
        var points = new List<Vector2>();
        // Points too close to an earlier one are thrown away. The limit on tries makes sure that
        // the loop ends, so fewer points than asked for may come back; the first is always kept,
        // so FindNearest gets at least one.
        for (int tries = 0; points.Count < count && tries < 4000; tries++)
        {
            var point = new Vector2(dice.Range(-1f, 1f), dice.Range(-1f, 1f));
            if (points.All(other => Vector2.Distance(other, point) > 0.24f))
            {
                points.Add(point);
            }
        }

        return points;
    }

    /// <summary>How far the two nearest points are, and which is the first.</summary>
    private static (float First, float Second, int Index) FindNearest(List<Vector2> points, Vector2 at)
    {
        (float first, float second, int index) = (float.MaxValue, float.MaxValue, 0);
        for (int i = 0; i < points.Count; i++)
        {
            float distance = Vector2.Distance(points[i], at);
            // A new nearest point pushes the former one into second place. At equal distance the
            // earlier point keeps its index and both distances are the same.
            if (distance < first)
            {
                (second, first, index) = (first, distance, i);
            }
            else
            {
                second = MathF.Min(second, distance);
            }
        }

        return (first, second, index);
    }
}
