using System;

namespace Emberwold.ContentBuilder;

/// <summary>Small hard parts that meet: of weapons, locks and latches.</summary>
internal static class Metalwork
{
    /// <summary>Short, in a hand that damps it.</summary>
    private static readonly Ringer s_small = Ringer.Spread(9, 1650f, 9800f, 0.045f, 0.022f, -0.25f, 3);

    /// <summary>Lower and fuller: a receiver.</summary>
    private static readonly Ringer s_big = Ringer.Spread(12, 420f, 7200f, 0.075f, 0.028f, -0.35f, 4);

    /// <summary>
    /// Two faces never meet once: four blows within 20 ms, each weaker. Above a size of 1 it is a smaller part.
    /// </summary>
    public static Track Clack(int seed, float size = 1f)
    {
        var noise = new Noise(seed);
        Ringer part = s_big.Tuned(size * noise.Between(0.96f, 1.04f));
        var track = new Track(0.16f);
        float at = 0f, gain = 1f;
        for (int i = 0; i < 4; i++)
        {
            track.Mix(part.Strike(0.14f, 0.12f, seed + i), at, gain);
            at += noise.Between(0.0025f, 0.009f);
            gain *= noise.Between(0.3f, 0.6f);
        }

        return track.Mix(Blows.Thud(240f * size, 0.03f, seed), 0f, 0.1f).Full();
    }

    public static Track Tick(int seed, float size = 1f)
    {
        return s_small.Tuned(size).Strike(0.07f, 0.08f, seed)
            .Mix(s_small.Tuned(size * 1.07f).Strike(0.06f, 0.05f, seed + 1), 0.0034f, 0.45f);
    }

    /// <summary>Several in a row, slower and weaker towards the end: a drum that is turned.</summary>
    public static Track Ticks(int seed, int count, float apart, float size)
    {
        var track = new Track((count * apart * 1.4f) + 0.1f);
        float at = 0f;
        for (int i = 0; i < count; i++)
        {
            track.Mix(Tick(seed + i, size), at, 1f - (0.08f * i));
            at += apart * (1f + (0.09f * i));
        }

        return track;
    }

    /// <summary>
    /// Steel along steel, broken by the marks of the tools that made it. Keep it 12 dB below clacks, or it saws.
    /// </summary>
    public static Track Scrape(float length, float frequency, int seed)
    {
        var noise = new Noise(seed);
        float grit = 0f;
        Track rub = Waves.Hiss(length, seed).Shape(_ => 0.35f + MathF.Abs(grit = (0.94f * grit) + (0.25f * noise.Signed())))
            .Filter(FilterKind.Band, t => frequency * (0.8f + (0.9f * t / length)), 1.6f).Shape(t => Waves.Hump(t, length, 0.7f))
            .Full();
        return rub.Mix(s_big.Ring(rub).Full(), 0f, 0.15f).Full();
    }

    /// <summary>A latch that is lifted and falls.</summary>
    public static Track Latch(int seed) => new Track(0.2f).Mix(Tick(seed, 0.55f), 0f, 0.6f)
        .Mix(Clack(seed + 40, 0.8f), 0.028f, 0.8f);
}
