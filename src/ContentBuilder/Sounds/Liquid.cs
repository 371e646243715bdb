using System;

namespace Emberwold.ContentBuilder;

/// <summary>Whatever is wet sounds by its bubbles, and how high a bubble rings tells how big it is.</summary>
internal static class Liquid
{
    /// <param name="millimetres">The radius: 3 mm ring at 1000 Hz.</param>
    /// <param name="rise">By how much it rises on its way up.</param>
    public static Track Bubble(float millimetres, float rise = 0.1f)
    {
        float radius = millimetres / 1000f, fall = (0.13f / radius) + (0.0072f * MathF.Pow(radius, -1.5f)), phase = 0f;
        return new Track(MathF.Min(0.5f, 6f / fall)).Add(t =>
        {
            phase += 3f / radius * (1f + (rise * fall * t)) / Track.Rate;
            return MathF.Sin(phase * MathF.Tau) * MathF.Exp(-fall * t) * MathF.Min(1f, t * 2500f);
        });
    }

    /// <summary>Many of all sizes between two radii, the big ones louder.</summary>
    public static Track Bubbles(float length, int count, float smallest, float largest, int seed, bool loops = false,
        float rise = 0.1f)
    {
        var noise = new Noise(seed + 61);
        var track = new Track(length);
        for (int i = 0; i < count; i++)
        {
            float radius = smallest * MathF.Pow(largest / smallest, noise.Next());
            track.Mix(Bubble(radius, rise * noise.Between(0.3f, 1.8f)), noise.Next() * length,
                radius / largest * noise.Between(0.2f, 1f), loops);
        }

        return track.Full();
    }
}
