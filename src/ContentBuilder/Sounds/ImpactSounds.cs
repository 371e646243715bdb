/*
 * Makes numbered variants of a bullet's impact for each material, and of the ricochet that flies
 * on. AddAll derives one seed and one size per variant, and the recipes capture both. Most recipes
 * open with a snap or thud and lay the answer of the material over it, and the local Hit registers
 * them under a common echo and level. FlyOff builds the ricochet sample by sample.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Bullets that hit: a crack of some milliseconds, then what the material does with it. And those that fly on.</summary>
internal sealed class ImpactSounds : SoundFamily
{
    protected override void AddAll()
    {
        Variants(3, i =>
        {
            // Shared by all materials of a variant, and declared inside the lambda so that each
            // recipe keeps the value of its own variant.
            int seed = i * 113;
            // Each variant is 1.24 times the one before, give or take 5 %: i = 1 gives about 0.82,
            // i = 2 about 1.02. In most recipes it scales a pitch.
            float size = 0.82f * MathF.Pow(1.24f, i - 1f) * new Noise(seed).Between(0.95f, 1.05f);
            Hit("Wood", () => Blows.Snap(seed, 4200f, 0.012f).Gain(0.8f).Longer(0.5f)
                .Mix(Ringer.Board(seed, size).Strike(0.35f, 0.3f, seed))
                .Mix(Blows.Splinters(seed, 0.22f, 17, 1500f, 5200f), 0.012f, 0.4f));
            Hit("Metal", () => Blows.Snap(seed, 6500f, 0.008f).Gain(0.6f).Longer(1.1f)
                .Mix(Ringer.Spread(26, 310f * size, 9800f, 1.3f, 0.2f, -0.12f, seed).Strike(0.06f, 1f, seed), 0f, 0.9f));
            Hit("Stone", () => Blows.Snap(seed, 7500f, 0.03f).Longer(0.85f)
                .Mix(Ringer.Spread(7, 1400f * size, 6800f, 0.03f, 0.012f, -0.1f, seed).Strike(0.08f, 0.05f, seed), 0f, 0.7f)
                .Mix(Blows.Crumbs(seed, 0.6f, 26, 2100f, 0.8f), 0.05f, 0.42f));
            Hit("Earth", () => Blows.Snap(seed, 1500f, 0.03f).Gain(0.8f).Longer(0.75f)
                .Mix(Blows.Thud(92f * size, 0.09f, seed), 0f, 0.9f)
                .Mix(Blows.Crumbs(seed, 0.55f, 34, 1250f, 0.5f), 0.03f, 0.36f));
            // The band sinks from 950 to 572 Hz over the 0.09 s of hiss. A hiss longer than 0.226
            // s would drive it below zero.
            Hit("Flesh", () => Blows.Thud(118f * size, 0.06f, seed).Longer(0.4f).Mix(Waves.Hiss(0.09f, seed)
                .Filter(FilterKind.Band, t => 950f - (4200f * t), 1.4f).Decay(0.0015f, 0.085f).Full(), 0f, 0.55f)
                .Mix(Blows.Wet(seed, 0.16f, 9), 0.014f, 0.3f).LowPass(3800f));
            Hit("Glass", () => Blows.Snap(seed, 9000f, 0.006f).Gain(0.7f).Longer(1.2f)
                .Mix(Blows.Shards(seed, 0.95f, 34), 0.002f));
            // The band drops from 3700 Hz to about 1560 Hz by the end of the hiss, and the bubbles
            // follow from 0.05 s on.
            Hit("Water", () => Waves.Hiss(0.12f, seed).Filter(FilterKind.Band, t => 1500f + (2200f * MathF.Exp(-30f * t)), 0.7f)
                .Decay(0.002f, 0.11f).Full().Longer(0.8f).Mix(Blows.Thud(150f, 0.05f, seed), 0f, 0.4f)
                .Mix(Liquid.Bubbles(0.5f, 14, 1.2f, 4.5f, seed), 0.05f, 0.8f));

            // Softer than stone, with laths behind it.
            Hit("Plaster", () => Blows.Snap(seed, 3800f, 0.022f).Longer(0.75f)
                .Mix(Ringer.Board(seed + 3, 1.25f * size).Strike(0.6f, 0.2f, seed), 0f, 0.45f)
                .Mix(Blows.Crumbs(seed, 0.5f, 40, 1700f, 0.3f), 0.03f, 0.4f));
            Hit("Cloth", () => Blows.Thud(140f * size, 0.04f, seed).Gain(0.7f).Longer(0.3f)
                .Mix(Blows.Snap(seed, 1800f, 0.025f), 0f, 0.6f)
                .Mix(Blows.Tear(0.07f, seed), 0.004f, 0.35f).LowPass(5200f));
            AddIn(Echoes.Wood, 0.3f, $"Impacts/Ricochet{i}", -27f, () => FlyOff(seed));

            void Hit(string material, Func<Track> recipe) => AddIn(Echoes.Wood, 0.3f, $"Impacts/{material}{i}", -25f, recipe);
        });
    }

    /// <summary>The bullet tumbles: a whistle that falls while it leaves and beats with every turn.</summary>
    private static Track FlyOff(int seed)
    {
        // The draws below come from one sequence, so adding or reordering one changes all that
        // follow.
        var noise = new Noise(seed);
        float length = noise.Between(0.62f, 0.95f), from = noise.Between(2900f, 4100f), to = from * noise.Between(0.34f, 0.46f);
        float turns = noise.Between(52f, 78f), phase = 0f, turn = 0f;
        // Starts at the upper tone and comes within 7 % of the gap to the lower one: 3500 Hz
        // falling towards 1400 ends near 1556.
        float Tone(float t) => float.Lerp(to, from, MathF.Exp(-2.6f * t / length));
        // The lambda carries phase and turn from sample to sample, so it must run once for each,
        // in order. The closing Shape rises in 12 ms and reaches zero at the full length; beyond
        // that its power would be NaN.
        Track whistle = new Track(length).Add(t =>
        {
            // The tumbling slows to 45 % of its first rate, say from 60 to 27 turns a second.
            turn += turns * (1f - (0.55f * t / length)) / Track.Rate;
            float side = MathF.Sin(turn * MathF.Tau), beat = 0.5f + (0.5f * side);
            // Summed rather than computed as tone times t, which would bend the pitch wrongly
            // while the tone changes. Each turn sways it by 3.5 % either way.
            phase += Tone(t) * (1f + (0.035f * side)) / Track.Rate;
            return (MathF.Sin(phase * MathF.Tau) + (0.35f * MathF.Sin(phase * 2f * MathF.Tau))) * (0.25f + (0.75f * beat * beat));
        }).Mix(Waves.Hiss(length, seed).Filter(FilterKind.Band, t => 1.1f * Tone(t), 7f).Full(), 0f, 0.9f)
            .Shape(t => MathF.Min(1f, t / 0.012f) * MathF.Exp(-4f * t / length) * MathF.Pow(1f - (t / length), 0.8f)).Full();
        // The extra 0.05 s leaves room for the whistle, which starts 6 ms after the snap.
        return new Track(length + 0.05f).Mix(Blows.Snap(seed, 8000f, 0.014f), 0f, 0.8f).Mix(whistle, 0.006f, 0.6f);
    }
}
