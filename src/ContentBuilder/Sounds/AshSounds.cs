using System;

namespace Emberwold.ContentBuilder;

/// <summary>The ash shape besides its whispers: coals and breath while it stands, ash that is thrown up, claws, its end.</summary>
internal sealed class AshSounds : SoundFamily
{
    protected override void AddAll()
    {
        AddLoop("Beasts/Ash/Smoulder", -31f, () => Smoulder(9f, 21));
        Variants(3, i => AddIn(Echoes.Wood, 0.4f, $"Beasts/Ash/Rake{i}", -21f, () => Rake(i * 131), 0.4f));
        AddIn(Echoes.Wood, 0.4f, "Beasts/Ash/Gust", -23f, () => Gust(1.5f, 41), 0.4f);
        AddIn(Echoes.Wood, 0.5f, "Beasts/Ash/Crumble", -23f, () => Crumble(2.6f, 43), 0.6f);
    }

    /// <summary>Air is drawn through coals, held too long, and let go. One hears that before one sees anything.</summary>
    private static Track Smoulder(float length, int seed)
    {
        // A breath in 1.5 s, a pause, 1.9 s out: two of them fill the loop.
        static float In(float t) => Waves.Hump(Math.Clamp(t % 4.5f / 1.5f, 0f, 1f), 1f, 1.4f);
        static float Out(float t) => Waves.Hump(Math.Clamp(((t % 4.5f) - 2.1f) / 1.9f, 0f, 1f), 1f, 1.1f);
        Track drawn = Waves.Hiss(length, seed).Filter(FilterKind.Band, t => 900f + (500f * In(t)), 2.4f).Shape(In).Full();
        Track let = Waves.Hiss(length, seed + 1).Filter(FilterKind.Band, t => 320f + (160f * Out(t)), 2f).Shape(Out).Full();
        return Flames.Burn(length, 9f, 0.12f, seed + 2).Full().Mix(drawn, 0f, 0.26f).Mix(let, 0f, 0.42f);
    }

    private static Track Rake(int seed)
    {
        const float length = 0.75f;
        var throat = new Throat
        {
            Pitch = t => 300f - (190f * t) + (26f * MathF.Sin(61f * t)),
            Voice = t => Waves.Hump(t, length, 0.6f),
            Breath = t => 0.4f * Waves.Hump(t, length, 0.8f),
            Effort = _ => 0.9f,
            Uneven = 0.1f,
            Shaky = 0.45f,
            Rough = _ => 0.45f,
        };
        Track claws = Waves.Hiss(0.4f, seed + 1).Filter(FilterKind.Band, t => 700f + (2600f * Waves.Hump(t, 0.4f, 1.5f)), 1.2f)
            .Shape(t => Waves.Hump(t, 0.4f, 2f)).Full();
        return throat.Sound(length, seed, 1.6f, t => [760f - (260f * t), 1350f, 2500f, 3600f]).Drive(1.6f).Full().Mix(claws, 0.2f, 0.55f);
    }

    /// <summary>The ground lets go of a cartload of ash, which comes down again as sand.</summary>
    private static Track Gust(float length, int seed)
    {
        Track sand = Waves.Hiss(length, seed).HighPass(2400f).LowPass(8000f)
            .Shape(t => MathF.Min(1f, t / 0.12f) * MathF.Exp(-2.6f * t)).Full();
        return Flames.Catch(length, seed + 1).Mix(sand, 0f, 0.34f)
            .Mix(Waves.Grains(length, 70, 0.006f, 3400f, 1.6f, seed + 2).Full(), 0.1f, 0.3f);
    }

    private static Track Crumble(float length, int seed)
    {
        var noise = new Noise(seed);
        Track track = Gust(length, seed);
        for (int i = 0; i < 22; i++)
        {
            // Charred bone is light and rings like pottery.
            float at = length * 0.8f * MathF.Pow(noise.Next(), 1.4f);
            track.Mix(Ringer.Spread(4, noise.Between(500f, 900f), noise.Between(2400f, 4200f), 0.05f, 0.02f, -0.2f, seed + i)
                .Strike(0.4f, 0.1f, seed + i).Full(), at, noise.Between(0.08f, 0.4f));
        }

        return track;
    }
}
