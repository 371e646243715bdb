/*
 * Makes bird calls of three kinds, all registered in AddAll: caws from a modelled throat, songs
 * made up from a seed, and songs played from the rows of s_songs. The two forms of Sing serve the
 * last two; the made-up one leaves the sound of each note to Whistle. Whistled notes are sines
 * whose phase is summed from sample to sample, so their functions must run once per sample and in
 * order. Within a recipe one Noise serves all notes, so an added draw changes what follows.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Crow, redbreast, and six that are only heard.</summary>
internal sealed class BirdSounds : SoundFamily
{
    /// <summary>
    /// The songs of those in the trees, each a row of notes: when, how long, from and to which frequency, and how many times a
    /// second the voice beats.
    /// </summary>
    private static readonly (float At, float Length, float From, float To, float Beats)[][] s_songs =
    [
        // A finch runs down the stairs, and throws something up at their foot.
        [
            (0f, 0.1f, 5400f, 4300f, 0f), (0.19f, 0.1f, 5300f, 4200f, 0f), (0.37f, 0.1f, 5200f, 4050f, 0f),
            (0.54f, 0.09f, 5000f, 3900f, 0f),
            (0.7f, 0.09f, 4300f, 3250f, 0f), (0.84f, 0.08f, 4200f, 3150f, 0f), (0.97f, 0.08f, 4000f, 3050f, 0f),
            (1.09f, 0.07f, 3500f, 2700f, 0f),
            (1.2f, 0.07f, 3400f, 2650f, 0f), (1.32f, 0.11f, 2600f, 4300f, 0f), (1.45f, 0.17f, 5100f, 2500f, 0f),
        ],
        // A tit saws: high, low, high, low.
        [
            (0f, 0.1f, 5300f, 5150f, 0f), (0.13f, 0.14f, 3900f, 3780f, 0f), (0.34f, 0.1f, 5320f, 5150f, 0f),
            (0.47f, 0.14f, 3900f, 3760f, 0f),
            (0.68f, 0.1f, 5300f, 5120f, 0f), (0.81f, 0.14f, 3880f, 3760f, 0f), (1.02f, 0.1f, 5280f, 5100f, 0f),
            (1.15f, 0.15f, 3880f, 3720f, 0f),
        ],
        // A warbler says its name, and never in the same order.
        [
            (0f, 0.09f, 5600f, 4300f, 0f), (0.28f, 0.09f, 4900f, 3700f, 0f), (0.55f, 0.09f, 5600f, 4300f, 0f),
            (0.81f, 0.09f, 5500f, 4300f, 0f),
            (1.1f, 0.09f, 4900f, 3700f, 0f), (1.36f, 0.09f, 4800f, 3650f, 0f), (1.65f, 0.09f, 5600f, 4300f, 0f),
            (1.92f, 0.1f, 4900f, 3600f, 0f),
        ],
        // A blackbird has time.
        [
            (0f, 0.26f, 1950f, 2250f, 0f), (0.29f, 0.2f, 2480f, 2120f, 0f), (0.52f, 0.34f, 1850f, 1980f, 0f),
            (0.9f, 0.16f, 2350f, 2900f, 0f),
            (1.08f, 0.3f, 2250f, 1780f, 0f), (1.46f, 0.05f, 5200f, 6300f, 0f), (1.53f, 0.05f, 6100f, 4700f, 0f),
            (1.6f, 0.06f, 5000f, 6000f, 70f),
        ],
        // A bunting begs for a little bit of bread, and draws the cheese out.
        [
            (0f, 0.07f, 4500f, 5200f, 60f), (0.14f, 0.07f, 4520f, 5250f, 60f), (0.28f, 0.07f, 4560f, 5300f, 60f),
            (0.42f, 0.07f, 4600f, 5330f, 60f),
            (0.56f, 0.07f, 4640f, 5380f, 60f), (0.7f, 0.07f, 4680f, 5400f, 60f), (0.84f, 0.07f, 4700f, 5450f, 60f),
            (1.02f, 0.62f, 4350f, 4150f, 95f),
        ],
        // A wren is the smallest and the loudest.
        [
            (0f, 0.06f, 4200f, 6000f, 0f), (0.08f, 0.07f, 6400f, 4600f, 0f), (0.18f, 0.05f, 5200f, 3900f, 0f),
            (0.26f, 0.62f, 5300f, 5000f, 17f),
            (0.93f, 0.08f, 3700f, 5100f, 0f), (1.04f, 0.07f, 6100f, 4500f, 0f), (1.14f, 0.5f, 4300f, 4100f, 22f),
            (1.68f, 0.09f, 5600f, 3900f, 0f),
        ],
    ];

    protected override void AddAll()
    {
        // The number of the variant is also the number of caws, 1 to 3, while the tune comes from
        // a seed of its own.
        Variants(3, i => Bird($"Crow/Caw{i}", -34f, () => Caw(1 + i, new Noise(i * 41).Between(0.93f, 1.06f), i * 211)));
        Variants(8, i => Bird($"Redbreast/Song{i}", -33f, () => Sing(i * 223)));
        // Variants count from 1, the table from 0. The place in the table gives the sound its
        // number, so a song put in between renumbers those behind it.
        Variants(s_songs.Length, i =>
            AddIn(Echoes.Wood, 0.6f, $"Nature/Bird{i}", -31f, () => Sing(s_songs[i - 1], i * 61), 0.6f));
        void Bird(string name, float loudness, Func<Track> recipe) =>
            AddIn(Echoes.Wood, 0.4f, $"Beasts/{name}", loudness, recipe, 0.4f);
    }

    /// <summary>0.3 s each and harsh: every second wave is weak, and most of it lies about 1500 Hz.</summary>
    private static Track Caw(int count, float tune, int seed)
    {
        var noise = new Noise(seed);
        // Caws start at most 0.53 s apart and last at most 0.36 s: three of them end by 1.42 s,
        // within a track of 1.66 s.
        var track = new Track((0.52f * count) + 0.1f);
        for (int i = 0; i < count; i++)
        {
            float length = noise.Between(0.27f, 0.36f), pitch = 345f * tune * noise.Between(0.97f, 1.03f);
            // The fourth power keeps the voice nearly full for long and lets it drop at the end:
            // half-way, 0.94 is left before the last power is taken.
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
        // The time also moves on inside, with each note, so the limit is only tested between
        // figures. One that begins just before 2.25 s runs on into the rest of the 3 s.
        for (float at = 0.02f; at < 2.25f; at += noise.Between(0.01f, 0.12f))
        {
            // Steps on by 1 to 3 out of 4, so the same figure never follows itself as long as Next
            // stays below 1: after 2 comes 3, 0 or 1.
            figure = (figure + 1 + (int)(3f * noise.Next())) % 4;
            bool isRun = figure == 3;
            float centre = isHigh ? noise.Between(4700f, 6900f) : noise.Between(2200f, 3700f);
            // A run has 4 to 9 very short notes, any other figure 1 to 3 longer ones.
            int notes = isRun ? 4 + (int)(6f * noise.Next()) : 1 + (int)(2.4f * noise.Next());
            for (int i = 0; i < notes; i++)
            {
                float length = isRun ? noise.Between(0.014f, 0.028f) : noise.Between(0.07f, 0.24f);
                // In a run the shift grows with the index and leans downwards, so runs mostly
                // fall; other notes only scatter by 5 percent about the centre.
                float tone = centre * (1f + (isRun ? i * noise.Between(-0.035f, 0.02f) : noise.Between(-0.05f, 0.05f)));
                track.Mix(Whistle(length, tone, figure, noise), at, noise.Between(0.35f, 1f) * (isHigh ? 0.7f : 1f));
                at += length + noise.Between(0.002f, isRun ? 0.012f : 0.035f);
            }

            // Four times in five the next figure changes between high and low.
            isHigh = noise.Next() < 0.8f ? !isHigh : isHigh;
        }

        return track;
    }

    /// <summary>No note comes twice alike: throats are no flutes.</summary>
    private static Track Sing((float At, float Length, float From, float To, float Beats)[] song, int seed)
    {
        var noise = new Noise(seed);
        // The last note sets the length, so a row must end with the note that ends last. The finch
        // gets 1.45 + 0.17 + 0.1 = 1.72 s.
        var track = new Track(song[^1].At + song[^1].Length + 0.1f);
        foreach ((float at, float length, float from, float to, float beats) in song)
        {
            // The bend is a power on the way between the two frequencies: below 1 the tone moves
            // early, above 1 late.
            float tune = noise.Between(0.985f, 1.015f), peak = noise.Between(0.2f, 0.45f), bend = noise.Between(0.6f, 1.6f);
            float phase = 0f, shake = 0f;
            track.Mix(new Track(length).Add(t =>
            {
                float way = t / length;
                shake = (0.995f * shake) + (0.0006f * noise.Signed());
                float beat = beats > 0f ? MathF.Sin(t * beats * MathF.Tau) : 0f;
                float tone = tune * float.Lerp(from, to, MathF.Pow(way, bend)) * (1f + shake + (0.035f * beat));
                // The tone glides, so the phase is summed; a sine of tone times t would go wrong
                // as soon as the tone changes.
                phase += tone / Track.Rate * MathF.Tau;
                // The peak lies between 0.2 and 0.45, so neither division meets a zero.
                float shape = way < peak ? MathF.Pow(way / peak, 0.6f) : MathF.Pow((1f - way) / (1f - peak), 0.9f);
                float voice = MathF.Sin(phase) + (0.06f * MathF.Sin(2f * phase)) + (0.015f * noise.Signed());
                // With beats the strength swings between 0.5 and 1; without them it stays at 0.75.
                return voice * shape * (0.75f + (0.25f * beat));
            }), at + noise.Between(0f, 0.012f), noise.Between(0.7f, 1f));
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
            // A curve through three bends, where the middle one only pulls: with 0.16, 0.24 and
            // 0.1 the tone stands 0.125 higher half-way. Figure 1 adds a trill of 31 beats a
            // second.
            float bend = (from * left * left) + (middle * way * left) + (to * way * way)
                + (figure == 1 ? 0.07f * MathF.Sin(t * 31f * MathF.Tau) : 0f);
            phase += tone * (1f + bend) / Track.Rate * MathF.Tau;
            // Figure 2 buzzes: its strength swings between 0.2 and 1, 105 times a second. Figures
            // 0 and 3 stay plain.
            float buzz = figure == 2 ? 0.6f + (0.4f * MathF.Sin(t * 105f * MathF.Tau)) : 1f;
            float shape = way < peak ? MathF.Pow(way / peak, 0.7f) : MathF.Pow(left / (1f - peak), 1.2f);
            return (MathF.Sin(phase) + (0.04f * MathF.Sin(2f * phase))) * shape * buzz;
        });
    }
}
