using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Ember fields and what finds them. Each has a band, a rhythm and an interval of its own, so that one knows it at 30 m: what
/// burns breathes low in a fifth, what poisons gulps over two reeds that beat, what crackles rings and snaps high, and what
/// presses on the mind falls and never arrives. Their loops stay below 15 s: longer ones would be streamed.
/// </summary>
internal sealed class FieldSounds : SoundFamily
{
    private const float Round = 14f;

    protected override void AddAll()
    {
        AddLoop("Fields/Heat", -23f, () => Burn(91));
        AddLoop("Fields/Chemical", -23f, () => Poison(92));
        AddLoop("Fields/Radiation", -24f, () => Crackle(93));
        AddLoop("Fields/Psycho", -23f, () => Press(94));
        Add("Fields/HurtHeat", -26f, () => Flames.Catch(0.5f, 95).HighPass(200f)
            .Mix(Flames.Burn(0.8f, 60f, 0.2f, 96), 0f, 0.8f), 0.15f);
        AddIn(Echoes.Wood, 0.5f, "Fields/HurtRadiation", -26f, () => Spark(0.28f, 97));
        AddLoop("Fields/Detector", -33f, () => Detect(findsEmber: false));
        AddLoop("Fields/DetectorEmber", -32f, () => Detect(findsEmber: true));
        AddIn(Echoes.Wood, 0.5f, "Fields/EmberTaken", -26f, TakeEmber, 0.6f);
    }

    /// <summary>A tone near this one that closes upon itself.</summary>
    private static float Whole(float frequency) => MathF.Round(frequency * Round) / Round;

    /// <summary>−1 to 1, some times a round.</summary>
    private static float Swing(float t, float times, float from = 0f) => MathF.Sin((t * times / Round * MathF.Tau) + from);

    private static float Swell(float t, float times, float from = 0f) => 0.5f + (0.5f * Swing(t, times, from));

    /// <summary>Flames sing in pipes on D and A over a bellows of 4.7 s, and slag clinks as it cools.</summary>
    private static Track Burn(int seed)
    {
        var noise = new Noise(seed);
        float Bellows(float t) => 0.5f - (0.5f * MathF.Cos((t * 3f / Round * MathF.Tau) + (0.5f * Swing(t, 3f))));
        Track track = Flames.Burn(Round, 5f, 0.55f, seed).Full().Gain(0.55f);
        foreach ((float tone, float gain, float beats) in (ReadOnlySpan<(float, float, float)>)
            [(73.4f, 0.2f, 5f), (110f, 0.42f, 8f), (146.8f, 0.5f, 11f), (220.6f, 0.46f, 7f), (293.7f, 0.42f, 13f),
                (440f, 0.26f, 9f)])
        {
            float own = Whole(tone) * MathF.Tau, other = Whole(1.004f * tone) * MathF.Tau;
            Track pipe = Waves.Hiss(Round + 1f, seed + (int)tone).BandPass(tone, 45f).Loop(1f).Full().Gain(0.8f)
                .Add(t => 0.5f * (MathF.Sin(t * own) + (0.7f * MathF.Sin(t * other)) + (0.3f * MathF.Sin(3f * t * own))));
            track.Mix(pipe.Shape(t => (0.18f + (0.82f * MathF.Pow(Bellows(t), 1.6f))) * (0.8f + (0.2f * Swing(t, beats)))), 0f,
                0.55f * gain);
        }

        track.Mix(Waves.Hiss(Round + 1f, seed + 3).LowPass(420f).HighPass(90f).Loop(1f).Full()
            .Shape(t => MathF.Pow(Bellows(t), 2.2f)), 0f, 0.5f);
        for (int i = 0; i < 13; i++)
        {
            float tone = 1174.7f * MathF.Pow(2f, (int)(noise.Next() * 4f) * 5 % 12 / 12f);
            var slag = new Ringer(new(tone, 0.5f, 1f), new(2.71f * tone, 0.3f, 0.5f), new(5.2f * tone, 0.15f, 0.25f));
            track.Mix(slag.Strike(0.12f, 0.5f, seed + i), noise.Next() * Round, noise.Between(0.04f, 0.16f), wraps: true);
        }

        return track;
    }

    /// <summary>Gulps of bubbles on whole tones, tiny ones all the time, two reeds 2 Hz apart, and now and then a sigh.</summary>
    private static Track Poison(int seed)
    {
        var noise = new Noise(seed);
        Track track = Liquid.Bubbles(Round, 240, 0.9f, 2.6f, seed + 2, loops: true).Gain(0.22f);
        for (float at = 0f; at < Round; at += noise.Between(0.45f, 1.25f))
        {
            int count = 3 + (int)(noise.Next() * 7f), first = (int)(noise.Next() * 6f);
            for (int i = 0; i < count; i++)
            {
                float tone = 415f * MathF.Pow(2f, (first + i) % 9 / 6f);
                track.Mix(Liquid.Bubble(3000f / tone, 0.16f), at + (i * noise.Between(0.05f, 0.11f)),
                    noise.Between(0.25f, 0.9f) * (1f - (0.06f * i)), wraps: true);
            }
        }

        float low = Whole(155.6f) * MathF.Tau, high = Whole(157.9f) * MathF.Tau, fifth = Whole(220f) * MathF.Tau;
        track.Mix(new Track(Round).Add(t =>
        {
            float sum = 0.35f * MathF.Sin(t * fifth);
            for (int i = 1; i <= 7; i += 2)
            {
                sum += (MathF.Sin(i * t * low) + MathF.Sin(i * t * high)) / i;
            }

            return sum * (0.6f + (0.4f * Swing(t, 2f)));
        }).LowPass(900f, loops: true).Full(), 0f, 0.07f);
        for (int i = 0; i < 5; i++)
        {
            float length = noise.Between(0.9f, 1.6f), tone = noise.Between(700f, 1150f);
            track.Mix(Waves.Hiss(length, seed + 20 + i).Filter(FilterKind.Band, t => tone * (1.25f - (0.5f * t / length)), 2.2f)
                .Shape(t => Waves.Hump(MathF.Pow(t / length, 0.75f), 1f, 2f))
                .Full(), (2.8f * i) + noise.Between(0f, 1.2f), 0.2f, wraps: true);
        }

        return Echoes.Wood.Around(track, 0.5f, loops: true);
    }

    /// <summary>Crystals sing like rubbed glasses, by turns, and sparks between them make them ring.</summary>
    private static Track Crackle(int seed)
    {
        var noise = new Noise(seed);
        var track = new Track(Round);
        float[] tones = [659.3f, 880f, 1318.5f, 1760f, 2349.3f, 3136f];
        for (int i = 0; i < tones.Length; i++)
        {
            float own = Whole(tones[i]) * MathF.Tau, other = Whole(1.0016f * tones[i]) * MathF.Tau,
                gain = 0.05f / (1f + (0.25f * i));
            int number = i;
            track.Add(t => (MathF.Sin(t * own) + MathF.Sin(t * other)) * MathF.Pow(Swell(t, 2f + number, 1.9f * number), 3f)
                * gain);
        }

        var crystal = new Ringer(new(1318.5f, 1.1f, 0.7f), new(1760f, 1f, 0.8f), new(2349f, 0.8f, 1f), new(3136f, 0.65f, 0.8f),
            new(4420f, 0.5f, 0.6f), new(6210f, 0.3f, 0.4f));
        for (float at = 0.3f; at < Round - 0.2f; at += noise.Between(0.5f, 1.9f))
        {
            Track spark = Spark(noise.Between(0.07f, 0.3f), seed + (int)(10f * at));
            float force = 0.15f + MathF.Pow(noise.Next(), 1.5f);
            track.Mix(spark, at, 0.5f * force, wraps: true)
                .Mix(crystal.Tuned(noise.Between(0.99f, 1.01f)).Ring(spark, 0.9f).Full(), at, 0.3f * force, wraps: true);
            if (noise.Next() < 0.45f)
            {
                track.Mix(Spark(0.03f, seed + 900 + (int)(10f * at)), at + noise.Between(0.12f, 0.4f), 0.45f * force,
                    wraps: true);
            }
        }

        return Echoes.Wood.Around(track, 0.7f, loops: true);
    }

    /// <summary>A hard snap and up to thirty small ones that come ever faster, each of a thousandth of a second.</summary>
    private static Track Spark(float length, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track(length + 0.02f);
        float apart = 0.011f;
        for (float at = 0f; at < length; at += apart * noise.Between(0.55f, 1.5f))
        {
            track.Mix(Waves.Hiss(0.004f, seed + (int)(at * 9999f)).BandPass(noise.Between(2600f, 6500f), 0.9f)
                .Decay(0.0001f, 0.0035f).Full(),
                at, at == 0f ? 1f : noise.Between(0.15f, 0.6f) * (1f - (0.6f * at / length)));
            apart = MathF.Max(0.0035f, 0.965f * apart);
        }

        return track.Full();
    }

    /// <summary>
    /// Voices an octave apart sink together while new ones fade in above them, with a pulse as in one's own ear.
    /// </summary>
    private static Track Press(int seed)
    {
        var track = new Track(Round);
        foreach ((float shift, float gain) in (ReadOnlySpan<(float, float)>)[(0f, 1f), (0.012f, 0.8f), (1f / 12f, 0.42f)])
        {
            // From the highest down: each goes on where the one above it ends, and so the round has no seam.
            float phase = 0f;
            for (int octave = 6; octave >= 1; octave--)
            {
                int start = octave;
                track.Add(t =>
                {
                    float place = start + shift - (t / Round), frequency = 55f * MathF.Pow(2f, place),
                        mouth = 420f + (380f * Swell(t, 3f));
                    phase = (phase + (frequency / Track.Rate)) % 8f;
                    float sum = 0.5f * MathF.Sin(phase * MathF.Tau);
                    for (int i = 1; i <= 5; i++)
                    {
                        sum += MathF.Exp(-MathF.Pow(MathF.Log2(frequency * i / mouth) / 0.75f, 2f))
                            * MathF.Sin(i * phase * MathF.Tau) / i;
                    }

                    return sum * gain * MathF.Exp(-MathF.Pow((place - 2.9f) / 1.2f, 2f));
                });
            }
        }

        Track whisper = Mouth.Shape(Waves.Hiss(Round + 1f, seed).Loop(1f),
            t => [350f + (380f * Swell(t, 4f)), 900f + (1100f * Swell(t, 7f, 1f)), 2500f, 3500f], 1.6f, loops: true).Full();
        float low = 2f * Whole(41.2f) * MathF.Tau, high = 2f * Whole(43.6f) * MathF.Tau;
        track.Shape(t => 0.55f + (0.45f * Swing(t, 2f, 0.6f))).Full().Gain(0.75f)
            .Mix(whisper.Shape(t => MathF.Pow(Swell(t, 5f, 2f), 3f)), 0f, 0.2f)
            .Add(t => 0.14f * (MathF.Sin(t * low) + MathF.Sin(t * high))
                * (Beat(t % 1f) + Beat((t % 1f) + 1f) + (0.6f * Beat((t + 0.72f) % 1f))));
        return Echoes.Mine.Around(track, 0.5f, loops: true);

        // It begins softly: a low tone that starts at once clicks.
        static float Beat(float t) => (1f - MathF.Exp(-45f * t)) * MathF.Exp(-7f * t);
    }

    /// <summary>
    /// A reed behind a membrane, with one clear tone, since the game moves its pitch. Near an ember a higher one answers.
    /// </summary>
    private static Track Detect(bool findsEmber)
    {
        var track = new Track(1.2f);
        var reed = new Ringer(new(587.3f, 0.16f, 1f), new(1174f, 0.1f, 0.4f), new(1790f, 0.06f, 0.3f));
        var answer = new Ringer(new(880f, 0.5f, 1f), new(1760f, 0.35f, 0.5f), new(2640f, 0.2f, 0.2f));
        for (int i = 0; i < 4; i++)
        {
            track.Mix(reed.Strike(0.3f, 0.2f, 5 + i), 0.3f * i, i % 2 == 0 ? 1f : 0.55f, wraps: true);
            if (findsEmber && i < 3)
            {
                track.Mix(answer.Strike(0.25f, 0.6f, 9 + i), (0.3f * i) + 0.15f, 0.6f, wraps: true);
            }
        }

        return track;
    }

    private static Track TakeEmber()
    {
        var track = new Track(2.4f);
        float[] tones = [587.3f, 880f, 1174.7f, 1318.5f];
        for (int i = 0; i < tones.Length; i++)
        {
            var glass = new Ringer(new(tones[i], 1.6f, 1f), new(2.76f * tones[i], 0.8f, 0.3f), new(5.4f * tones[i], 0.3f, 0.12f));
            track.Mix(glass.Strike(0.35f, 1.8f, i), 0.07f * i, 0.7f - (0.1f * i));
        }

        return track;
    }
}
