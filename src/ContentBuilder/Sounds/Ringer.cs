using System;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>A thing that rings by its tones, whatever drives it: a blow, a row of blows, friction, a spark.</summary>
internal sealed class Ringer(params Overtone[] tones)
{
    /// <summary>
    /// Tones spread over a range as those of a plate, with more of them below if the bend is above 1. High ones die sooner.
    /// </summary>
    public static Ringer Spread(int count, float from, float to, float fallOfLow, float fallOfHigh, float tilt, int seed,
        float bend = 1f)
    {
        var noise = new Noise(seed);
        var tones = new Overtone[count];
        for (int i = 0; i < count; i++)
        {
            float frequency = i == 0 ? from : float.Lerp(from, to, MathF.Pow((i + noise.Between(0.1f, 0.9f)) / count, bend));
            float height = MathF.Log(frequency / from) / MathF.Log(to / from);
            float fall = fallOfLow * MathF.Pow(fallOfHigh / fallOfLow, height) * noise.Between(0.7f, 1.3f);
            tones[i] = new Overtone(frequency, fall, MathF.Pow(frequency / from, tilt) * noise.Between(0.35f, 1f));
        }

        return new Ringer(tones);
    }

    /// <summary>A board: few tones, near those of a free beam, all dead within a tenth of a second.</summary>
    public static Ringer Board(int seed, float size = 1f)
    {
        var noise = new Noise(seed + 9);
        return new Ringer(new[] { 1f, 1.62f, 2.76f, 3.9f, 5.4f, 7.1f, 8.9f, 13.3f }.Select((ratio, i) =>
        {
            float frequency = 205f * size * ratio * noise.Between(0.94f, 1.06f);
            return new Overtone(frequency, 1f / (4.5f + (0.011f * frequency)),
                noise.Between(0.5f, 1f) / MathF.Pow(1f + i, 0.45f));
        }).ToArray());
    }

    /// <summary>The same thing, smaller (above 1) or held in a hand (a shorter fall).</summary>
    public Ringer Tuned(float factor, float fall = 1f)
    {
        return new Ringer(tones.Select(tone => new Overtone(tone.Frequency * factor, tone.Fall * fall, tone.Gain)).ToArray());
    }

    public Track Ring(Track drive, float longer = 0f)
    {
        var result = new Track(drive.Length + longer);
        float[] output = result.Samples;
        foreach (Overtone tone in tones)
        {
            // Two samples of memory make a resonator. At −80 dB nobody hears it any more.
            double turn = Math.Tau * Math.Min(tone.Frequency, 19000f) / Track.Rate,
                keeps = Math.Exp(-6.908 / (tone.Fall * Track.Rate));
            double again = 2.0 * keeps * Math.Cos(turn), against = keeps * keeps, enters = Math.Sin(turn) * tone.Gain;
            double last = 0.0, before = 0.0;
            int end = Math.Min(output.Length, drive.Samples.Length + (int)(tone.Fall * 1.35f * Track.Rate));
            for (int i = 0; i < end; i++)
            {
                double now = (again * last) - (against * before) + (i < drive.Samples.Length ? drive.Samples[i] * enters : 0.0);
                (before, last) = (last, now);
                output[i] += (float)now;
            }
        }

        return result;
    }

    /// <summary>
    /// One blow with a peak of 1. The softer the contact, the longer it lasts: steel on steel 0.06 ms, a bullet in wood 0.35,
    /// felt 0.9, a hand on a door 1.4, a drum skin 3.5.
    /// </summary>
    public Track Strike(float milliseconds, float seconds, int seed)
    {
        var noise = new Noise(seed);
        int length = Math.Max(2, (int)(milliseconds / 1000f * Track.Rate));
        var blow = new Track((length + 2.5f) / Track.Rate);
        for (int i = 0; i < length; i++)
        {
            blow.Samples[i] = (1f - MathF.Cos((i + 0.5f) / length * MathF.Tau)) * (1f + (0.3f * noise.Signed()));
        }

        return Ring(blow, seconds).Full();
    }

    /// <summary>
    /// Sticks and slips: each slip is a small blow. Below 30 a second one hears ticks, above it a groan, above 300 a squeal.
    /// </summary>
    /// <param name="length">In seconds.</param>
    /// <param name="slips">A second, over time.</param>
    /// <param name="uneven">0 is a machine, 0.16 to 0.25 old wood.</param>
    /// <param name="seed">Of the unevenness.</param>
    public Track Creak(float length, Func<float, float> slips, float uneven, int seed)
    {
        var noise = new Noise(seed + 71);
        var drive = new Track(length);
        float drift = 0f;
        for (float at = 0f; at < length - 0.002f;)
        {
            float rate = slips(at);
            int start = (int)(at * Track.Rate), width = Math.Clamp((int)(0.12f * Track.Rate / rate), 3, 40);
            float force = (1f + (1.6f * uneven * noise.Signed())) / MathF.Sqrt(width);
            for (int i = 0; i < width && start + i < drive.Samples.Length; i++)
            {
                drive.Samples[start + i] += force * MathF.Sin(MathF.PI * i / width);
            }

            drift = (0.8f * drift) + (0.3f * noise.Signed());
            at += MathF.Max(0.0008f, (1f + (uneven * (drift + (0.5f * noise.Signed())))) / rate);
        }

        return Ring(drive).Shape(t => Waves.Hump(t, length, 0.45f)).Full();
    }
}
