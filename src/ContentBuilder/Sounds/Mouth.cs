/*
 * Sends a sound through a row of resonators, each fed by the output of the one before. Shape asks
 * for the hollows' frequencies every 32 samples, turns them into filter factors and rewrites the
 * sound's own samples, so a caller that still needs the dry sound must copy it first.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Hollows one behind the other: so the strength of each comes out right by itself.</summary>
internal static class Mouth
{
    /// <summary>Broad ones above those that are named.</summary>
    private const int Upper = 4;

    /// <summary>Samples between two looks at the hollows.</summary>
    private const int Step = 32;

    public static Track Shape(Track sound, Func<float, float[]> hollows, float width = 1f, float size = 1f, bool loops = false)
    {
        int named = hollows(0f).Length, count = named + Upper, length = sound.Samples.Length;
        Span<double> again = stackalloc double[count], against = stackalloc double[count];
        Span<double> last = stackalloc double[count], before = stackalloc double[count];
        // A loop first runs its last 9600 samples without writing, so that the filters enter
        // sample 0 already ringing from the end. It must therefore be at least that long, or place
        // turns negative.
        for (int i = loops ? -Step * 300 : 0; i < length; i++)
        {
            int place = (i + length) % length;
            if (i % Step == 0)
            {
                float[] now = hollows((float)place / Track.Rate);
                for (int k = 0; k < count; k++)
                {
                    // With three named hollows, the last at 2450 Hz, and size 1, the upper four
                    // lie at 3500, 4550, 5600 and 6650 Hz.
                    float tone = k < named ? now[k] : now[^1] + (1050f / size * (k - named + 1));
                    float band = width * (k >= named ? 260f + (60f * k) : (k == 0 ? 60f : 48f) + (0.035f * tone));
                    double keeps = Math.Exp(-Math.PI * band / Track.Rate);
                    again[k] = 2.0 * keeps * Math.Cos(Math.Tau * MathF.Min(tone, 17000f) / Track.Rate);
                    against[k] = keeps * keeps;
                }
            }

            double value = sound.Samples[place];
            for (int k = 0; k < count; k++)
            {
                // The first factor makes the gain exactly 1 at 0 Hz, so no hollow needs a level of
                // its own.
                value = (value * (1.0 - again[k] + against[k])) + (again[k] * last[k]) - (against[k] * before[k]);
                (before[k], last[k]) = (last[k], value);
            }

            if (i >= 0)
            {
                sound.Samples[i] = (float)value;
            }
        }

        return sound;
    }
}
