using System;

namespace Emberwold.ContentBuilder;

/// <summary>What belongs to a blow besides the thing that rings: its thud and snap, and what flies off and comes down.</summary>
internal static class Blows
{
    /// <summary>One and a half waves and dull noise. A longer tone would be a drum.</summary>
    public static Track Thud(float frequency, float fall, int seed)
    {
        return new Track(fall * 2.5f)
            .Add(t => MathF.Sin(t * frequency * (1f + (0.5f * MathF.Exp(-60f * t))) * MathF.Tau) * MathF.Exp(-5f * t / fall))
            .Mix(Waves.Hiss(fall, seed).LowPass(5f * frequency).Decay(0.0015f, fall).Full(), 0f, 0.45f).Full();
    }

    /// <summary>The first milliseconds of something fast that hits: a crack that grows dull.</summary>
    public static Track Snap(int seed, float bright, float fall)
    {
        return Waves.Hiss(fall * 1.4f, seed).Filter(FilterKind.Low, t => 600f + (bright * MathF.Exp(-3f * t / fall)), 0.8f)
            .Decay(0.0002f, fall).Full();
    }

    /// <summary>Wood that breaks off.</summary>
    public static Track Splinters(int seed, float length, int count, float lowest, float highest)
    {
        return Scatter(seed + 21, length, count, 2f, 2f, (noise, i) =>
            Ringer.Spread(3, noise.Between(lowest, highest), highest * 1.7f, 0.02f, 0.01f, -0.2f, seed + i)
                .Strike(0.12f, 0.04f, seed + i));
    }

    /// <summary>What was thrown up comes down: most soon, single grains at the end.</summary>
    public static Track Crumbs(int seed, float length, int count, float frequency, float hard)
    {
        return Scatter(seed + 31, length, count, 1.6f, 2.4f, (noise, i) => Waves.Hiss(0.02f, seed + i)
            .BandPass(frequency * noise.Between(0.55f, 2.1f), 0.8f + (2f * hard)).Decay(0.0004f, noise.Between(0.005f, 0.018f)));
    }

    /// <summary>Each piece of broken glass rings for itself.</summary>
    public static Track Shards(int seed, float length, int count)
    {
        return Scatter(seed + 41, length, count, 2.2f, 2f, (noise, i) =>
        {
            float tone = noise.Between(2100f, 6800f);
            return new Ringer(new(tone, 0.16f, 1f), new(tone * 1.71f, 0.11f, 0.7f), new(tone * 2.63f, 0.07f, 0.45f))
                .Strike(0.06f, 0.16f, seed + i);
        });
    }

    public static Track Wet(int seed, float length, int count)
    {
        return Liquid.Bubbles(length, count, 1.5f, 6f, seed, rise: 0.015f)
            .Mix(Waves.Grains(length, count * 3, 0.012f, 1100f, 1.1f, seed), 0f, 1.2f).Full();
    }

    /// <summary>Threads that break one after the other, ever faster.</summary>
    public static Track Tear(float length, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track(length + 0.03f);
        for (float at = 0f; at < length; at += noise.Between(0.5f, 1.6f) / (150f + (550f * at / length)))
        {
            track.Mix(Waves.Hiss(0.006f, seed + (int)(at * 9999f)).BandPass(noise.Between(1300f, 4800f), 0.8f)
                .Decay(0.0002f, 0.005f),
                at, noise.Between(0.2f, 1f));
        }

        return track.Full();
    }

    /// <summary>Many small sounds over a time. The higher the powers, the more come early and the more are quiet.</summary>
    public static Track Scatter(int seed, float length, int count, float early, float quiet, Func<Noise, int, Track> piece)
    {
        var noise = new Noise(seed);
        var track = new Track(length + 0.25f);
        for (int i = 0; i < count; i++)
        {
            float share = MathF.Pow(noise.Next(), early);
            track.Mix(piece(noise, i), share * length, MathF.Pow(noise.Next(), quiet) * (1f - (0.6f * share)));
        }

        return track.Full();
    }
}
