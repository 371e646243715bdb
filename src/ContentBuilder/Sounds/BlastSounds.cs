/*
 * Builds explosions, fire and the flame thrower, and registers them as single sounds or loops.
 * AddAll names them all; BurstGrenade and BurstBarrel layer noise whose low-pass closes quickly
 * over a deep sine push, and the burning comes from Flames. Both bursts send their main layers
 * through Drive together and add what comes down afterwards, so debris and lid don't pass through
 * it.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Grenades and barrels, whatever burns, and what throws fire.</summary>
internal sealed class BlastSounds : SoundFamily
{
    protected override void AddAll()
    {
        Variants(2, i => AddIn(Echoes.Valley, 0.5f, $"Blasts/Grenade{i}", -12f, () => BurstGrenade(i * 17), 1.6f));
        Variants(2, i => AddIn(Echoes.Valley, 0.42f, $"Blasts/Barrel{i}", -12f, () => BurstBarrel(i * 19), 1.4f));
        // Add and not AddIn, as Around has already put the echoes in. They stretch the 2.4 s blast
        // by 4.2 s to about 6.6 s, of which Until keeps 5.
        Add("Blasts/Far", -23f, () => Echoes.Distance.Around(BurstGrenade(5).LowPass(750f).LowPass(1000f).Full().Gain(0.4f), 1f)
            .LowPass(900f).Until(5f), 1.8f);
        Add("Blasts/Bounce", -29f, () => Metalwork.Clack(74, 0.62f).Longer(0.3f).Mix(Blows.Thud(150f, 0.05f, 75), 0f, 0.7f));
        AddLoop("Fire/Burning", -26f, () => Flames.Burn(12f, 9f, 1f, 81));
        AddLoop("Fire/Small", -32f, () => Flames.Burn(10f, 7f, 0.45f, 82).HighPass(140f, loops: true));
        Add("Fire/Catch", -25f, () => Flames.Catch(0.9f, 83), 0.3f);
        // The flames start at 0.05 s and last 0.7 s, which just fills the track.
        Add("FlameThrower/Begin", -21f, () => new Track(0.75f).Mix(Metalwork.Tick(84, 0.8f), 0f, 0.25f)
            .Mix(Flames.Catch(0.7f, 85), 0.05f), 0.25f);
        AddLoop("FlameThrower/Stream", -21f, () => Flames.Stream(4f, 86));
        // The squared time makes the flutter quicken, from nothing to about 8 Hz after 0.1 s and
        // 83 Hz after one second, while the stream dies away.
        Add("FlameThrower/End", -25f, () => Flames.Stream(1f, 87)
            .Shape(t => MathF.Exp(-7f * t) * (0.7f + (0.3f * MathF.Sin(260f * t * t))))
            .Mix(Flames.Burn(1f, 30f, 0.3f, 88).Shape(t => MathF.Exp(-3f * t)), 0.1f, 0.4f), 0.3f);
    }

    private static Track BurstGrenade(int seed)
    {
        Track crack = Waves.Hiss(0.5f, seed).Filter(FilterKind.Low, t => 260f + (13000f * MathF.Exp(-16f * t)), 0.75f)
            .Shape(t => (0.75f * MathF.Exp(-38f * t)) + (0.25f * MathF.Exp(-9f * t))).Full();
        // The tone starts at 92 Hz, dips to about 40 Hz after 0.08 s and settles at 46, because
        // the glide sits inside the phase and not in the frequency.
        Track blow = new Track(0.6f).Add(t => MathF.Sin(t * 46f * (1f + MathF.Exp(-25f * t)) * MathF.Tau) * MathF.Exp(-9f * t));
        Track fireball = Waves.Hiss(1.6f, seed + 2).Filter(FilterKind.Low, t => 130f + (1500f * MathF.Exp(-5f * t)), 0.7f)
            .Decay(0.012f, 1.5f).Full();
        return new Track(2.4f).Mix(crack, 0f, 1.5f).Mix(blow, 0f, 0.9f).Mix(fireball, 0.004f, 0.8f).HighPass(34f).Drive(2.6f)
            .Mix(Blows.Crumbs(seed, 1.9f, 110, 1700f, 0.6f)
                .Shape(t => MathF.Min(1f, 4f * t) * MathF.Exp(-1.1f * t)), 0.28f, 0.13f);
    }

    /// <summary>Fuel doesn't crack, it swallows air: two pushes and a roar, and a second later the lid comes down.</summary>
    private static Track BurstBarrel(int seed)
    {
        Ringer steel = Ringer.Spread(24, 118f, 4600f, 0.95f, 0.18f, -0.3f, seed);
        Track first = Waves.Hiss(0.3f, seed).Filter(FilterKind.Low, t => 300f + (4500f * MathF.Exp(-26f * t)), 0.75f)
            .Decay(0.001f, 0.28f).Full();
        // The bell-shaped term is the second push: it opens the filter to about 1110 Hz at 0.16 s,
        // after 930 or less at the start.
        Track roar = Waves.Hiss(2.6f, seed + 1).Filter(
            FilterKind.Low, t => 130f + (750f * MathF.Exp(-MathF.Pow((t - 0.16f) / 0.24f, 2f))) + (300f * MathF.Exp(-1.6f * t)),
                0.8f)
            .Shape(t => MathF.Min(1f, 20f * t) * ((0.8f * MathF.Exp(-3.2f * t)) + (0.2f * MathF.Exp(-1.3f * t)))).Full();
        Track push = new Track(0.8f)
            .Add(t => MathF.Sin(t * 36f * (1f + (0.9f * MathF.Exp(-9f * t))) * MathF.Tau) * MathF.Min(1f, 50f * t)
                * MathF.Exp(-6f * t));
        // The same steel, tuned up to about double, is the lid: it lands at 1.35 s and bounces at
        // 1.62 s.
        return new Track(3.2f).Mix(steel.Strike(0.4f, 0.7f, seed), 0f, 0.5f).Mix(first, 0f, 0.9f).Mix(roar, 0.02f, 1.3f)
            .Mix(push, 0.015f)
            .HighPass(32f).Drive(2f)
            .Mix(steel.Tuned(1.9f, 0.7f).Strike(0.2f, 0.6f, seed + 4), 1.35f, 0.12f)
            .Mix(steel.Tuned(2.02f, 0.6f).Strike(0.2f, 0.5f, seed + 5), 1.62f, 0.06f)
            .Mix(Flames.Burn(2.6f, 20f, 1f, seed).Full().Shape(t => MathF.Min(1f, t) * MathF.Exp(-0.9f * t)), 0.5f, 0.16f);
    }
}
