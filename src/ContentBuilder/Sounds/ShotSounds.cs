using System;

namespace Emberwold.ContentBuilder;

/// <summary>Shots by calibre: near, from 300 m, in a room, and with a silencer.</summary>
internal sealed class ShotSounds : SoundFamily
{
    private static readonly Calibre[] s_calibres =
    [
        new("9x18", 0.45f, 8500f, 0.19f, 108f, 0.17f, 0.65f, 0.031f, -18f) { Shots = 1 },
        new("9x19", 0.42f, 10000f, 0.2f, 98f, 0.19f, 0.72f, 0.029f, -17f) { IsFast = true },
        new("45", 0.65f, 7000f, 0.19f, 78f, 0.25f, 1f, 0.036f, -16.5f) { Shots = 1 },
        new("357", 0.5f, 13000f, 0.22f, 82f, 0.25f, 0.95f, 0f, -15.5f) { TakesSilencer = false, Shots = 1 },
        new("545", 0.42f, 10500f, 0.22f, 92f, 0.22f, 0.75f, 0.034f, -16f) { IsFast = true },
        new("556", 0.4f, 11000f, 0.23f, 88f, 0.23f, 0.78f, 0.032f, -15.5f) { IsFast = true, Shots = 2 },
        new("762", 0.62f, 14000f, 0.3f, 64f, 0.36f, 1.1f, 0f, -14.5f) { IsFast = true },
        new("12", 0.95f, 8500f, 0.3f, 52f, 0.42f, 1.35f, 0f, -14f) { TakesSilencer = false },
    ];

    protected override void AddAll()
    {
        int seed = 0;
        foreach (Calibre calibre in s_calibres)
        {
            int first = seed += 100;
            string folder = $"Shots/{calibre.Name}/";
            Variants(calibre.Shots, i => AddIn(Echoes.Valley, 0.42f, $"{folder}Near{i}", calibre.Loudness, () =>
                Fire(calibre, first + (i * 20)), 1.9f));
            if (calibre.IsFiredByOthers)
            {
                Add($"{folder}Far", calibre.Loudness - 10f, () => Echoes.Distance
                    .Around(Fire(calibre with { Action = 0f }, first + 1).LowPass(1500f).LowPass(2200f).Full().Gain(0.35f), 1f)
                    .LowPass(1800f).Until(4f), 1.2f);
            }

            Add($"{folder}Indoors", calibre.Loudness + 1.5f, () => Echoes.Room.Around(Fire(calibre, first + 2), 0.75f).Full()
                .Drive(1.6f).Until(1.1f), 0.3f);
            if (calibre.TakesSilencer)
            {
                AddIn(Echoes.Wood, 0.35f, $"{folder}Silenced", calibre.Loudness - 8f, () =>
                    FireSilenced(calibre, first + 3), 0.4f);
            }
        }

        AddIn(Echoes.Valley, 0.4f, "Shots/Rocket/Launch", -14f, () => Flames.Catch(1.1f, 1).Mix(Fire(s_calibres[^1], 2), 0f, 0.6f)
            .Mix(Jet(1.1f, 3).Shape(t => MathF.Min(1f, 12f * t) * MathF.Exp(-3.6f * t)), 0f, 0.6f), 1.5f);
        AddLoop("Shots/Rocket/Flight", -20f, () => Jet(2f, 4));
    }

    private static Track Fire(Calibre calibre, int seed)
    {
        float punch = calibre.Punch, low = calibre.Low * new Noise(seed).Between(0.94f, 1.06f);
        Track crack = Waves.Hiss(2f * punch, seed)
            .Filter(FilterKind.Low, t => 600f + (calibre.Bright * MathF.Exp(-5.5f * t / punch)), 0.75f)
            .Shape(t => (0.62f * MathF.Exp(-20f * t / punch)) + (0.38f * MathF.Exp(-4.6f * t / punch))).Full();

        // One and a half waves and then noise: a longer tone would be a drum, not a shot.
        Track boom = new Track(calibre.Boom).Add(t => MathF.Sin(t * low * MathF.Tau) * MathF.Exp(-1.5f * t * low))
            .Mix(Waves.Hiss(calibre.Boom, seed + 5).LowPass(3.6f * low).LowPass(5f * low).HighPass(0.6f * low)
                .Decay(0.002f, calibre.Boom).Full(), 0f, 0.6f);

        // The blast wave stands above all that is driven, or the shot would be a hiss with a lid on.
        Track shot = new Track(MathF.Max(calibre.Boom, 2f * punch)).Mix(Burst(calibre.Blast, seed), 0f, 0.6f)
            .Mix(crack, 0f, 1.15f)
            .Mix(boom, 0.0004f, 0.8f * calibre.Weight).HighPass(0.9f * calibre.Low).Drive(2.4f)
            .Mix(Burst(calibre.Blast, seed), 0f, 1.1f);
        return calibre.Action > 0f ? shot.Mix(Metalwork.Clack(seed + 9, calibre.SizeOfSteel), calibre.Action, 0.16f) : shot;
    }

    /// <summary>What is left is gas that hisses, and the steel that one never heard before. A fast bullet still cracks.</summary>
    private static Track FireSilenced(Calibre calibre, int seed)
    {
        Track gas = Waves.Hiss(0.22f, seed)
            .Filter(FilterKind.Low, t => 900f + (0.42f * calibre.Bright * MathF.Exp(-45f * t)), 0.8f)
            .HighPass(240f).Decay(0.0012f, 0.75f * calibre.Punch).Full();
        Track shot = new Track(0.5f).Mix(gas, 0f, 0.8f).Mix(Blows.Thud(1.7f * calibre.Low, 0.04f, seed), 0.001f, 0.5f)
            .Mix(Metalwork.Clack(seed + 3, calibre.SizeOfSteel), MathF.Max(calibre.Action, 0.03f), 0.42f);
        return calibre.IsFast ? shot.Mix(Burst(0.25f, seed).HighPass(900f).Full(), 0.004f, 0.42f) : shot;
    }

    /// <summary>
    /// The blast wave, up at once and down through zero, with its copies from the ground, the stock and the shoulder.
    /// </summary>
    private static Track Burst(float milliseconds, int seed)
    {
        var noise = new Noise(seed + 77);
        float length = milliseconds / 1000f;
        Track wave = new Track(7f * length).Add(t => (1f - (t / length)) * MathF.Exp(-1.1f * t / length));
        Track track = new Track(0.03f).Mix(wave);
        for (int i = 1; i <= 8; i++)
        {
            track.Mix(wave, 0.0006f + (0.0004f * i * i * noise.Between(0.75f, 1.25f)), MathF.Pow(0.72f, i) * noise.Signed());
        }

        return track.Full();
    }

    /// <summary>Torn air, driven so far that it crackles. A loop.</summary>
    private static Track Jet(float length, int seed)
    {
        return Waves.Hiss(length + 0.4f, seed).BandPass(420f, 0.5f)
            .Mix(Waves.Hiss(length + 0.4f, seed + 1).BandPass(2600f, 0.7f), 0f, 0.35f)
            .Loop(0.4f).Full().Drive(2.9f).Full();
    }

    /// <param name="Name">The folder.</param>
    /// <param name="Blast">Milliseconds of overpressure: the bigger the charge, the longer and duller.</param>
    /// <param name="Bright">Hertz where the crack begins.</param>
    /// <param name="Punch">Seconds until the crack has fallen by 60 dB.</param>
    /// <param name="Low">Hertz of the low wave.</param>
    /// <param name="Boom">Its seconds.</param>
    /// <param name="Weight">Its share.</param>
    /// <param name="Action">Seconds until the action strikes; 0 where none does.</param>
    /// <param name="Loudness">Of the near shot.</param>
    private sealed record Calibre(
        string Name, float Blast, float Bright, float Punch, float Low, float Boom, float Weight, float Action, float Loudness)
    {
        public bool IsFast { get; init; }

        public bool TakesSilencer { get; init; } = true;

        /// <summary>How many shots there are that differ. Whoever shoots at the player needs three.</summary>
        public int Shots { get; init; } = 3;

        public bool IsFiredByOthers => Shots == 3;

        public float SizeOfSteel => Low > 90f ? 1.12f : 0.85f;
    }
}
