/*
 * Makes value noise: Hash gives each grid point a fixed number, Value blends the four around a
 * place, and Fractal sums finer and finer layers of that. Nothing is stored, so equal arguments
 * give equal results. Periods count grid cells and must be positive.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Smooth random patterns over a plane, 0 to 1. With a period they repeat, as a texture must.</summary>
public static class Pattern
{
    public const int Endless = 1 << 20;

    public static float Hash(int x, int y)
    {
        uint mixed = unchecked((uint)((x * 374761393) + (y * 668265263)));
        mixed = (mixed ^ (mixed >> 13)) * 1274126177;
        mixed ^= mixed >> 16;
        // The low 24 bits fit a float exactly, so the result reaches from 0 to 1 with both ends
        // included.
        return (mixed & 0xFFFFFF) / 16777215f;
    }

    public static float Value(float x, float y, int period = Endless)
    {
        // Floor rather than a cast, so that -0.25 lies in cell -1 with a share of 0.75.
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        float right = Tones.Smooth(0f, 1f, x - left), up = Tones.Smooth(0f, 1f, y - low);
        float below = float.Lerp(At(left, low, period), At(left + 1, low, period), right);
        float above = float.Lerp(At(left, low + 1, period), At(left + 1, low + 1, period), right);
        return float.Lerp(below, above, up);
    }

    /// <summary>Several layers, each twice as fine and half as strong as the one before.</summary>
    public static float Fractal(float x, float y, int layers = 4, int period = Endless)
    {
        float sum = 0f, weight = 0.5f, total = 0f;
        for (int layer = 0; layer < layers; layer++)
        {
            // Whole offsets keep the layers from sharing grid points around 0 without breaking the
            // repetition.
            sum += weight * Value(x + (layer * 17), y + (layer * 31), period);
            total += weight;
            weight *= 0.5f;
            x *= 2f;
            y *= 2f;
            // The period doubles with the coordinates, so every layer repeats over the same
            // stretch. The cap keeps many layers from overflowing an int.
            period = Math.Min(period * 2, Endless);
        }

        return sum / total;
    }

    private static float At(int x, int y, int period) => Hash(Wrap(x, period), Wrap(y, period));

    /// <summary>
    /// The remainder keeps the sign in C#, so -1 with a period of 4 gives -1, then 3.
    /// </summary>
    private static int Wrap(int value, int period) => ((value % period) + period) % period;
}
