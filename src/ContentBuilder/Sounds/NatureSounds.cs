/*
 * Makes the outdoor beds and an owl's call, and writes each under its name in the output. Wind and
 * night are made twice with different seeds, one track for each side. The beds avoid a seam in two
 * ways: noise is made longer than the loop and its surplus folded in by Loop, while swells and
 * crickets go through whole cycles in one round.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>The place itself: beds that loop without a seam, and single voices over them.</summary>
internal sealed class NatureSounds : IContentMaker
{
    public void Make(ContentOutput output)
    {
        Track.Write(output, "Nature/Wind", MakeWind(11), MakeWind(12));
        Track.Write(output, "Nature/Leaves", MakeLeaves(21));
        Track.Write(output, "Nature/Night", MakeNight(31), MakeNight(32));
        Track.Write(output, "Nature/Owl", MakeOwl());
    }

    /// <summary>A slow swell that comes round after the given time, so that a loop has no seam in loudness either.</summary>
    private static float Swell(float t, float round, int seed)
    {
        // The factors 2, 3 and 7 must stay whole for the swell to end where it began. The gains
        // add up to 0.5, which keeps it within 0 to 1; the fractional power in MakeLeaves could
        // not take a negative number.
        float at = t / round * MathF.Tau;
        return 0.5f + (0.25f * MathF.Sin((2f * at) + seed)) + (0.15f * MathF.Sin((3f * at) + (seed * 2f)))
            + (0.1f * MathF.Sin((7f * at) + (seed * 5f)));
    }

    private static Track MakeWind(int seed)
    {
        const float round = 31f;
        Track low = Waves.Hiss(round + 2f, seed).Filter(FilterKind.Band, t => 220f + (330f * Swell(t, round, seed)), 0.9f);
        // The whistle's pitch follows a swell of another seed than its loudness, so the two do not
        // rise in step.
        Track whistle = Waves.Hiss(round + 2f, seed + 9)
            .Filter(FilterKind.Band, t => 620f + (520f * Swell(t, round, seed + 1)), 5f);
        return low.Shape(t => 0.35f + (0.65f * Swell(t, round, seed)))
            .Mix(whistle.Shape(t => MathF.Pow(Swell(t, round, seed), 3f)), 0f, 0.35f)
            .LowPass(1500f).LowPass(2600f)
            .Loop(2f).Finish(0.22f, loops: true);
    }

    private static Track MakeLeaves(int seed)
    {
        const float round = 37f;
        return Waves.Hiss(round + 2f, seed).BandPass(3400f, 0.6f)
            .Shape(t => 0.15f + MathF.Pow(Swell(t, round, seed), 2.5f))
            .Mix(Waves.Grains(round + 2f, 2100, 0.03f, 4200f, 1f, seed)
                .Shape(t => MathF.Pow(Swell(t, round, seed), 2f)), 0f, 0.5f)
            .LowPass(6500f).Loop(2f).Finish(0.12f, loops: true);
    }

    /// <summary>Crickets of several pitches and rhythms, each in whole rounds of the loop.</summary>
    private static Track MakeNight(int seed)
    {
        const float round = 14f;
        var noise = new Noise(seed);
        var track = new Track(round);
        for (int insect = 0; insect < 6; insect++)
        {
            float pitch = noise.Between(3300f, 4900f);
            // Whole calls fit the round: 20 calls in 14 s come every 0.7 s, and three pulses of
            // 0.02 s then sound for only the first 60 ms of each.
            int calls = (int)noise.Between(14f, 34f);
            int pulses = 2 + (int)(noise.Next() * 3f);
            float gain = noise.Between(0.08f, 0.5f);
            float phase = noise.Next();
            float pulse = noise.Between(0.016f, 0.026f);
            track.Add(t =>
            {
                float call = (t / round * calls) + phase;
                float inCall = (call - MathF.Floor(call)) * round / calls;
                int number = (int)(inCall / pulse);
                if (number >= pulses)
                {
                    return 0f;
                }

                float within = (inCall / pulse) - number;
                // Rounding to whole hertz gives whole cycles in 14 s. The squared sine is zero at
                // both ends of a pulse, which keeps it from clicking.
                return MathF.Sin(t * MathF.Round(pitch) * MathF.Tau) * MathF.Pow(MathF.Sin(within * MathF.PI), 2f) * gain;
            });
        }

        Track air = Waves.Hiss(round + 1f, seed).BandPass(500f, 0.5f).LowPass(900f).Loop(1f);
        return track.Mix(air, 0f, 0.06f).Finish(0.07f, loops: true);
    }

    private static Track MakeOwl()
    {
        var track = new Track(2.2f);
        foreach ((float at, float length) in new[] { (0f, 0.4f), (0.9f, 0.12f), (1.12f, 0.9f) })
        {
            // The half sine opens and closes each hoot at zero, and the 11 Hz tremble moves
            // between 0.5 and 1.
            track.Mix(Waves.Glide(length, 400f, 350f).Shape(t =>
                MathF.Sin(t / length * MathF.PI) * (0.75f + (0.25f * MathF.Sin(t * 11f * MathF.Tau)))), at);
        }

        return track.Space(1.8f, 0.5f, 0.1f, 4).Finish(0.12f);
    }
}
