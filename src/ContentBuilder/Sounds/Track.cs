using System;
using System.IO;

namespace Emberwold.ContentBuilder;

/// <summary>A mono sound in the making. All operations change it in place and give it back, so that recipes read in one go.</summary>
public sealed class Track
{
    public const int Rate = 44100;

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

    public Track HighPass(float frequency, float resonance = 0.707f) => Filter(FilterKind.High, _ => frequency, resonance);

    public Track BandPass(float frequency, float resonance) => Filter(FilterKind.Band, _ => frequency, resonance);

    /// <summary>
    /// A second-order filter whose frequency moves with time. A track that loops already must say so: the filter then comes
    /// from its end instead of from silence, which would click in every round.
    /// </summary>
    public Track Filter(FilterKind kind, Func<float, float> frequency, float resonance, bool loops = false)
    {
        float low = 0f, band = 0f;
        for (int i = loops ? -Rate / 5 : 0; i < Samples.Length; i++)
        {
            float sample = i < 0 ? Samples[^-i] : Samples[i];
            // State variable filter, run twice a sample so that it stays stable up to the highest frequencies.
            float f = 2f * MathF.Sin(MathF.PI * MathF.Min(frequency((float)i / Rate), Rate * 0.24f) / (Rate * 2f));
            float high = 0f;
            for (int pass = 0; pass < 2; pass++)
            {
                low += f * band;
                high = sample - low - (band / resonance);
                band += f * high;
            }

            if (i < 0)
            {
                continue;
            }

            Samples[i] = kind switch
            {
                FilterKind.Low => low,
                FilterKind.High => high,
                _ => band / resonance,
            };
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
