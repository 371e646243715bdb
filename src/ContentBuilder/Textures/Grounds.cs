/*
 * Paints four opaque ground pictures and writes them as PNG. Paint lays down patches between two
 * colours, then Strew and Pebble draw over them in place, so the order of calls decides what
 * covers what. Both draw through Touch, which carries whatever crosses an edge to the opposite
 * side. Paint's noise repeats after one picture, so the tiles meet.
 */
using System;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What the terrain is covered with, in full colour. One repeat covers 4 m.</summary>
internal sealed class Grounds : IContentMaker
{
    /// <summary>
    /// Must stay a power of two, because Touch wraps with Size - 1 as a bit mask.
    /// </summary>
    private const int Size = 256;

    public void Make(ContentOutput output)
    {
        output.Write("Textures/Grass.png", PaintGrass().ToPng());
        output.Write("Textures/Earth.png", PaintEarth().ToPng());
        output.Write("Textures/Rock.png", PaintRock().ToPng());
        output.Write("Textures/ForestFloor.png", PaintForestFloor().ToPng());
    }

    private static Picture PaintGrass()
    {
        Picture picture = Paint(Tones.Hex(0x586640), Tones.Hex(0x6C7046), 6, 0.05f);
        // A lean of 1.2 radians keeps the blades within about 69 degrees of upright.
        return Strew(picture, 21, 3600, 4f, 10f, 1.2f, [Tones.Hex(0x4C5A37), Tones.Hex(0x6F7A4A), Tones.Hex(0x7E7A4D)], 0.45f);
    }

    private static Picture PaintEarth()
    {
        Picture picture = Paint(Tones.Hex(0x806A50), Tones.Hex(0x937C60), 5, 0.06f);
        // A lean of 6.28 lets the strokes point any way. Strew changes the picture it is given, so
        // its result can be dropped here.
        Strew(picture, 22, 700, 2f, 5f, 6.28f, [Tones.Hex(0x72604A), Tones.Hex(0x9E8A70)], 0.5f);
        var dice = new Dice(23);
        for (int i = 0; i < 70; i++)
        {
            // Colour, radius and place come from the same dice, in this order; one more draw would
            // change all pebbles after it.
            Pebble(picture, dice, Tones.Hex(0x9A8D7A) * dice.Vary(0.12f), dice.Range(1f, 2.6f));
        }

        return picture;
    }

    private static Picture PaintRock()
    {
        Picture picture = Paint(Tones.Hex(0x77736C), Tones.Hex(0x918C82), 4, 0.1f);
        return Strew(picture, 24, 500, 6f, 22f, 0.5f, [Tones.Hex(0x67635C), Tones.Hex(0x9C978C)], 0.4f);
    }

    private static Picture PaintForestFloor()
    {
        Picture picture = Paint(Tones.Hex(0x46442D), Tones.Hex(0x545033), 6, 0.08f);
        Vector3[] fallen = [Tones.Hex(0x6E5632), Tones.Hex(0x3C3D28), Tones.Hex(0x5F5A36), Tones.Hex(0x7D6234)];
        return Strew(picture, 25, 1500, 2f, 6f, 6.28f, fallen, 0.5f);
    }

    private static Picture Paint(Vector3 low, Vector3 high, int patches, float grain)
    {
        return new Picture(Size, Size).Paint((x, y) =>
        {
            float across = x / (float)Size, down = y / (float)Size;
            // The noise repeats after as many cells as there are patches, so opposite edges fit.
            // Values below 0.3 give the low colour alone and those above 0.7 the high one.
            float share = Tones.Smooth(0.3f, 0.7f, Pattern.Fractal(across * patches, down * patches, 3, patches));
            // Brightens or darkens by up to the grain. 64 cells over 256 pixels make specks of 4
            // pixels.
            float fine = 1f + ((Pattern.Value(across * 64f, down * 64f, 64) - 0.5f) * 2f * grain);
            return new Vector4(Vector3.Lerp(low, high, share) * fine, 1f);
        });
    }

    /// <summary>Many short strokes that lean within an angle around upright.</summary>
    private static Picture Strew(
        Picture picture, int seed, int count, float shortest, float longest, float lean, ReadOnlySpan<Vector3> colors,
            float strength)
    {
        var dice = new Dice(seed);
        for (int i = 0; i < count; i++)
        {
            var at = new Vector2(dice.Range(0f, Size), dice.Range(0f, Size));
            float way = (MathF.PI / 2f) + dice.Range(-lean, lean);
            var step = new Vector2(MathF.Cos(way), MathF.Sin(way));
            Vector3 color = colors[dice.Below(colors.Length)] * dice.Vary(0.06f);
            // Half-pixel steps leave no gaps, but a pixel is often touched twice. At a strength of
            // 0.45 two touches leave only 0.3 of what was there, so strokes look stronger than the
            // number says.
            for (float length = dice.Range(shortest, longest); length > 0f; length -= 0.5f)
            {
                Touch(picture, at, color, strength);
                at += step * 0.5f;
            }
        }

        return picture;
    }

    private static void Pebble(Picture picture, Dice dice, Vector3 color, float radius)
    {
        var middle = new Vector2(dice.Range(0f, Size), dice.Range(0f, Size));
        for (float y = -radius; y <= radius; y++)
        {
            for (float x = -radius; x <= radius; x++)
            {
                if ((x * x) + (y * y) <= radius * radius)
                {
                    // Lit from above: 1.12 of the colour at the top rim, 0.88 at the bottom one.
                    Touch(picture, middle + new Vector2(x, y), color * (1f - (0.12f * y / radius)), 0.8f);
                }
            }
        }
    }

    private static void Touch(Picture picture, Vector2 at, Vector3 color, float strength)
    {
        // Floor comes first because a cast alone would turn -0.5 into 0. This way it becomes -1,
        // and the mask makes that 255, the far edge.
        int x = (int)MathF.Floor(at.X) & (Size - 1), y = (int)MathF.Floor(at.Y) & (Size - 1);
        picture[x, y] = Vector4.Lerp(picture[x, y], new Vector4(color, 1f), strength);
    }
}
