/*
 * Builds one 256 × 256 RGBA noise picture on first use and keeps it, for callers that want the raw
 * bytes or a single value. Make fills red, green and blue from Fractal, which adds up Smooth over
 * ever finer grids, whose corner values come from Chance; DrawStrokes then fills alpha. Grids and
 * strokes wrap at the picture's edges, which is what hides the seam.
 */
using System;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// The soft noise that clouds, ground and grass share: three channels of wide patches, and in alpha short light strokes. It
/// repeats without a seam.
/// </summary>
internal static class NoiseTexture
{
    /// <summary>
    /// Must stay a power of two, since `&amp; (Size - 1)` wraps a coordinate only then.
    /// </summary>
    public const int Size = 256;

    private const int Patches = 8;

    private static readonly Lazy<byte[]> s_pixels = new(Make);

    public static byte[] Pixels => s_pixels.Value;

    /// <summary>One channel at a place in repeats of the texture, 0 to 1.</summary>
    public static float Sample(float u, float v, int channel)
    {
        // Takes the nearest pixel below, without blending. The mask also wraps negative places: u
        // = -0.25 gives -64, and -64 & 255 is 192.
        int x = (int)MathF.Floor(u * Size) & (Size - 1);
        int y = (int)MathF.Floor(v * Size) & (Size - 1);
        return Pixels[(((y * Size) + x) * 4) + channel] / 255f;
    }

    private static byte[] Make()
    {
        var pixels = new byte[Size * Size * 4];
        // Rows can run in parallel without a lock because each writes only its own bytes.
        Parallel.For(0, Size, y =>
        {
            for (int x = 0; x < Size; x++)
            {
                for (int channel = 0; channel < 3; channel++)
                {
                    // The shifts are whole grid cells, so the seam stays closed. As 37 % 8 is 5
                    // and 11 % 8 is 3, green is red's pattern moved by 160 columns and 96 rows.
                    float u = (x / (float)Size * Patches) + (channel * 37);
                    float v = (y / (float)Size * Patches) + (channel * 11);
                    pixels[(((y * Size) + x) * 4) + channel] = ToByte(((Fractal(u, v) - 0.5f) * 1.65f) + 0.5f);
                }
            }
        });
        DrawStrokes(pixels);
        return pixels;
    }

    private static void DrawStrokes(byte[] pixels)
    {
        var strokes = new float[Size * Size];
        Array.Fill(strokes, 0.42f);
        // The fixed seed gives the same strokes each time; they are drawn in sequence because
        // later ones blend over earlier ones.
        var random = new Random(8);
        for (int i = 0; i < 5200; i++)
        {
            float x = random.NextSingle() * Size;
            float y = random.NextSingle() * Size;
            (float sine, float cosine) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            float length = 4f + (random.NextSingle() * 7f);
            float tone = 0.25f + (0.55f * random.NextSingle());
            for (float t = 0f; t < length; t += 0.5f)
            {
                int column = (int)(x + (cosine * t)) & (Size - 1);
                int row = ((int)(y + (sine * t)) & (Size - 1)) * Size;
                strokes[row + column] = float.Lerp(strokes[row + column], tone, 0.75f);
                int beside = row + ((column + 1) & (Size - 1));
                strokes[beside] = float.Lerp(strokes[beside], tone, 0.6f);
            }
        }

        for (int i = 0; i < strokes.Length; i++)
        {
            pixels[(i * 4) + 3] = ToByte(strokes[i] + 0.04f);
        }
    }

    private static float Fractal(float x, float y)
    {
        float sum = 0f;
        float weight = 0.5f;
        int period = Patches;
        for (int octave = 0; octave < 4; octave++)
        {
            sum += weight * Smooth(x + (octave * 17), y + (octave * 31), period);
            weight *= 0.5f;
            x *= 2f;
            y *= 2f;
            // The period doubles with the coordinates, so each octave still repeats exactly once
            // per picture width.
            period *= 2;
        }

        // The four weights, 0.5 + 0.25 + 0.125 + 0.0625, add up to 0.9375; dividing by that brings
        // the sum back to 0 to 1.
        return sum / 0.9375f;
    }

    private static float Smooth(float x, float y, int period)
    {
        int column = (int)MathF.Floor(x);
        int row = (int)MathF.Floor(y);
        float u = x - column;
        float v = y - row;
        u = u * u * (3f - (2f * u));
        v = v * v * (3f - (2f * v));
        return float.Lerp(
            float.Lerp(Chance(column, row, period), Chance(column + 1, row, period), u),
            float.Lerp(Chance(column, row + 1, period), Chance(column + 1, row + 1, period), u),
            v);
    }

    private static float Chance(int x, int y, int period)
    {
        // Corner 8 of a grid with period 8 becomes corner 0, which joins the opposite edges. The
        // second modulo lifts negative remainders: -1 becomes 7.
        x = ((x % period) + period) % period;
        y = ((y % period) + period) % period;
        uint hash = unchecked((uint)((x * 374761393) + (y * 668265263)));
        hash = (hash ^ (hash >> 13)) * 1274126177;
        hash ^= hash >> 16;
        return (hash & 0xFFFFFF) / 16777215f;
    }

    private static byte ToByte(float value) => (byte)Math.Clamp((value * 255f) + 0.5f, 0f, 255f);
}
