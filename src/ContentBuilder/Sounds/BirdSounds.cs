using System;

namespace Emberwold.ContentBuilder;

/// <summary>Crow and redbreast.</summary>
internal sealed class BirdSounds : SoundFamily
{
    protected override void AddAll()
    {
        Variants(3, i =>
        {
            float tune = new Noise(i * 41).Between(0.93f, 1.06f);
            Bird($"Crow/Caw{i}", -27f, () => Caw(1 + i, tune, i * 211));
            Bird($"Redbreast/Song{i}", -33f, () => Sing(i * 223));
        });
        Bird("Crow/Wings", -33f, () => Waves.Hiss(1.2f, 12)
            .Filter(FilterKind.Band, t => 500f + (1500f * MathF.Pow(MathF.Sin(t * 8.5f * MathF.PI), 2f)), 0.9f)
            .Shape(t => MathF.Pow(MathF.Abs(MathF.Sin(t * 8.5f * MathF.PI)), 5f) * MathF.Exp(-1.6f * t)));
        Bird("Redbreast/Alarm", -34f, () => Tick(11));

        void Bird(string name, float loudness, Func<Track> recipe) =>
            AddIn(Echoes.Wood, 0.4f, $"Beasts/{name}", loudness, recipe, 0.4f);
    }

    /// <summary>0.3 s each and harsh: every second wave is weak, and most of it lies about 1500 Hz.</summary>
    private static Track Caw(int count, float tune, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track((0.52f * count) + 0.1f);
        for (int i = 0; i < count; i++)
        {
            float length = noise.Between(0.27f, 0.36f), pitch = 345f * tune * noise.Between(0.97f, 1.03f);
            var throat = new Throat
            {
                Pitch = t => pitch * (0.9f + (0.18f * Waves.Hump(MathF.Sqrt(t / length), 1f, 1f)) - (0.12f * t / length)),
                Voice = t => MathF.Min(1f, t / 0.03f) * MathF.Pow(MathF.Max(0f, 1f - MathF.Pow(t / length, 4f)), 0.7f),
                Breath = t => 0.1f * Math.Clamp((length - t) / 0.05f, 0f, 1f),
                Effort = _ => 0.95f,
                Uneven = 0.05f,
                Shaky = 0.3f,
                Rough = t => 0.35f + (0.4f * t / length),
            };
            track.Mix(throat.Sound(length, seed + i, 2.2f, t => [950f + (250f * Waves.Hump(t, length, 1f)), 1560f, 2450f, 3900f])
                .Drive(1.8f),
                i * noise.Between(0.47f, 0.53f), 1f - (0.08f * i));
        }

        return track.HighPass(500f);
    }

    /// <summary>
    /// Two seconds of quick figures, high and low by turns and no two alike: whistles that bend, trills, buzzes, and runs too
    /// short to be counted.
    /// </summary>
    private static Track Sing(int seed)
    {
        var noise = new Noise(seed);
        var track = new Track(3f);
        bool isHigh = true;
        int figure = 0;
        for (float at = 0.02f; at < 2.25f; at += noise.Between(0.01f, 0.12f))
        {
            figure = (figure + 1 + (int)(3f * noise.Next())) % 4;
            bool isRun = figure == 3;
            float centre = isHigh ? noise.Between(4700f, 6900f) : noise.Between(2200f, 3700f);
            int notes = isRun ? 4 + (int)(6f * noise.Next()) : 1 + (int)(2.4f * noise.Next());
            for (int i = 0; i < notes; i++)
            {
                float length = isRun ? noise.Between(0.014f, 0.028f) : noise.Between(0.07f, 0.24f);
                float tone = centre * (1f + (isRun ? i * noise.Between(-0.035f, 0.02f) : noise.Between(-0.05f, 0.05f)));
                track.Mix(Whistle(length, tone, figure, noise), at, noise.Between(0.35f, 1f) * (isHigh ? 0.7f : 1f));
                at += length + noise.Between(0.002f, isRun ? 0.012f : 0.035f);
            }

            isHigh = noise.Next() < 0.8f ? !isHigh : isHigh;
        }

        return track;
    }

    private static Track Whistle(float length, float tone, int figure, Noise noise)
    {
        float from = noise.Between(-0.16f, 0.16f), middle = noise.Between(-0.24f, 0.24f), to = noise.Between(-0.2f, 0.1f);
        float peak = noise.Between(0.25f, 0.7f), phase = 0f;
        return new Track(length).Add(t =>
        {
            float way = t / length, left = 1f - way;
            float bend = (from * left * left) + (middle * way * left) + (to * way * way)
                + (figure == 1 ? 0.07f * MathF.Sin(t * 31f * MathF.Tau) : 0f);
            phase += tone * (1f + bend) / Track.Rate * MathF.Tau;
            float buzz = figure == 2 ? 0.6f + (0.4f * MathF.Sin(t * 105f * MathF.Tau)) : 1f;
            float shape = way < peak ? MathF.Pow(way / peak, 0.7f) : MathF.Pow(left / (1f - peak), 1.2f);
            return (MathF.Sin(phase) + (0.04f * MathF.Sin(2f * phase))) * shape * buzz;
        });
    }

    private static Track Tick(int seed)
    {
        var noise = new Noise(seed);
        var track = new Track(1.6f);
        for (float at = 0f; at < 1.3f; at += noise.Next() < 0.3f ? noise.Between(0.25f, 0.4f) : noise.Between(0.07f, 0.11f))
        {
            track.Mix(Waves.Glide(0.014f, 6400f, 4300f).Decay(0.0006f, 0.014f)
                .Mix(Waves.Hiss(0.004f, seed).BandPass(5200f, 1f).Decay(0.0003f, 0.004f), 0f, 0.3f), at, noise.Between(0.7f, 1f));
        }

        return track;
    }
}
