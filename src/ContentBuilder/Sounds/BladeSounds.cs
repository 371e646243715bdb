/*
 * Makes its sounds from filtered noise, sine tones and struck boards, and registers each under a
 * path with a loudness. AddAll is the way in: its local Sound passes each recipe to the inherited
 * AddIn along with Echoes.Wood. The recipes are lambdas, so a Track is built only when one is
 * called. Swing, Loose and StickInWood do the longer work and take their seeds, sizes and force
 * from AddAll.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Blades and bats, bows and their arrows: how they go through the air and what they strike.</summary>
internal sealed class BladeSounds : SoundFamily
{
    /// <summary>Each weapon has two blows.</summary>
    private const int Swings = 2;

    protected override void AddAll()
    {
        Variants(3, i =>
        {
            // Seed and size are drawn once per index, so one index's swings and hits belong
            // together. A size of 0.88 to 1.14 puts the knife's 1500 Hz between 1320 and 1710 Hz.
            int seed = i * 127;
            float size = new Noise(seed).Between(0.88f, 1.14f);
            if (i <= Swings)
            {
                Sound($"Blades/Knife{i}", -34f, () => Swing(0.21f, 1500f * size, 2.2f, seed));
                Sound($"Blades/Hatchet{i}", -32f, () => Swing(0.32f, 620f * size, 1.5f, seed));
                Sound($"Blades/Bat{i}", -31f, () => Swing(0.36f, 330f * size, 1.2f, seed));
            }

            // The thud alone lasts 0.07 × 2.5 = 0.175 s, so Longer makes room for the wet part
            // that starts at 0.02 s. The hiss sinks from 2600 to 1000 Hz over its 0.1 s.
            Sound($"Blades/IntoFlesh{i}", -27f, () => Blows.Thud(105f * size, 0.07f, seed).Longer(0.4f).Mix(Waves.Hiss(0.1f, seed)
                .Filter(FilterKind.Band, t => 2600f - (16000f * t), 1.1f).Decay(0.004f, 0.09f).Full(), 0f, 0.4f)
                .Mix(Blows.Wet(seed + 3, 0.2f, 14), 0.02f, 0.35f).LowPass(4500f));
            Sound($"Blades/IntoWood{i}", -27f, () => Ringer.Board(seed + 5, 0.72f * size).Strike(0.5f, 0.35f, seed)
                .Mix(Blows.Thud(110f, 0.05f, seed), 0f, 0.6f).Mix(Blows.Splinters(seed, 0.1f, 8, 1800f, 4200f), 0.004f, 0.3f));
            Sound($"Bows/IntoWood{i}", -27f, () => StickInWood(seed, size));
        });
        Sound("Blades/Draw", -32f, () => new Track(0.75f).Mix(Metalwork.Scrape(0.24f, 3600f, 5), 0f, 0.5f)
            .Mix(Ringer.Spread(6, 2900f, 9600f, 0.55f, 0.25f, -0.2f, 6).Strike(0.1f, 0.5f, 7), 0.2f, 0.32f));
        Sound("Bows/Draw", -36f, () => new Track(0.75f).Mix(Waves.Cloth(0.5f, 53).Full(), 0f, 0.3f)
            .Mix(Ringer.Board(51, 1.7f).Creak(0.62f, t => 26f + (55f * t), 0.35f, 52).Shape(t => 0.2f + t), 0.03f, 0.6f));
        Sound("Bows/Loose", -28f, () => Loose(1f, 41));
        // The trigger's tick leads, the string follows after 4 ms and the clack after 11 ms. Force
        // 1.35 lifts the string's lowest tone from 96 to about 130 Hz.
        Sound("Bows/LooseCrossbow", -26f, () => new Track(0.5f).Mix(Metalwork.Tick(42, 0.6f), 0f, 0.5f)
            .Mix(Loose(1.35f, 43), 0.004f)
            .Mix(Metalwork.Clack(44, 0.6f), 0.011f, 0.35f));

        void Sound(string path, float loudness, Func<Track> recipe) => AddIn(Echoes.Wood, 0.3f, path, loudness, recipe);
    }

    /// <summary>Air that an edge sheds: its tone follows the speed, its strength the speed's cube.</summary>
    private static Track Swing(float length, float fastest, float narrow, int seed)
    {
        // The power makes the swing gather speed late: halfway through its time it is only 0.39 of
        // the way along the hump.
        float Speed(float t) => Waves.Hump(MathF.Pow(t / length, 1.35f), 1f, 1.1f);
        return Waves.Hiss(length, seed).Filter(FilterKind.Band, t => fastest * (0.25f + (0.75f * Speed(t))), narrow)
            .Mix(Waves.Hiss(length, seed + 2)
                .Filter(FilterKind.Band, t => 3.1f * fastest * (0.3f + (0.7f * Speed(t))), 0.9f), 0f, 0.25f)
            .Shape(t => MathF.Pow(Speed(t), 3f));
    }

    /// <summary>The string strikes the limbs and hums for a moment, and the arrow leaves with a breath.</summary>
    private static Track Loose(float force, int seed)
    {
        var hum = new Track(0.35f);
        for (int i = 1; i <= 7; i++)
        {
            // A stiff string's overtones lie wider than whole multiples: the seventh is at 738 Hz
            // instead of 672. The higher ones are also weaker and die sooner.
            float tone = 96f * force * i * (1f + (0.002f * i * i)), gain = MathF.Pow(i, -0.8f), fall = 14f + (7f * i);
            hum.Add(t => MathF.Sin(t * tone * (1f + (0.06f * MathF.Exp(-40f * t))) * MathF.Tau) * MathF.Exp(-fall * t) * gain);
        }

        return new Track(0.45f).Mix(hum.Full(), 0f, 0.75f).Mix(Ringer.Board(seed, 1.25f).Strike(0.6f, 0.15f, seed), 0f, 0.55f)
            .Mix(Waves.Hiss(0.16f, seed).Filter(FilterKind.Band, t => 3300f - (9000f * t), 0.9f).Decay(0.004f, 0.13f)
                .Full(), 0.002f, 0.5f);
    }

    /// <summary>The head stops and the shaft goes on quivering.</summary>
    private static Track StickInWood(int seed, float size)
    {
        // In radians a second. The shaft's two tones, 271 and 524 Hz at size 1, swell and sink 46
        // times a second between 0.1 and 1 of their strength.
        float quiver = 46f * size * MathF.Tau;
        Track shaft = new Track(0.55f).Add(t => (MathF.Sin(5.9f * quiver * t) + (0.5f * MathF.Sin(11.4f * quiver * t)))
            * (0.55f + (0.45f * MathF.Sin(quiver * t))) * MathF.Exp(-10f * t)).Full();
        return new Track(0.6f).Mix(Blows.Snap(seed, 3500f, 0.01f), 0f, 0.6f)
            .Mix(Ringer.Board(seed, 0.85f * size).Strike(0.4f, 0.25f, seed))
            .Mix(Blows.Thud(130f, 0.05f, seed), 0f, 0.6f).Mix(shaft, 0.003f, 0.3f);
    }
}
