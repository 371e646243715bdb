using System;

namespace Emberwold.ContentBuilder;

/// <summary>Coins, paper, cloth and tins, and crates that break.</summary>
internal sealed class ThingSounds : SoundFamily
{
    protected override void AddAll()
    {
        Variants(2, i =>
        {
            Add($"Things/CoinsFew{i}", -33f, () => Clink(4, 0.22f, 30 + (10 * i)));
            Add($"Things/CoinsMany{i}", -31f, () => Clink(19, 0.6f, 35 + (10 * i)));
            Add($"Things/Page{i}", -36f, () => Fold(0.42f, 18f, 60 + i).Mix(Waves.Hiss(0.32f, i)
                .Filter(FilterKind.Band, t => 1100f + (5200f * t), 0.9f).Shape(t => Waves.Hump(t, 0.32f, 2f))
                .Full(), 0.06f, 0.35f));
        });
        Variants(2, i => AddIn(Echoes.Wood, 0.3f, $"Things/WoodBreak{i}", -22f, () => Blows.Snap(70 + i, 3200f, 0.03f).Longer(1.3f)
            .Mix(Ringer.Board(71 + i, 0.8f).Strike(0.5f, 0.4f, 70 + i)).Mix(Blows.Splinters(72 + i, 0.5f, 40, 900f, 4200f), 0.01f, 0.7f)
            .Mix(Blows.Scatter(73 + i, 0.9f, 9, 1.1f, 1f, (noise, k) => Ringer.Board(80 + k + i, noise.Between(0.9f, 1.5f))
                .Strike(0.3f, 0.2f, 90 + k)), 0.25f, 0.45f)));
        Add("Things/PaperUnfold", -34f, () => Fold(0.85f, 34f, 65));
        Add("Things/PaperCrumple", -32f, () => Fold(0.7f, 75f, 66));
        Add("Things/ClothRub", -36f, () => Waves.Cloth(0.4f, 67));
        Add("Things/ClothTear", -31f, () => Blows.Tear(0.6f, 68));
        AddIn(Echoes.Room, 0.28f, "Things/TinOpen", -31f, () => new Track(0.5f).Mix(Metalwork.Scrape(0.12f, 2700f, 28), 0f, 0.25f)
            .Mix(Ringer.Spread(10, 780f, 7200f, 0.16f, 0.05f, -0.15f, 29).Strike(0.12f, 0.3f, 29), 0.12f, 0.8f));
    }

    /// <summary>No coin is quite round: each has two tones that beat.</summary>
    private static Track Clink(int count, float length, int seed)
    {
        return Blows.Scatter(seed, length, count, 1.2f, 1f, (noise, i) =>
        {
            float tone = noise.Next() < 0.4f ? noise.Between(3300f, 3900f) : noise.Between(4700f, 6300f),
                fall = noise.Between(0.09f, 0.3f);
            return new Ringer(new(tone, fall, 1f), new(1.006f * tone, fall, 0.8f), new(1.74f * tone, 0.6f * fall, 0.6f),
                new(2.31f * tone, 0.4f * fall, 0.3f))
                .Strike(0.07f, 0.3f, seed + i);
        }).Mix(Waves.Cloth(length, seed).Full(), 0f, 0.08f);
    }

    /// <summary>Paper buckles: each fold snaps over with a click, most of them tiny.</summary>
    private static Track Fold(float length, float folds, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track(length + 0.05f);
        for (int i = 0; i < 4f * folds * length; i++)
        {
            float share = noise.Next(), tone = noise.Between(900f, 5600f);
            float size = MathF.Min(1f, 0.05f * MathF.Pow(MathF.Max(noise.Next(), 0.004f), -0.6f)) * Waves.Hump(share, 1f, 0.5f);
            track.Mix(Ringer.Spread(3, tone, 2.6f * tone, 0.009f, 0.004f, -0.1f, seed + i)
                .Strike(0.08f, 0.02f, seed + i), share * length, size);
        }

        return track.Full().Mix(Waves.Hiss(length, seed).BandPass(2600f, 0.7f).Shape(t => Waves.Hump(t, length, 2f))
            .Full(), 0f, 0.07f);
    }
}
