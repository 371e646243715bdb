/*
 * Paints three grey cut-outs and writes them as PNG. Each painter begins with the see-through grey
 * ground from Start and sets its pixels through Touch, which replaces the tone but only ever
 * raises the alpha. Leaves and blades are scattered with seeded dice, and what is painted later
 * lies on top. The needles use no dice: each pixel is worked out from two rows of fringes.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Cut-out pictures: a cluster of leaves, the hanging rim of a conifer's branches, a tuft of grass. Grey, so that each tree
/// brings its own colour. What lies outside keeps the tone of the leaves, or their rims would darken with distance.
/// </summary>
internal sealed class Foliage : IContentMaker
{
    private const int Size = 256;
    /// <summary>
    /// The grey of tone 1, and of the empty ground. Tones above about 1.34 end as plain white.
    /// </summary>
    private const float Middle = 0.745f;

    public void Make(ContentOutput output)
    {
        output.Write("Textures/Leaves.png", PaintLeaves().ToPng());
        output.Write("Textures/Needles.png", PaintNeedles().ToPng());
        output.Write("Textures/Blades.png", PaintBlades().ToPng());
    }

    private static Picture PaintLeaves()
    {
        Picture picture = Start();
        var dice = new Dice(31);
        const int Count = 165;
        for (int i = 0; i < Count; i++)
        {
            float angle = dice.Range(0f, 6.28f);
            // The square root spreads the leaves evenly over the area instead of crowding them in
            // the middle. The sine gives the cluster five lobes, with a rim between 67 and 104
            // pixels out. With leaves of at most 23 the reach is 127, just inside the half width
            // of 128.
            float distance = MathF.Sqrt(dice.Next()) * 104f * (0.82f + (0.18f * MathF.Sin(angle * 5f)));
            Vector2 at = new Vector2(128f) + (new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * distance);
            // Later leaves cover earlier ones, so the tone rises with the number: dark inside,
            // light on top.
            float tone = float.Lerp(0.72f, 1.2f, i / (float)Count) + dice.Range(-0.1f, 0.1f);
            Leaf(picture, at, angle + dice.Range(-1f, 1f), dice.Range(15f, 23f), dice.Range(8f, 12f), tone);
        }

        return picture;
    }

    /// <summary>Top is the twig, below hang the needles in fringes.</summary>
    private static Picture PaintNeedles()
    {
        Picture picture = Start();
        for (int x = 0; x < Size; x++)
        {
            // About 7 long fringes and 12 shorter ones fit across. The larger value wins, which is
            // the fringe that hangs lower at this column.
            float hang = MathF.Max(Fringe(x, 36.57f, 0f, 70f, 0f, 3), Fringe(x, 21.33f, 0.37f, 48f, 26f, 4));
            for (int y = 0; y < Size; y++)
            {
                // Height over the ragged lower rim. The alpha climbs from 0 at 8 pixels below the
                // rim to 1 at 2 above it, and the lowest 26 pixels are lighter.
                float above = (Size - 1 - y) - (100f * (1f - hang));
                float streaks = 0.86f + (0.28f * Pattern.Value(x * 0.16f, y * 0.03f));
                Touch(picture, x, y, streaks * (above < 26f ? 1.12f : 1f), Math.Clamp((above + 8f) / 10f, 0f, 1f));
            }
        }

        return picture;
    }

    private static Picture PaintBlades()
    {
        Picture picture = Start();
        var dice = new Dice(33);
        for (int i = 0; i < 34; i++)
        {
            float foot = 128f + dice.Range(-78f, 78f);
            float lean = ((foot - 128f) * 0.45f) + dice.Range(-34f, 34f);
            // Outer blades are shorter: 78 pixels from the middle, 0.61 of the height is left.
            float height = dice.Range(110f, 245f) * (1f - (MathF.Abs(foot - 128f) / 200f));
            float width = dice.Range(4.5f, 7.5f), tone = dice.Range(0.8f, 1.2f);
            for (int up = dice.Below(26); up < height; up++)
            {
                // The half width shrinks to a tenth at the tip. Half-pixel steps across leave no
                // column out.
                float share = up / height, half = width * (1f - (share * share * 0.9f));
                for (float x = -half; x <= half; x += 0.5f)
                {
                    // The lean grows with the square of the height, so a blade bends: halfway up
                    // it has moved by a quarter of its lean.
                    Touch(picture, (int)(foot + (lean * share * share) + x), Size - 1 - up, tone * (0.78f + (0.36f * share)), 1f);
                }
            }
        }

        return picture;
    }

    private static Picture Start() => new Picture(Size, Size).Paint((_, _) => new Vector4(Middle, Middle, Middle, 0f));

    /// <summary>
    /// Gives 1 less a hundredth of the pixels by which the rim lies above the bottom. With a period
    /// of 36.57 and no shift, column 0 is a notch (beside is 1) and column 18 nearly a tip (beside
    /// is 0.016). The hash gives each fringe its own length.
    /// </summary>
    private static float Fringe(int x, float period, float shift, float depth, float least, int seed)
    {
        float at = (x / period) + shift;
        float beside = MathF.Abs(at - MathF.Floor(at) - 0.5f) * 2f;
        float length = depth * (0.65f + (0.5f * Pattern.Hash((int)MathF.Floor(at), seed)));
        return 1f - (((beside * length) + least) / 100f);
    }

    private static void Leaf(Picture picture, Vector2 middle, float angle, float length, float width, float tone)
    {
        var along = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        var across = new Vector2(-along.Y, along.X);
        // Length and width count from the middle outwards. This square holds the leaf at any angle
        // as long as the width stays below the length.
        for (int y = (int)(middle.Y - length); y < middle.Y + length; y++)
        {
            for (int x = (int)(middle.X - length); x < middle.X + length; x++)
            {
                Vector2 from = new Vector2(x, y) - middle;
                float u = Vector2.Dot(from, along) / length, v = Vector2.Dot(from, across) / width;
                // Above 0 within the outline, which is fuller towards the stem: at u = -0.5 it is
                // 0.86 wide, at 0.5 only 0.64.
                float inside = ((1f - (u * u)) * (1f - (0.3f * u))) - MathF.Abs(v);
                if (MathF.Abs(u) <= 1f && inside > 0f)
                {
                    Touch(picture, x, y, tone * (v > 0f ? 1.07f : 0.93f), Math.Clamp(inside * 4f, 0f, 1f));
                }
            }
        }
    }

    private static void Touch(Picture picture, int x, int y, float tone, float alpha)
    {
        if (x < 0 || y < 0 || x >= Size || y >= Size || alpha <= 0f)
        {
            return;
        }

        float value = MathF.Min(1f, tone * Middle);
        // Taking the larger alpha keeps the soft rim of one leaf from cutting a hole into a solid
        // one below.
        picture[x, y] = new Vector4(value, value, value, MathF.Max(picture[x, y].W, alpha));
    }
}
