using System;
using System.IO;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A mono sound in the making. All operations change it in place and give it back, so that recipes read in one go.
/// </summary>
public sealed partial class Track
{
    public const int Rate = 44100;

    /// <summary>Samples between two looks at a filter's frequency.</summary>
    private const int FilterStep = 16;

    public Track(float seconds)
    {
        Samples = new float[(int)(seconds * Rate)];
    }

    public float[] Samples { get; private set; }

    public float Length => (float)Samples.Length / Rate;

    /// <summary>Adds a function of the time in seconds.</summary>
    public Track Add(Func<float, float> wave)
    {
        for (int i = 0; i < Samples.Length; i++)
        {
            Samples[i] += wave((float)i / Rate);
        }

        return this;
    }

    /// <summary>Mixes another track in from a time on; what reaches over the end is cut, or goes on at the start.</summary>
    public Track Mix(Track other, float at = 0f, float gain = 1f, bool wraps = false)
    {
        int start = (int)(at * Rate);
        for (int i = 0; i < other.Samples.Length; i++)
        {
            int place = start + i;
            if (place >= Samples.Length)
            {
                if (!wraps)
                {
                    break;
                }

                place %= Samples.Length;
            }

            Samples[place] += other.Samples[i] * gain;
        }

        return this;
    }

    /// <summary>Adds silence up to a length.</summary>
    public Track Longer(float seconds)
    {
        if (seconds > Length)
        {
            float[] samples = Samples;
            Samples = new float[(int)(seconds * Rate)];
            samples.CopyTo(Samples, 0);
        }

        return this;
    }

    public Track Shape(Func<float, float> gain)
    {
        for (int i = 0; i < Samples.Length; i++)
        {
            Samples[i] *= gain((float)i / Rate);
        }

        return this;
    }

    /// <summary>A short rise and an exponential fall to a thousandth over the given time.</summary>
    public Track Decay(float attack, float fall)
    {
        return Shape(t => MathF.Min(1f, t / MathF.Max(attack, 1e-5f)) * MathF.Exp(-6.9f * MathF.Max(0f, t - attack) / fall));
    }

    public Track LowPass(float frequency, float resonance = 0.707f, bool loops = false)
    {
        return Filter(FilterKind.Low, _ => frequency, resonance, loops);
    }

    public Track HighPass(float frequency, float resonance = 0.707f, bool loops = false)
    {
        return Filter(FilterKind.High, _ => frequency, resonance, loops);
    }

    public Track BandPass(float frequency, float resonance) => Filter(FilterKind.Band, _ => frequency, resonance);

    /// <summary>
    /// A second-order filter whose frequency moves with time. A track that loops already must say so: the filter then comes
    /// from its end instead of from silence, which would click in every round.
    /// </summary>
    public Track Filter(FilterKind kind, Func<float, float> frequency, float resonance, bool loops = false)
    {
        double step = 0.0, damping = 1.0 / resonance, first = 0.0, second = 0.0;
        for (int i = loops ? -Rate / 2 : 0; i < Samples.Length; i++)
        {
            int place = i < 0 ? Samples.Length - 1 - ((-i - 1) % Samples.Length) : i;
            if (i % FilterStep == 0)
            {
                step = Math.Tan(Math.PI * Math.Clamp(frequency((float)place / Rate), 15f, 20000f) / Rate);
            }

            // Two stores that are filled by what is left over: stable at any frequency, however fast that moves.
            double high = (Samples[place] - ((damping + step) * first) - second) / (1.0 + (step * (step + damping)));
            double band = (step * high) + first;
            double low = (step * band) + second;
            first = (step * high) + band;
            second = (step * band) + low;
            if (i >= 0)
            {
                Samples[i] = (float)(kind switch
                {
                    FilterKind.Low => low,
                    FilterKind.High => high,
                    FilterKind.Band => damping * band,
                    _ => low + (1.26 * damping * band) + (1.585 * high),
                });
            }
        }

        return this;
    }

    /// <summary>Softly bends peaks, which makes loud things sound loud.</summary>
    public Track Drive(float amount)
    {
        for (int i = 0; i < Samples.Length; i++)
        {
            Samples[i] = MathF.Tanh(Samples[i] * amount);
        }

        return this;
    }

    /// <summary>Adds a room or an open place: echoes that grow dense and dull. The track gets longer by their time.</summary>
    public Track Space(float seconds, float share, float firstEcho, int seed)
    {
        var random = new Noise(seed);
        float[] dry = Samples;
        var wet = new Track(Length + seconds);
        int count = (int)(60 * seconds) + 20;
        for (int i = 0; i < count; i++)
        {
            float at = firstEcho + ((seconds - firstEcho) * MathF.Pow((i + random.Next()) / count, 1.5f));
            float gain = random.Signed() * MathF.Exp(-5f * at / seconds);
            int start = (int)(at * Rate);
            for (int s = 0; s < dry.Length && start + s < wet.Samples.Length; s++)
            {
                wet.Samples[start + s] += dry[s] * gain;
            }
        }

        wet.LowPass(2600f).HighPass(90f);
        float loudest = Peak(dry) / MathF.Max(Peak(wet.Samples), 1e-6f);
        for (int i = 0; i < wet.Samples.Length; i++)
        {
            wet.Samples[i] = (wet.Samples[i] * loudest * share) + (i < dry.Length ? dry[i] : 0f);
        }

        Samples = wet.Samples;
        return this;
    }

    /// <summary>Folds the last part over the first, so that the end runs into the beginning without a click.</summary>
    public Track Loop(float overlap)
    {
        int fold = (int)(overlap * Rate);
        float[] looped = Samples[..^fold];
        for (int i = 0; i < fold; i++)
        {
            float share = (float)i / fold;
            looped[i] = (looped[i] * MathF.Sqrt(share)) + (Samples[looped.Length + i] * MathF.Sqrt(1f - share));
        }

        Samples = looped;
        return this;
    }

    /// <summary>Sets the peak, after a fade of a few milliseconds at both ends unless the track loops.</summary>
    public Track Finish(float peak, bool loops = false)
    {
        if (!loops)
        {
            int fade = Math.Min(Samples.Length / 4, Rate / 250);
            for (int i = 0; i < fade; i++)
            {
                Samples[^(i + 1)] *= (float)i / fade;
                Samples[i] *= MathF.Min(1f, (i + 1f) / (fade * 0.1f));
            }
        }

        float gain = peak / MathF.Max(Peak(Samples), 1e-6f);
        for (int i = 0; i < Samples.Length; i++)
        {
            Samples[i] *= gain;
        }

        return this;
    }

    /// <summary>Writes one track, or two as left and right, with 16-bit samples.</summary>
    public static void Write(ContentOutput output, string path, params ReadOnlySpan<Track> channels)
    {
        int length = channels[0].Samples.Length;
        int bytes = length * channels.Length * 2;

        // A running game may be playing the last build's file.
        using var writer = new BinaryWriter(new FileStream(
            output.GetPath($"Sounds/{path}.wav"), FileMode.Create, FileAccess.Write, FileShare.ReadWrite));
        writer.Write("RIFF"u8);
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels.Length);
        writer.Write(Rate);
        writer.Write(Rate * channels.Length * 2);
        writer.Write((short)(channels.Length * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        for (int i = 0; i < length; i++)
        {
            foreach (Track channel in channels)
            {
                writer.Write((short)(Math.Clamp(channel.Samples[i], -1f, 1f) * 32767f));
            }
        }
    }

    private static float Peak(float[] samples)
    {
        float peak = 0f;
        foreach (float sample in samples)
        {
            peak = MathF.Max(peak, MathF.Abs(sample));
        }

        return peak;
    }
}
