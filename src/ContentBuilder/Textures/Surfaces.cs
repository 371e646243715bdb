/*
 * Paints the tones of wood, metal, walls, cloth and straw, and one soft shadow, and writes them as
 * PNG. Paint asks a function for the grey of each pixel, with x and y as shares of the picture.
 * Several painters then add marks through Scratch or, for the cracks in concrete, straight through
 * Stroke, which wraps at the edges. Each such painter has dice with their own seed, so a change to
 * one leaves the others as they were. The shadow goes its own way: it is smaller, black, and lives
 * in its alpha.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Light textures that a mesh's own colours shine through. They cover 2 m, repeat without a seam, and stay quiet: the
/// facets give the picture its character. Grain runs from left to right.
/// </summary>
internal sealed class Surfaces : IContentMaker
{
    private const int Size = 256;

    public void Make(ContentOutput output)
    {
        output.Write("Textures/Wood.png", PaintWood().ToPng());
        output.Write("Textures/Boards.png", PaintBoards().ToPng());
        output.Write("Textures/Metal.png", PaintMetal().ToPng());
        output.Write("Textures/Plaster.png", PaintPlaster().ToPng());
        output.Write("Textures/Concrete.png", PaintConcrete().ToPng());
        output.Write("Textures/Stone.png", PaintStone().ToPng());
        output.Write("Textures/Cloth.png", PaintCloth().ToPng());
        output.Write("Textures/Straw.png", PaintStraw().ToPng());
        output.Write("Textures/Shade.png", PaintShade().ToPng());
    }

    private static Picture PaintWood()
    {
        Picture picture = Paint((x, y) =>
        {
            // Moves the rings up or down by at most 0.025 of the height. That is 0.8 of a ring at
            // 32 to the picture, enough to make them wander.
            float bend = (Pattern.Fractal(x * 4f, y * 4f, 2, 4) - 0.5f) * 0.05f;
            // Changes 16 times faster down than across, which draws the noise out into lines along
            // the grain.
            float rings = Pattern.Value(x * 2f, (y + bend) * 32f, 32);
            float fibres = Pattern.Fractal(x * 8f, y * 128f, 2, 128);
            return 0.8f + (0.13f * rings) + (0.1f * fibres);
        });
        var dice = new Dice(11);
        for (int i = 0; i < 26; i++)
        {
            // Way 0 keeps the dark streaks along the grain.
            Scratch(picture, dice, dice.Range(14f, 60f), 0f, 0.78f, 0.5f);
        }

        return picture;
    }

    /// <summary>One board of wood, once across, with the dark gap to the next one at its edge.</summary>
    private static Picture PaintBoards()
    {
        return Paint((x, y) =>
        {
            float rings = Pattern.Value(x * 2f, y * 5f, 5);
            float fibres = Pattern.Fractal(x * 8f, y * 20f, 2, 20);
            // Measured to the nearer of the two edges, so half of the gap lies at the top and half
            // at the bottom, and repeating joins them. The outer 3 pixels are darkest, and from
            // about 9 pixels inwards the board has its full tone.
            float seam = Tones.Smooth(0.012f, 0.035f, MathF.Min(y, 1f - y));
            return (0.8f + (0.13f * rings) + (0.1f * fibres)) * float.Lerp(0.5f, 1f, seam);
        });
    }

    private static Picture PaintMetal()
    {
        Picture picture = Paint((x, y) =>
        {
            float dents = Pattern.Fractal(x * 6f, y * 6f, 3, 6);
            // Only the peaks of the noise rust: nothing below 0.58, full from 0.74. The offsets
            // keep the rust from lining up with the dents.
            float rust = Tones.Smooth(0.58f, 0.74f, Pattern.Fractal((x * 8f) + 3f, (y * 8f) + 7f, 4, 8));
            return 0.86f + (0.14f * dents) - (0.22f * rust);
        });
        var dice = new Dice(12);
        for (int i = 0; i < 40; i++)
        {
            // Tones on both sides of the ground's own give dark scratches as well as bright ones.
            Scratch(picture, dice, dice.Range(5f, 26f), dice.Range(-1.2f, 1.2f), dice.Range(0.75f, 1.1f), 0.35f);
        }

        return picture;
    }

    private static Picture PaintPlaster()
    {
        Picture picture = Paint((x, y) =>
            0.89f + (0.06f * Pattern.Fractal(x * 5f, y * 5f, 3, 5)) + (0.05f * Pattern.Fractal(x * 64f, y * 64f, 2, 64)));
        var dice = new Dice(13);
        for (int i = 0; i < 90; i++)
        {
            Scratch(picture, dice, dice.Range(6f, 18f), dice.Range(-0.7f, 0.7f), dice.Range(0.86f, 1.02f), 0.4f);
        }

        return picture;
    }

    private static Picture PaintConcrete()
    {
        Picture picture = Paint((x, y) =>
        {
            // The noise repeats after 4 cells, the same number that x and y are multiplied by, so
            // opposite edges meet. Change both together.
            float stains = Pattern.Fractal(x * 4f, y * 4f, 4, 4);
            float pores = Tones.Smooth(0.82f, 0.95f, Pattern.Value(x * 64f, y * 64f, 64));
            return 0.78f + (0.24f * stains) - (0.16f * pores);
        });
        var dice = new Dice(14);
        for (int crack = 0; crack < 4; crack++)
        {
            var at = new Vector2(dice.Range(0f, Size), dice.Range(0f, Size));
            float way = dice.Range(0f, 6.28f);
            for (int step = 0; step < 14; step++)
            {
                // The turn adds to the last direction, so a crack wanders instead of jumping
                // about. Its 14 steps of 4 to 9 pixels make 56 to 126 in all.
                way += dice.Range(-0.6f, 0.6f);
                Vector2 next = at + (new Vector2(MathF.Cos(way), MathF.Sin(way)) * dice.Range(4f, 9f));
                Stroke(picture, at, next, 0.62f, 0.5f);
                // This point isn't wrapped and may lie outside the picture; Stroke wraps each
                // pixel itself.
                at = next;
            }
        }

        return picture;
    }

    private static Picture PaintStone()
    {
        return Paint((x, y) =>
        {
            float broad = Pattern.Fractal(x * 6f, y * 6f, 4, 6);
            float grain = Pattern.Value(x * 80f, y * 80f, 80);
            return 0.74f + (0.28f * broad) + (0.07f * grain);
        });
    }

    private static Picture PaintCloth()
    {
        return Paint((x, y) =>
        {
            // 64 whole waves fit each way, so the weave closes at the edges. One pixel is a
            // quarter of a wave, and a full wave takes 4.
            float weave = MathF.Sin(x * 128f * MathF.PI) * MathF.Sin(y * 128f * MathF.PI);
            return 0.88f + (0.02f * weave) + (0.1f * Pattern.Fractal(x * 6f, y * 6f, 3, 6));
        });
    }

    /// <summary>Thick in the middle, nothing at the rim.</summary>
    private static Picture PaintShade()
    {
        const int Side = 64;
        // Distance to the nearer rim as a share of the side, eased to 1 at 0.42. Pixels 27 to 36
        // get the full value. Multiplying both directions rounds the corners off.
        float Near(int at) => Tones.Smooth(0f, 0.42f, 0.5f - MathF.Abs(((at + 0.5f) / Side) - 0.5f));
        return new Picture(Side, Side).Paint((x, y) => new Vector4(0f, 0f, 0f, Near(x) * Near(y)));
    }

    private static Picture PaintStraw()
    {
        Picture picture = Paint((x, y) => 0.82f + (0.12f * Pattern.Fractal(x * 5f, y * 5f, 3, 5)));
        var dice = new Dice(15);
        // So many strokes overlap that little of the ground tone stays bare.
        for (int i = 0; i < 1500; i++)
        {
            Scratch(picture, dice, dice.Range(8f, 26f), dice.Range(-0.7f, 0.7f), dice.Range(0.66f, 1.06f), 0.4f);
        }

        return picture;
    }

    /// <summary>A short dark or light line that goes on at the other side where it leaves the picture.</summary>
    internal static void Stroke(Picture picture, Vector2 from, Vector2 to, float tone, float strength)
    {
        // Two steps to a pixel leave no gaps. The added one keeps the count above 0, so a line
        // without length still paints one point and nothing is divided by 0.
        int steps = (int)(Vector2.Distance(from, to) * 2f) + 1;
        for (int i = 0; i < steps; i++)
        {
            // The share stays below 1, so the end point itself is left out. In a chain of strokes
            // the next one begins there.
            Vector2 at = Vector2.Lerp(from, to, i / (float)steps);
            int x = Wrap((int)MathF.Floor(at.X), picture.Width), y = Wrap((int)MathF.Floor(at.Y), picture.Height);
            picture[x, y] = Vector4.Lerp(picture[x, y], new Vector4(tone, tone, tone, 1f), strength);
        }
    }

    /// <summary>
    /// The remainder keeps the sign of the value in C#: -3 % 256 is -3. Adding the length and
    /// taking the remainder again gives 253.
    /// </summary>
    private static int Wrap(int value, int length) => ((value % length) + length) % length;

    private static Picture Paint(Func<float, float, float> tone)
    {
        return new Picture(Size, Size).Paint((x, y) =>
        {
            // The shares run from 0 to 255/256 and never reach 1, which is where the next repeat
            // begins.
            float value = tone(x / (float)Size, y / (float)Size);
            return new Vector4(value, value, value, 1f);
        });
    }

    /// <summary>
    /// Way is in radians, and 0 runs from left to right. The start may lie anywhere, since Stroke
    /// wraps what runs over.
    /// </summary>
    private static void Scratch(Picture picture, Dice dice, float length, float way, float tone, float strength)
    {
        var from = new Vector2(dice.Range(0f, Size), dice.Range(0f, Size));
        Stroke(picture, from, from + (new Vector2(MathF.Cos(way), MathF.Sin(way)) * length), tone, strength);
    }
}
