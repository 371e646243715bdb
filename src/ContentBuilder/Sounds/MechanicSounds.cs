/*
 * Builds the handling sounds of weapons and the blows of spent cases, laying short metal noises on
 * a Track by time. AddAll gives the base class a name, a loudness and, for the track, a function;
 * Part and Case add the folder and the wooden echo that their sounds share. In a Mix the second
 * argument is the start in seconds and the third the gain. Seeds are constants or follow the
 * variant number, so the noise repeats from build to build.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>The steel of weapons, and the cases that they throw out.</summary>
internal sealed class MechanicSounds : SoundFamily
{
    protected override void AddAll()
    {
        // Scrapes lead into the clack that stops them: the first starts at 0.13 s, lasts 0.15 s
        // and is met at 0.27 s. Its gain of 0.17 against 0.85 is 14 dB down, within the limit that
        // Scrape asks for.
        Part("BoltRifle", -27f, () => new Track(1f).Mix(Metalwork.Tick(11, 0.7f), 0f, 0.7f)
            .Mix(Metalwork.Clack(12, 1.1f), 0.035f, 0.4f)
            .Mix(Metalwork.Scrape(0.15f, 1300f, 13), 0.13f, 0.17f).Mix(Metalwork.Clack(14, 0.82f), 0.27f, 0.85f)
            .Mix(Metalwork.Scrape(0.17f, 1700f, 15), 0.43f, 0.18f).Mix(Metalwork.Tick(16, 0.9f), 0.5f, 0.35f)
            .Mix(Metalwork.Clack(17, 0.92f), 0.6f, 0.8f).Mix(Metalwork.Clack(18, 0.7f), 0.7f));
        Part("SlidePistol", -28f, () => PullBack(1f, 21));
        Part("ChargeRifle", -27f, () => PullBack(0.72f, 22));
        Part("PumpShotgun", -26f, () => new Track(0.6f).Mix(Metalwork.Scrape(0.11f, 950f, 25), 0f, 0.23f)
            .Mix(Metalwork.Clack(26, 0.6f), 0.115f, 0.9f)
            .Mix(Metalwork.Scrape(0.1f, 1150f, 27), 0.21f, 0.23f).Mix(Metalwork.Clack(28, 0.53f), 0.315f)
            .Mix(Metalwork.Tick(29, 0.7f), 0.33f, 0.5f));
        Part("BreakOpen", -28f, () => new Track(0.6f).Mix(Metalwork.Tick(31)).Mix(Metalwork.Scrape(0.16f, 900f, 32), 0.03f, 0.15f)
            .Mix(Metalwork.Clack(33, 0.62f), 0.2f, 0.7f));
        Part("BreakClose", -26f, () => new Track(0.5f).Mix(Metalwork.Scrape(0.1f, 800f, 34), 0f, 0.1f)
            .Mix(Metalwork.Clack(35, 0.58f), 0.11f)
            .Mix(Metalwork.Tick(36, 0.8f), 0.128f, 0.7f));
        Part("MagazineOut", -29f, () => new Track(0.5f).Mix(Metalwork.Tick(41, 0.9f))
            .Mix(Metalwork.Scrape(0.11f, 1900f, 42), 0.02f, 0.21f)
            .Mix(Blows.Scatter(43, 0.1f, 5, 1f, 1f, (noise, i) => Metalwork.Tick(43 + i, noise.Between(0.6f, 0.9f))), 0.11f,
                0.3f));
        Part("MagazineIn", -27f, () => new Track(0.5f).Mix(Metalwork.Scrape(0.09f, 1500f, 44), 0f, 0.21f)
            .Mix(Metalwork.Clack(45, 0.8f), 0.095f)
            .Mix(Metalwork.Tick(46, 1.1f), 0.112f, 0.6f));
        Part("DrumOpen", -30f, () => new Track(0.6f).Mix(Metalwork.Tick(51, 1.1f)).Mix(Metalwork.Clack(52, 1.2f), 0.07f, 0.5f)
            .Mix(Metalwork.Ticks(53, 7, 0.045f, 1.3f), 0.12f, 0.25f));
        // Ticks widens its gaps, so these four fall at 0, 0.04, 0.084 and 0.131 s. The clack at
        // 0.16 s must stay behind the last one to sound like the drum locking.
        Part("DrumClose", -28f, () => new Track(0.35f).Mix(Metalwork.Ticks(54, 4, 0.04f, 1.35f), 0f, 0.25f)
            .Mix(Metalwork.Clack(55, 1.05f), 0.16f));
        Part("RoundIn", -32f, () => new Track(0.25f).Mix(Metalwork.Scrape(0.05f, 2800f, 56), 0f, 0.15f)
            .Mix(Metalwork.Tick(57, 0.85f), 0.05f, 0.8f));
        // A higher i gives a higher first tick and a later second: for i = 1 the size is 0.78 and
        // the gap 11 ms.
        Variants(2, i => Part($"DryClick{i}", -32f, () => new Track(0.2f).Mix(Metalwork.Tick(60 + i, 0.5f + (0.28f * i)))
            .Mix(Metalwork.Tick(63 + i, 1.25f), 0.003f + (0.008f * i), 0.5f)));
        Part("Draw", -34f, () => Waves.Cloth(0.28f, 66).Full().Longer(0.35f).Mix(Metalwork.Tick(67, 0.7f), 0.2f, 0.3f));
        Part("PutAway", -35f, () => Waves.Cloth(0.34f, 68).Full().Longer(0.45f).Mix(Blows.Thud(120f, 0.05f, 69), 0.24f, 0.4f));
        AddLoop("Mechanics/BarrelsTurn", -27f, TurnBarrels);

        // A case is heard at each bounce, so each of these is a single blow.
        Variants(3, i =>
        {
            // The first two tones lie 70 Hz apart before tuning, so they beat against each other
            // quickly instead of ringing as one pure note.
            var brass = new Ringer(new(3950f, 0.16f, 1f), new(4020f, 0.15f, 0.7f), new(6480f, 0.12f, 0.75f),
                new(9230f, 0.09f, 0.5f), new(11850f, 0.07f, 0.35f));
            Ringer hull = Ringer.Spread(7, 780f, 5200f, 0.035f, 0.016f, -0.3f, 8);
            Case($"BrassWood{i}", -31f, brass, 0.75f, 0.8f, () => FallOnWood(i));
            Case($"BrassEarth{i}", -36f, brass, 0.3f, 0.25f, () => Blows.Thud(210f, 0.035f, i)
                .Mix(Blows.Crumbs(i, 0.08f, 9, 2300f, 0.1f), 0.003f, 0.4f));
            Case($"BrassStone{i}", -30f, brass, 1.25f, 0.8f, () => Blows.Snap(i, 9000f, 0.005f).Gain(0.4f));
            Case($"ShellWood{i}", -32f, hull, 1f, 0.8f, () => FallOnWood(i + 5));
            Case($"ShellEarth{i}", -37f, hull, 0.6f, 0.3f, () => Blows.Thud(170f, 0.035f, i)
                .Mix(Blows.Crumbs(i, 0.08f, 9, 1900f, 0.1f), 0.003f, 0.4f));

            // Uses i from the enclosing lambda: i = 1 tunes the material by 0.84, and each step up
            // multiplies that by 1.19. The ground is mixed at 0.7 throughout, so share decides
            // which is heard: brass at 0.25 on earth is mostly thud, at 0.8 on stone mostly ring.
            void Case(string name, float loudness, Ringer material, float fall, float share, Func<Track> ground) => AddIn(
                Echoes.Wood, 0.25f, $"Casings/{name}", loudness,
                () => new Track(0.3f).Mix(material.Tuned(0.84f * MathF.Pow(1.19f, i - 1f), fall)
                    .Strike(0.09f, 0.25f, 70 + i), 0f, share).Mix(ground(), 0f, 0.7f),
                0.2f);
        });

        void Part(string name, float loudness, Func<Track> recipe) =>
            AddIn(Echoes.Wood, 0.25f, $"Mechanics/{name}", loudness, recipe, 0.25f);
    }

    /// <summary>
    /// The remainder keeps the lowest tone between 270 and 456 Hz for seeds from 0 up; seed 7
    /// starts at 270 Hz again.
    /// </summary>
    private static Track FallOnWood(int seed) => Ringer.Spread(6, 270f + (31f * (seed % 7)), 2100f, 0.07f, 0.022f, -0.5f, seed)
        .Strike(0.5f, 0.12f, seed);

    /// <summary>
    /// Back and forward: each scrape runs up to its clack, the second ending at 0.235 s as the last
    /// clack falls at 0.232 s. Size scales the pitches, so 0.72 brings the first scrape from 2100
    /// down to 1512 Hz.
    /// </summary>
    private static Track PullBack(float size, int seed) => new Track(0.55f)
        .Mix(Metalwork.Scrape(0.08f, 2100f * size, seed), 0f, 0.19f).Mix(Metalwork.Clack(seed + 50, size), 0.085f, 0.6f)
        .Mix(Metalwork.Scrape(0.035f, 2600f * size, seed + 51), 0.2f, 0.17f).Mix(Metalwork.Clack(seed + 52, 0.9f * size), 0.232f);

    /// <summary>
    /// A second of six barrels at 20 turns, the teeth of their gear and the motor. Its pitch follows the barrels.
    /// </summary>
    private static Track TurnBarrels()
    {
        Track gears = Waves.Hiss(1.4f, 5).BandPass(1900f, 1.2f).Loop(0.4f).Full()
            .Shape(t => 0.6f + (0.4f * MathF.Sin(t * 120f * MathF.Tau)));
        // Each frequency is a multiple of the 20 turns: 120 Hz for six barrels, 340 Hz for 17
        // teeth, with 680 and 1020 Hz above. All fit a whole number of cycles into the second, so
        // the loop closes without a click; another length must hold whole turns too. The inner
        // sine sways the 340 Hz tone by 12 Hz either way, once a turn.
        return gears.Gain(0.35f).Add(t => (0.5f * MathF.Sin(t * 120f * MathF.Tau)) + (0.2f * MathF.Sin(t * 1020f * MathF.Tau))
            + (0.35f * MathF.Sin((t * 340f * MathF.Tau) + (0.6f * MathF.Sin(t * 20f * MathF.Tau))))
            + (0.12f * MathF.Sin(t * 680f * MathF.Tau)));
    }
}
