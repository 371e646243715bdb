using System;

namespace Emberwold.ContentBuilder;

/// <summary>One quiet piece in D minor: low strings that swell, and a few plucked notes far apart. It loops.</summary>
internal sealed class Music : IContentMaker
{
    private const float Bar = 6f;
    /// <summary>Half tones above D3 for each bar: the chord, and what is plucked in it.</summary>
    private static readonly (int[] Chord, (float At, int Note)[] Plucks)[] s_bars =
    [
        ([-12, 0, 7, 15], [(0.5f, 12), (2f, 19), (3.5f, 15)]),
        ([-16, -4, 3, 8], [(1f, 15), (4f, 12)]),
        ([-14, 3, 10, 14], [(0.5f, 10), (2.5f, 17), (4.5f, 14)]),
        ([-17, -5, 2, 7], [(1.5f, 14)]),
        ([-12, 0, 7, 15], [(0.5f, 12), (2f, 19), (3f, 22), (4.5f, 19)]),
        ([-16, -4, 8, 15], [(1f, 20), (3.5f, 15)]),
        ([-19, -7, 0, 5], [(0.5f, 17), (2f, 12), (4f, 8)]),
        ([-17, -5, 2, 11], [(2f, 11), (4f, 14)]),
        ([-12, -5, 3, 10], [(0.5f, 15), (3f, 12)]),
        ([-9, 3, 7, 14], [(1f, 19), (2.5f, 14), (4.5f, 10)]),
        ([-14, -2, 5, 10], [(0.5f, 17), (3.5f, 10)]),
        ([-17, -5, 2, 7], [(1f, 7), (3f, 2)]),
    ];

    public void Make(ContentOutput output)
    {
        Track.Write(output, "Music/Embers", MakeSide(-1f), MakeSide(1f));
    }

    /// <summary>The two sides differ in detuning and in where the plucked notes sit, which makes the piece wide.</summary>
    private static Track MakeSide(float side)
    {
        float length = s_bars.Length * Bar;
        var track = new Track(length);
        for (int bar = 0; bar < s_bars.Length; bar++)
        {
            (int[] chord, (float At, int Note)[] plucks) = s_bars[bar];
            for (int voice = 0; voice < chord.Length; voice++)
            {
                track.Mix(Strings(Pitch(chord[voice]), side, (bar * 4) + voice), bar * Bar, 0.5f / (1f + (voice * 0.35f)),
                    wraps: true);
            }

            foreach ((float at, int note) in plucks)
            {
                float pan = MathF.Sin(note * 1.7f) * 0.5f * side;
                track.Mix(Pluck(Pitch(note), (bar * 7) + note), (bar * Bar) + at + (side * 0.004f), 0.32f * (1f + pan),
                    wraps: true);
            }
        }

        return Echo(track, side).Finish(0.3f, loops: true);
    }

    private static float Pitch(int halfTones) => 146.83f * MathF.Pow(2f, halfTones / 12f);

    /// <summary>A few detuned saws, dull at first, brighter in the middle of the swell.</summary>
    private static Track Strings(float pitch, float side, int seed)
    {
        const float length = Bar * 1.55f;
        var noise = new Noise(seed + 1);
        var track = new Track(length);
        for (int i = 0; i < 3; i++)
        {
            float detuned = pitch * (1f + (((i - 1) + (side * 0.3f)) * 0.0024f));
            float phase = noise.Next();
            track.Add(t =>
            {
                float at = (t * detuned) + phase + (0.0015f * detuned / 5f * MathF.Sin(t * 4.6f * MathF.Tau));
                return ((at - MathF.Floor(at)) * 2f) - 1f;
            });
        }

        float Swell(float t) => MathF.Pow(MathF.Sin(t / length * MathF.PI), 1.3f);
        return track.Filter(FilterKind.Low, t => (pitch * 1.4f) + (700f * Swell(t)), 0.7f).Shape(t => Swell(t) * 0.3f);
    }

    private static Track Pluck(float pitch, int seed)
    {
        var track = new Track(3.2f);
        for (int overtone = 1; overtone <= 6; overtone++)
        {
            float frequency = pitch * overtone * (1f + (overtone * overtone * 0.00012f));
            float fall = 2.1f + (overtone * 1.25f);
            float gain = 1f / MathF.Pow(overtone, 1.5f);
            track.Add(t => MathF.Sin(t * frequency * MathF.Tau) * MathF.Exp(-t * fall) * gain);
        }

        return track.Mix(Waves.Hiss(0.02f, seed).BandPass(pitch * 3f, 1f).Decay(0.002f, 0.02f), 0f, 0.15f)
            .Shape(t => MathF.Min(1f, t * 260f));
    }

    /// <summary>Four loops of echo, each round the whole piece, so that its end rings into its beginning.</summary>
    private static Track Echo(Track dry, float side)
    {
        var wet = new Track(dry.Length);
        foreach ((float delay, float gain) in new[] { (0.31f, 0.34f), (0.47f, 0.27f), (0.73f, 0.2f), (1.09f, 0.14f),
            (1.61f, 0.09f) })
        {
            wet.Mix(dry, delay + (side * 0.013f), gain, wraps: true);
        }

        return dry.Mix(wet.LowPass(1900f, loops: true), 0f, 1f);
    }
}
