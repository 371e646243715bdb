using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Fire is flames that lap, a trace of hiss, and crackles of all sizes, of which the small ones are by far the most.
/// </summary>
internal static class Flames
{
    /// <summary>A loop of that many seconds.</summary>
    public static Track Burn(float length, float cracklesASecond, float roar, int seed)
    {
        var noise = new Noise(seed + 5);
        float fold = MathF.Min(1f, length * 0.4f);
        Track track = Lap(length + fold, 330f, 16f, 24f, seed).Loop(fold).Full().Gain(0.55f * roar);
        track.Mix(Waves.Hiss(length + fold, seed + 1).HighPass(2600f).LowPass(9500f).Loop(fold).Full(), 0f, 0.007f);
        int big = (int)(cracklesASecond * length);
        for (int i = 0; i < big * 5; i++)
        {
            bool isBig = i < big;
            float fall = isBig ? noise.Between(0.003f, 0.016f) : noise.Between(0.0008f, 0.003f);
            Track crack = Waves.Hiss(3f * fall, seed + i)
                .BandPass(isBig ? noise.Between(900f, 4200f) : noise.Between(2600f, 9000f), noise.Between(0.8f, 2.4f))
                .Decay(0.00015f, 2.4f * fall).Full();

            // One in thirty makes you look up: in that the log itself is heard.
            float size = isBig
                ? MathF.Min(0.8f, 0.065f * MathF.Pow(MathF.Max(noise.Next(), 0.01f), -0.62f))
                : 0.045f * noise.Next();
            float at = noise.Next() * track.Length;
            track.Mix(crack, at, 0.7f * size, wraps: true);
            if (size > 0.35f)
            {
                track.Mix(Ringer.Board(seed + i, 1.5f).Strike(0.25f, 0.1f, i), at, 0.3f * size, wraps: true);
            }
        }

        return track;
    }

    /// <summary>Something catches fire and swallows air.</summary>
    public static Track Catch(float length, int seed)
    {
        return Waves.Hiss(length, seed)
            .Filter(FilterKind.Low, t => 150f + (850f * MathF.Exp(-MathF.Pow((t - 0.11f) / 0.1f, 2f)))
                + (260f * MathF.Exp(-4f * t)), 0.8f)
            .Shape(t => MathF.Pow(MathF.Min(1f, t / 0.09f), 2f) * MathF.Exp(-4.2f * MathF.Max(0f, t - 0.09f))).Full();
    }

    /// <summary>Fuel under pressure, a loop: the nozzle tears the air over flames that flutter.</summary>
    public static Track Stream(float length, int seed)
    {
        Track nozzle = Waves.Hiss(length + 0.5f, seed + 1).BandPass(3000f, 1.1f).LowPass(5200f).Loop(0.5f).Full();
        Track throat = Waves.Hiss(length + 0.5f, seed + 2).BandPass(620f, 2.5f).LowPass(1500f).Loop(0.5f).Full();
        return Lap(length + 0.5f, 620f, 26f, 8f, seed).Loop(0.5f).Full().Mix(nozzle, 0f, 0.13f).Mix(throat, 0f, 0.3f);
    }

    /// <summary>Low noise whose strength wanders some times a second, and slowly besides.</summary>
    private static Track Lap(float length, float highest, float quick, float slow, int seed)
    {
        var noise = new Noise(seed + 6);
        float flutter = 0f, drift = 0f;
        return Waves.Hiss(length, seed).LowPass(highest).LowPass(highest * 1.6f).HighPass(50f).Shape(_ =>
        {
            flutter += (noise.Signed() - flutter) * 0.0012f;
            drift += (noise.Signed() - drift) * 0.00012f;
            return MathF.Max(0.1f, 0.5f + (quick * flutter) + (slow * drift));
        });
    }
}
