using System;

namespace Emberwold.ContentBuilder;

/// <content>How loud a sound is and how it ends.</content>
public sealed partial class Track
{
    /// <summary>2 ms: the limiter turns down before a peak comes, so nobody hears it do so.</summary>
    private const int Ahead = 88;

    public Track Gain(float gain)
    {
        foreach (ref float sample in Samples.AsSpan())
        {
            sample *= gain;
        }

        return this;
    }

    /// <summary>Brings the highest peak to 1, so that shares in a mix mean the same for all.</summary>
    public Track Full() => Gain(1f / MathF.Max(Peak(Samples), 1e-6f));

    public Track Copy() => new(0f) { Samples = (float[])Samples.Clone() };

    /// <summary>Ends the sound at a time, by a fade: what ends at once clicks, most of all in an echo.</summary>
    public Track Until(float seconds, float fade = 0.01f)
    {
        if (seconds < Length)
        {
            Samples = Samples[..(int)(seconds * Rate)];
        }

        int count = Math.Min(Samples.Length, (int)(fade * Rate));
        for (int i = 0; i < count; i++)
        {
            float share = (float)i / count;
            Samples[^(i + 1)] *= share * share * (3f - (2f * share));
        }

        return this;
    }

    /// <summary>
    /// The end of most recipes: no offset, clean ends, and loudness as ears have it (LUFS) instead of a peak. It is that of the
    /// loudest 0.4 s, and of the whole for a loop.
    /// </summary>
    public Track Level(float loudness, bool loops = false, float fade = 0.01f, float ceiling = 0.89f)
    {
        HighPass(16f, loops: loops);
        if (!loops)
        {
            Until(Length, fade);
            for (int i = 0; i < Math.Min(12, Samples.Length); i++)
            {
                Samples[i] *= i / 12f;
            }
        }

        // The limiter takes some loudness away again, so it takes a few rounds to meet the mark.
        float[] raw = Samples;
        float own = GetLoudness(loops), aim = loudness;
        for (int round = 0; round < 4; round++)
        {
            Samples = (float[])raw.Clone();
            Gain(MathF.Pow(10f, (aim - own) / 20f));
            if (!Limit(ceiling, loops))
            {
                break;
            }

            float missing = loudness - GetLoudness(loops);
            if (MathF.Abs(missing) < 0.2f)
            {
                break;
            }

            aim += Math.Clamp(missing, -3f, 3f);
        }

        return this;
    }

    public float GetLoudness(bool loops)
    {
        float[] heard = Copy().Filter(FilterKind.Head, _ => 1500f, 0.707f, loops).HighPass(38f, 0.5f, loops).Samples;
        int window = loops ? heard.Length : (int)(0.4f * Rate);
        double sum = 0.0, most = 1e-9;
        for (int i = 0; i < heard.Length; i++)
        {
            sum += heard[i] * heard[i];
            sum -= i >= window ? heard[i - window] * heard[i - window] : 0f;
            most = Math.Max(most, sum);
        }

        return -0.691f + (10f * (float)Math.Log10(most / window));
    }

    /// <summary>Holds peaks below a ceiling. False where there was none to hold.</summary>
    private bool Limit(float ceiling, bool loops)
    {
        int count = Samples.Length;
        var wanted = new float[count];
        Array.Fill(wanted, 1f);
        bool isNeeded = false;
        for (int i = 0; i < count; i++)
        {
            float share = ceiling / MathF.Max(MathF.Abs(Samples[i]), 1e-9f);
            for (int back = 0; share < 1f && back < Ahead && (loops || back <= i); back++)
            {
                int place = (i - back + count) % count;
                wanted[place] = MathF.Min(wanted[place], share);
                isNeeded = true;
            }
        }

        if (!isNeeded)
        {
            return false;
        }

        // Back within some 60 ms; a loop goes round once before it counts.
        float held = wanted[0];
        var last = new float[Ahead];
        Array.Fill(last, held);
        double sum = Ahead * held;
        for (int i = loops ? -count : 0; i < count; i++)
        {
            int place = (i + count) % count, slot = (i + count) % Ahead;
            held = MathF.Min(wanted[place], held + ((1f - held) * 0.00038f));
            sum += held - last[slot];
            last[slot] = held;
            if (i >= 0)
            {
                Samples[place] *= (float)(sum / Ahead);
            }
        }

        return true;
    }
}
