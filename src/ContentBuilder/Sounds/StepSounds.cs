using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Footsteps. A heel comes down, the sole rolls over, the ball of the foot follows 0.1 s later, and the ground answers to each. A
/// runner's next step comes after 0.33 s and cuts off what is left of the last.
/// </summary>
internal sealed class StepSounds : SoundFamily
{
    private const int Count = 5;
    private const float Loudness = -25f;
    private const float Length = 0.32f;

    protected override void AddAll()
    {
        Steps("Grass", seed => Tread(seed, 0.5f, 260f, 1.1f)
            .Mix(Press(seed, 60, (noise, i) => Waves.Hiss(0.03f, seed + i).BandPass(noise.Between(1300f, 5200f), 0.7f)
                .Shape(t => Waves.Hump(t, 0.03f, 1.2f))), 0f, 0.8f)
            .Mix(Press(seed + 3, 9, (noise, i) => Blows.Snap(seed + i, 5200f, 0.004f)), 0f, 0.22f));
        Steps("Dirt", seed => Tread(seed, 0.8f, 330f, 1f)
            .Mix(Press(seed, 80, (noise, i) => Grain(noise, seed + i, 420f, 2600f, 0.012f)), 0f, 0.62f));
        Steps("Gravel", seed => Tread(seed, 0.4f, 420f, 0.8f)
            .Mix(Press(seed, 150, (noise, i) => Stone(noise, seed + i)), 0f, 0.9f)
            .Mix(Press(seed + 5, 50, (noise, i) => Grain(noise, seed + i, 350f, 1500f, 0.014f)), 0f, 0.6f));
        Steps("Stone", seed => Tread(seed, 0.5f, 520f, 0.7f)
            .Mix(Blows.Snap(seed, 3200f, 0.014f), 0f, 0.5f).Mix(Blows.Snap(seed + 1, 2200f, 0.018f), Toe(seed), 0.16f)
            .Mix(Press(seed, 26, (noise, i) => Grain(noise, seed + i, 1600f, 6000f, 0.006f)), 0f, 0.3f));
        Steps("Wood", seed =>
        {
            // Each time another board, and another place on it. Who stands on it damps it.
            Ringer board = Ringer.Board(seed, new Noise(seed + 2).Between(0.75f, 1.3f)).Tuned(1f, 0.45f);
            Ringer face = Ringer.Spread(14, 850f, 7800f, 0.035f, 0.012f, -0.1f, seed + 4, 1.4f);
            return new Track(Length).Mix(board.Strike(0.9f, 0.16f, seed), 0f, 0.55f)
                .Mix(board.Tuned(1.12f).Strike(1.4f, 0.12f, seed + 1), Toe(seed), 0.24f)
                .Mix(face.Strike(0.16f, 0.04f, seed), 0f, 0.6f).Mix(face.Tuned(1.09f).Strike(0.24f, 0.04f, seed + 1), Toe(seed), 0.3f)
                .Mix(Blows.Snap(seed, 4200f, 0.018f), 0f, 0.4f).Mix(Tread(seed, 0.5f, 420f, 0.8f), 0f, 0.35f)
                .Mix(Scuff(seed, 2100f), 0.012f, 0.05f)
                .Mix(Press(seed, 45, (noise, i) => Grain(noise, seed + i, 1500f, 5500f, 0.006f)), 0f, 0.14f);
        });
        Steps("Metal", seed =>
        {
            // A sheet under a sole: it clanks more than it rings, and shivers against what bears it.
            float lowest = new Noise(seed + 2).Between(230f, 330f);
            Ringer plate = Ringer.Spread(30, lowest, 9200f, 0.2f, 0.06f, -0.15f, seed + 4, 1.5f);
            return new Track(Length).Mix(plate.Strike(0.16f, 0.25f, seed), 0f, 0.7f)
                .Mix(plate.Strike(0.35f, 0.2f, seed + 1), Toe(seed), 0.3f)
                .Mix(Blows.Scatter(seed, 0.07f, 5, 1f, 1f, (noise, i) => plate.Tuned(noise.Between(1.2f, 1.5f), 0.4f)
                    .Strike(0.12f, 0.08f, seed + i)), 0.015f, 0.2f)
                .Mix(Blows.Snap(seed, 6500f, 0.012f), 0f, 0.4f).Mix(Tread(seed, 0.5f, 480f, 0.8f), 0f, 0.4f)
                .Mix(Scuff(seed, 2900f), 0.012f, 0.04f)
                .Mix(Press(seed, 40, (noise, i) => Grain(noise, seed + i, 2200f, 8500f, 0.005f)), 0f, 0.2f);
        });
        Add("Steps/RunningOff", -24f, static () => RunOff().HighPass(70f), 0.5f);
    }

    /// <summary>Eleven who have heard the blasting bell. Each has a pace of his own, and is soon far away.</summary>
    private static Track RunOff()
    {
        const float Seconds = 4.5f;
        var track = new Track(Seconds + Length);
        for (int runner = 0; runner < 11; runner++)
        {
            var noise = new Noise(900 + runner);
            float pace = noise.Between(0.29f, 0.37f), near = noise.Between(0.4f, 1f);
            for (float at = noise.Between(0.15f, 1.1f); at < Seconds; at += pace * noise.Between(0.95f, 1.05f))
            {
                int seed = 9000 + (runner * 100) + (int)(at * 10f);
                float left = 1f - (at / Seconds);
                track.Mix(Tread(seed, 0.4f, 420f, 0.8f).Mix(Press(seed, 40, (noise, i) => Stone(noise, seed + i)), 0f, 0.7f), at,
                    near * left * left);
            }
        }

        return track;
    }

    private static float Toe(int seed) => new Noise(seed + 6).Between(0.085f, 0.125f);

    private void Steps(string surface, Func<int, Track> recipe)
    {
        Variants(Count, i =>
        {
            int seed = (surface.Length * 1310) + (surface[0] * 7) + (i * 170);
            Add($"Steps/{surface}{i}", Loudness + new Noise(seed).Between(-1.5f, 1.5f),
                () => recipe(seed).HighPass(70f).Until(Length, 0.06f), 0.03f);
        });
    }

    /// <summary>The weight itself: noise, since a tone would be a drum, whose middle small speakers still give.</summary>
    private static Track Tread(int seed, float low, float middle, float soft)
    {
        return new Track(Length).Mix(Blow(0f, 1f, seed)).Mix(Blow(Toe(seed), 0.35f, seed + 40)).Full();

        Track Blow(float at, float force, int from) => new Track(Length)
            .Mix(Waves.Hiss(0.09f, from).LowPass(170f).LowPass(260f).Decay(0.004f * soft, 0.085f).Full(), at, low * force)
            .Mix(Waves.Hiss(0.06f, from + 1).BandPass(middle, 0.8f).Decay(0.002f * soft, 0.055f).Full(), at, force);
    }

    /// <summary>What gives way under a foot: as much as its weight presses, first below the heel, then the ball.</summary>
    private static Track Press(int seed, int count, Func<Noise, int, Track> piece)
    {
        var noise = new Noise(seed + 17);
        var track = new Track(Length);
        float toe = Toe(seed);
        for (int i = 0; i < count; i++)
        {
            bool isHeel = noise.Next() < 0.45f;
            float at = isHeel ? 1.15f * toe * MathF.Pow(noise.Next(), 1.4f) : toe + (0.14f * MathF.Pow(noise.Next(), 1.5f));

            // Few are loud and most are faint, as with all that breaks.
            float force = MathF.Min(1f, 0.12f / MathF.Pow(noise.Between(0.02f, 1f), 0.75f));
            track.Mix(piece(noise, i), at, force * (isHeel ? 1f : 0.8f));
        }

        return track.Full();
    }

    /// <summary>The sole rubs over something hard while it rolls from heel to toe.</summary>
    private static Track Scuff(int seed, float middle)
    {
        float length = Toe(seed) + new Noise(seed + 8).Between(0.02f, 0.07f);
        return Waves.Hiss(length, seed + 8).Filter(FilterKind.Band, t => middle * (0.8f + (0.6f * t / length)), 0.8f)
            .LowPass(5200f).Shape(t => Waves.Hump(t, length, 1.3f)).Full();
    }

    private static Track Grain(Noise noise, int seed, float lowest, float highest, float fall) =>
        Waves.Hiss(fall * 1.5f, seed).BandPass(lowest * MathF.Pow(highest / lowest, noise.Next()), 0.9f)
            .Decay(0.0004f, fall * noise.Between(0.5f, 1.3f)).Full();

    private static Track Stone(Noise noise, int seed)
    {
        float tone = 1300f * MathF.Pow(4.5f, noise.Next());
        return new Ringer(new(tone, 0.012f, 1f), new(tone * 1.47f, 0.008f, 0.7f), new(tone * 2.3f, 0.005f, 0.4f))
            .Strike(noise.Between(0.1f, 0.3f), 0.012f, seed);
    }
}
