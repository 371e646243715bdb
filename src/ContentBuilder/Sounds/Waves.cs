using System;

namespace Emberwold.ContentBuilder;

/// <summary>The few building blocks from which the recipes are made.</summary>
public static class Waves
{
    /// <summary>0 at both ends of a time and 1 in its middle. The higher the power, the narrower.</summary>
    public static float Hump(float t, float length, float power)
    {
        return t <= 0f || t >= length ? 0f : MathF.Pow(MathF.Sin(t / length * MathF.PI), power);
    }

    public static Track Hiss(float seconds, int seed)
    {
        var noise = new Noise(seed);
        return new Track(seconds).Add(_ => noise.Signed());
    }

    /// <summary>A dull rumble: noise that wanders instead of jumping.</summary>
    public static Track Rumble(float seconds, int seed)
    {
        var noise = new Noise(seed);
        float value = 0f;
        return new Track(seconds).Add(_ => value += (noise.Signed() * 0.06f) - (value * 0.006f));
    }

    /// <summary>A struck body: sines that don't fit together, the higher the shorter.</summary>
    public static Track Struck(float fall, int seed, params float[] frequencies)
    {
        var noise = new Noise(seed);
        var track = new Track(fall * 1.2f);
        for (int i = 0; i < frequencies.Length; i++)
        {
            float frequency = frequencies[i] * noise.Between(0.97f, 1.03f);
            float ends = 6.9f / (fall / (1f + (i * 0.5f)));
            float gain = noise.Between(0.6f, 1f) / (1f + (i * 0.6f));
            track.Add(t => MathF.Sin(t * frequency * MathF.Tau) * MathF.Exp(-t * ends) * gain);
        }

        return track;
    }

    /// <summary>A sine that glides from one frequency to another.</summary>
    public static Track Glide(float seconds, float from, float to, float bend = 1f)
    {
        float phase = 0f;
        return new Track(seconds).Add(t =>
        {
            phase += float.Lerp(from, to, MathF.Pow(t / seconds, bend)) / Track.Rate;
            return MathF.Sin(phase * MathF.Tau);
        });
    }

    /// <summary>Many tiny bursts of hiss at random times: gravel, leaves, sparks.</summary>
    public static Track Grains(float seconds, int count, float grain, float frequency, float resonance, int seed,
        bool wraps = false)
    {
        var noise = new Noise(seed);
        var track = new Track(seconds);
        for (int i = 0; i < count; i++)
        {
            Track burst = Hiss(grain * 1.5f, seed + i + 1)
                .BandPass(frequency * noise.Between(0.6f, 1.6f), resonance)
                .Decay(grain * 0.05f, grain);
            float at = noise.Next() * (wraps ? seconds : MathF.Max(0f, seconds - grain));
            track.Mix(burst, at, MathF.Pow(noise.Next(), 2f), wraps);
        }

        return track;
    }

    /// <summary>A short dull blow.</summary>
    public static Track Thump(float frequency, float fall, int seed)
    {
        return Glide(fall * 1.2f, frequency * 1.8f, frequency, 0.3f).Decay(0.002f, fall)
            .Mix(Hiss(fall * 0.5f, seed).LowPass(frequency * 6f).Decay(0.001f, fall * 0.4f), 0f, 0.6f);
    }

    /// <summary>A small hard click, as of a catch or a switch.</summary>
    public static Track Click(float frequency, float fall, int seed)
    {
        return Struck(fall, seed, frequency, frequency * 1.58f, frequency * 2.43f)
            .Mix(Hiss(0.004f, seed).HighPass(frequency).Decay(0.0003f, 0.004f), 0f, 0.8f);
    }

    /// <summary>Cloth that rubs on cloth.</summary>
    public static Track Cloth(float length, int seed)
    {
        return Hiss(length, seed).Filter(FilterKind.Band, t => 1500f + (1400f * Hump(t, length, 1f)), 0.7f)
            .Shape(t => 0.6f * Hump(t, length, 1.5f))
            .Mix(Grains(length, 18, 0.02f, 2300f, 0.8f, seed), 0f, 0.25f).LowPass(3200f).LowPass(4500f);
    }
}
