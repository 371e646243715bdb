using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What a place answers to a sound: single echoes, each smeared by the trees or rocks that it comes back from, and a tail that
/// grows dull. A sharp echo would be a second sound.
/// </summary>
internal sealed class Echoes
{
    private readonly float[] _answer;

    /// <param name="seed">Of the smear.</param>
    /// <param name="length">Seconds of all of it.</param>
    /// <param name="tail">Its share, its first moment, and how long lows and highs take to fall by 60 dB.</param>
    /// <param name="single">When each comes, its share, seconds of its smear, and the highest frequency that it brings.</param>
    private Echoes(int seed, float length, (float Gain, float From, float Lows, float Highs) tail,
        params ReadOnlySpan<(float At, float Gain, float Smear, float Highest)> single)
    {
        var answer = new Track(length);
        foreach ((float at, float gain, float smear, float highest) in single)
        {
            Track echo = Waves.Hiss(smear * 3f, ++seed)
                .Shape(t => MathF.Min(1f, t / (smear * 0.7f)) * MathF.Exp(-2.3f * t / smear));
            answer.Mix(OfEnergy(echo.LowPass(highest), gain), at);
        }

        Track lows = Waves.Hiss(length, seed + 11).LowPass(700f).Shape(t => MathF.Exp(-6.9f * t / tail.Lows));
        Track highs = Waves.Hiss(length, seed + 12).HighPass(700f).LowPass(6000f).Shape(t => MathF.Exp(-6.9f * t / tail.Highs));
        answer.Mix(OfEnergy(lows.Mix(highs, 0f, 0.8f).Shape(t => Math.Clamp((t - tail.From) * 200f, 0f, 1f)), tail.Gain));
        _answer = answer.HighPass(45f).Samples;
    }

    /// <summary>The wood's edge, the near slope, the far one and the one behind it.</summary>
    public static Echoes Valley { get; } = new(100, 3f, (0.2f, 0.02f, 2.1f, 1.2f), (0.012f, 0.3f, 0.01f, 8000f),
        (0.07f, 0.16f, 0.12f, 5200f), (0.3f, 0.1f, 0.22f, 3000f), (0.72f, 0.075f, 0.34f, 2000f), (1.25f, 0.035f, 0.5f, 1300f));

    /// <summary>The same hills for somebody far off, whom hardly anything reaches straight.</summary>
    public static Echoes Distance { get; } = new(200, 4.2f, (0.4f, 0.01f, 3.4f, 1.6f), (0f, 0.9f, 0.008f, 2600f),
        (0.05f, 0.5f, 0.12f, 1900f), (0.33f, 0.46f, 0.26f, 1500f), (0.85f, 0.34f, 0.42f, 1100f), (1.6f, 0.2f, 0.6f, 800f));

    /// <summary>Four by five metres with furniture and walls of boards.</summary>
    public static Echoes Room { get; } = new(300, 0.9f, (0.75f, 0.012f, 0.62f, 0.34f), (0.0035f, 0.5f, 0.001f, 9000f),
        (0.0075f, 0.42f, 0.002f, 7500f), (0.0125f, 0.36f, 0.003f, 6500f), (0.019f, 0.3f, 0.005f, 5200f));

    /// <summary>Galleries of rock.</summary>
    public static Echoes Mine { get; } = new(400, 4.5f, (0.55f, 0.03f, 3.6f, 1.5f), (0.014f, 0.4f, 0.004f, 6000f),
        (0.033f, 0.35f, 0.008f, 4500f), (0.071f, 0.3f, 0.02f, 3500f), (0.46f, 0.12f, 0.1f, 1500f));

    /// <summary>Open air among trees: next to nothing, but without it a sound is inside one's head.</summary>
    public static Echoes Wood { get; } = new(500, 1.4f, (0.09f, 0.015f, 0.7f, 0.45f),
        (0.007f, 0.2f, 0.004f, 7000f), (0.03f, 0.1f, 0.06f, 4500f));

    /// <summary>The sound with what the place adds, so much longer, or round and round for a loop.</summary>
    public Track Around(Track sound, float share, bool loops = false)
    {
        float[] answered = Fourier.Convolve(sound.Samples, _answer);
        Track result = sound.Copy();
        if (!loops)
        {
            result.Longer((answered.Length + 0.5f) / Track.Rate);
        }

        for (int i = 0; i < answered.Length; i++)
        {
            result.Samples[i % result.Samples.Length] += answered[i] * share;
        }

        return result;
    }

    /// <summary>A smeared echo is many: together they have the energy of one.</summary>
    private static Track OfEnergy(Track track, float share)
    {
        double energy = 1e-9;
        foreach (float sample in track.Samples)
        {
            energy += sample * sample;
        }

        return track.Gain(share / (float)Math.Sqrt(energy));
    }
}
