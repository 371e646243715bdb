using System;

namespace Emberwold.ContentBuilder;

/// <summary>What one hears of a place before one sees it.</summary>
internal sealed class PlaceSounds : SoundFamily
{
    protected override void AddAll()
    {
        AddLoop("Places/MoorWind", -31f, () => BlowOverMoor(1), () => BlowOverMoor(2));
        AddLoop("Places/MineAir", -34f, () => DrawThroughMine(3));
        AddLoop("Places/PondShore", -38f, () => LapAtShore(5));
        AddLoop("Places/PondFrogs", -30f, () => SingAtPond(41));
        AddLoop("Places/MillSaw", -25f, () => Saw(11));
        AddLoop("Places/MillWheel", -29f, () => TurnWheel(12));
        AddLoop("Places/Flute", -27f, PlayFlute);
        AddLoop("Places/CampFireTalk", -30f, () => TalkByFire(13));
        Add("Places/RadioKnocks", -27f, KnockOnRadio);
        Variants(4, i => AddIn(Echoes.Mine, 0.55f, $"Places/MineDrip{i}", -34f, () => Drip(i), 2.2f));
        Variants(3, i => AddIn(Echoes.Wood, 0.4f, $"Places/Timber{i}", -33f, () => Creak(20 + i), 0.5f));
        AddIn(Echoes.Mine, 0.5f, "Places/MineTimber", -31f, () => Creak(9)
            .Mix(Blows.Crumbs(10, 0.8f, 9, 1500f, 0.8f), 0.4f, 0.2f), 1.8f);
    }

    /// <summary>An old dance, played slowly: each note with its half tones above D and its beats.</summary>
    private static Track PlayFlute()
    {
        const float Beat = 0.6f;
        const int Rest = -99;
        (int Note, float Beats)[] tune =
        [
            (0, 1f), (3, 0.5f), (5, 0.5f), (7, 1f), (7, 1f), (10, 0.5f), (9, 0.5f), (7, 1f), (5, 1f), (3, 0.5f), (5, 0.5f), (7, 1f), (0, 2f), (Rest, 1f),
            (3, 1f), (5, 0.5f), (7, 0.5f), (10, 1f), (12, 1.5f), (10, 0.5f), (7, 1f), (5, 0.5f), (3, 0.5f), (2, 0.5f), (3, 0.5f), (5, 1f), (0, 2f), (Rest, 1f),
        ];
        var track = new Track(24f * Beat);
        float at = 0f;
        foreach ((int note, float beats) in tune)
        {
            if (note != Rest)
            {
                track.Mix(Blow(587.3f * MathF.Pow(2f, note / 12f), beats * Beat, note), at, wraps: true);
            }

            at += beats * Beat;
        }

        return track;
    }

    /// <summary>
    /// Three, a pause, three, and the same again, as a small loudspeaker has it. The air hisses as long as somebody is there,
    /// and crackles as he comes and goes.
    /// </summary>
    private static Track KnockOnRadio()
    {
        const float Comes = 0.6f, Goes = 10.9f;
        float Open(float t) => Math.Clamp((t - Comes) / 0.02f, 0f, 1f) * Math.Clamp((Goes + 0.16f - t) / 0.02f, 0f, 1f);
        float Crackle(float t) => t < Comes + 0.07f || t > Goes ? 4f : 1f;
        Track track = Waves.Hiss(11.2f, 71).Shape(t => 0.045f * Open(t) * Crackle(t));
        Track knock = Blows.Thud(420f, 0.05f, 3).Mix(Blows.Snap(4, 2600f, 0.01f), 0f, 0.5f);
        foreach (float row in (ReadOnlySpan<float>)[1.5f, 3.8f, 6.9f, 9.2f])
        {
            for (int i = 0; i < 3; i++)
            {
                track.Mix(knock, row + (0.45f * i), 1f - (0.12f * i));
            }
        }

        return track.BandPass(1100f, 0.8f);
    }

    private static Track Blow(float pitch, float seconds, int seed)
    {
        float Breath(float t) => MathF.Min(1f, t / 0.05f) * Math.Clamp((seconds + 0.04f - t) / 0.09f, 0f, 1f);
        float Phase(float t) => MathF.Tau * pitch * (t + (0.00011f * MathF.Min(1f, t * 2f) * MathF.Sin(t * 5.2f * MathF.Tau)));
        return new Track(seconds + 0.05f)
            .Add(t => MathF.Sin(Phase(t)) + (0.16f * MathF.Sin(2f * Phase(t))) + (0.07f * MathF.Sin(3f * Phase(t))))
            .Mix(Waves.Hiss(seconds + 0.05f, seed + 200).BandPass(pitch * 2f, 1.5f), 0f, 0.12f)
            .Shape(Breath);
    }

    /// <summary>−1 to 1, some times in a round.</summary>
    private static float Swing(float t, float round, float times, float from = 0f) =>
        MathF.Sin((t * times / round * MathF.Tau) + from);

    private static float Swell(float t, float round, float times, float from = 0f) =>
        0.5f + (0.5f * Swing(t, round, times, from));

    /// <summary>Old beams that give a little.</summary>
    private static Track Creak(int seed) => Ringer.Board(8, 0.6f).Creak(1.3f, t => 14f + (34f * t * t), 0.4f, seed);

    /// <summary>The drop itself is hardly heard: the air that it pulls under gives the note.</summary>
    private static Track Drip(int seed)
    {
        var noise = new Noise(seed * 7);
        float radius = noise.Between(1.5f, 3.4f);
        return new Track(0.35f).Mix(Blows.Snap(seed, 4000f, 0.004f), 0f, 0.1f).Mix(Liquid.Bubble(radius, 0.16f), 0.014f)
            .Mix(Liquid.Bubble(0.6f * radius, 0.2f), 0.014f + noise.Between(0.05f, 0.12f), 0.3f);
    }

    /// <summary>Three low bands, never silent, each louder and higher in a gust, and grass that hisses only then.</summary>
    private static Track BlowOverMoor(int seed)
    {
        const float round = 24f;
        float Gust(float t) => Math.Clamp(0.42f + (0.28f * Swing(t, round, 3f, seed)) + (0.2f * Swing(t, round, 5f, 2f * seed))
            + (0.12f * Swing(t, round, 11f, 3f * seed)), 0.16f, 1f);
        Track Band(int number, float lowest, float higher, float narrow, float sudden) =>
            Waves.Hiss(round + 2f, seed + (10 * number)).Filter(FilterKind.Band, t => lowest + (higher * Gust(t)), narrow)
                .Shape(t => 0.02f + MathF.Pow(Gust(t), sudden)).Loop(2f).Full();

        // The skirts of broad bands add up to a waterfall, so all but the grass is cut above.
        return Band(1, 130f, 210f, 0.6f, 0.8f).Mix(Band(2, 380f, 420f, 1.1f, 1.8f), 0f, 0.5f)
            .Mix(Band(3, 560f, 430f, 14f, 4f), 0f, 0.14f)
            .LowPass(900f, loops: true).LowPass(1600f, loops: true)
            .Mix(Band(4, 2900f, 1700f, 0.9f, 2.6f).LowPass(6500f, loops: true), 0f, 0.075f);
    }

    /// <summary>The seam burns below: a rumble that is felt, and a draught that hums in the galleries as in a bottle.</summary>
    private static Track DrawThroughMine(int seed)
    {
        const float round = 14f;
        Track Air(int number) => Waves.Hiss(round + 2f, seed + number);
        return Air(0).LowPass(80f).LowPass(130f).Shape(t => 0.55f + (0.45f * Swing(t, round, 2f))).Loop(2f).Full()
            .Mix(Air(1).BandPass(174f, 18f).Shape(t => 0.4f + (0.6f * MathF.Pow(Swell(t, round, 1f, 1f), 2f))).Loop(2f)
                .Full(), 0f, 0.5f)
            .Mix(Air(2).BandPass(261f, 22f).Shape(t => MathF.Pow(Swell(t, round, 2f, 3f), 3f)).Loop(2f).Full(), 0f, 0.22f)
            .Mix(Air(3).BandPass(600f, 0.6f).Loop(2f).Full(), 0f, 0.07f);
    }

    /// <summary>Small waves that run into reeds.</summary>
    private static Track LapAtShore(int seed)
    {
        const float round = 13f;
        var noise = new Noise(seed);
        Track track = Waves.Hiss(round + 1f, seed).BandPass(700f, 0.7f).LowPass(2600f).Loop(1f).Full().Gain(0.05f);
        for (float at = 0f; at < round - 0.5f; at += noise.Between(0.7f, 1.5f))
        {
            int number = (int)(10f * at);
            float length = noise.Between(0.5f, 0.9f);
            track.Mix(Liquid.Bubbles(length, 16, 1.6f, 8f, seed + number, rise: 0.03f), at, noise.Between(0.2f, 0.7f),
                wraps: true)
                .Mix(Waves.Hiss(length, seed + number).BandPass(900f, 0.8f).Shape(t => Waves.Hump(t, length, 2f))
                    .Full(), at, 0.16f, wraps: true);
        }

        return track;
    }

    /// <summary>Seven frogs. Each says its word some times, and then listens to the others.</summary>
    private static Track SingAtPond(int seed)
    {
        const float round = 23f;
        var noise = new Noise(seed);
        var track = new Track(round);
        for (int frog = 0; frog < 7; frog++)
        {
            float pitch = noise.Between(480f, 1050f), gain = noise.Between(0.15f, 0.6f), beat = noise.Between(0.3f, 0.55f);
            for (float at = noise.Between(0f, 3f); at < round; at += noise.Between(1.5f, 5f))
            {
                for (int words = 2 + (int)(noise.Next() * 5f); words > 0 && at < round; words--, at += beat)
                {
                    track.Mix(Croak(pitch * noise.Between(0.97f, 1.03f)), at, gain * noise.Between(0.7f, 1f), wraps: true);
                }
            }
        }

        return Echoes.Wood.Around(track, 0.35f, loops: true);
    }

    /// <summary>A throat that opens a dozen times in a quarter of a second, and rises.</summary>
    private static Track Croak(float pitch)
    {
        const float length = 0.22f, beats = 62f;
        Track Tone(int number) => Waves.Glide(length, pitch * number, pitch * number * 1.25f);
        return Tone(1).Mix(Tone(2), 0f, 0.45f).Mix(Tone(3), 0f, 0.2f)
            .Shape(t => Waves.Hump(t, length, 1.2f) * MathF.Pow(0.5f + (0.5f * MathF.Sin(t * beats * MathF.Tau)), 1.5f));
    }

    /// <summary>64 teeth at 8 turns a second, a tenth slower in the log, which they tear; coming out, the blade rings.</summary>
    private static Track Saw(int seed)
    {
        const float round = 9f;
        float Cut(float t) => Tones.Smooth(1.1f, 1.45f, t) * Tones.Smooth(6.85f, 6.6f, t);

        // A whole number of turns has to fit the round.
        var turns = new float[(int)(round * Track.Rate) + 1];
        for (int i = 1; i < turns.Length; i++)
        {
            turns[i] = turns[i - 1] + (8f * (1f - (0.1f * Cut((float)i / Track.Rate))) / Track.Rate);
        }

        float fits = MathF.Round(turns[^1]) / turns[^1];
        float Turn(float t) => fits * turns[(int)(t * Track.Rate)] % 1f;
        Track Noisy(int number, float tone, float narrow) => Waves.Hiss(round + 1f, seed + number).BandPass(tone, narrow).Loop(1f)
            .Full();
        Track teeth = new Track(round).Add(t =>
        {
            float tooth = 64f * Turn(t) * MathF.Tau, sum = 0f;
            for (int i = 1; i <= 5; i++)
            {
                sum += MathF.Sin(i * tooth) / i;
            }

            return sum * (0.2f + (0.8f * Cut(t))) * (0.8f + (0.2f * MathF.Sin(Turn(t) * MathF.Tau)));
        }).Full();
        Track tearing = Noisy(1, 2300f, 0.8f).Mix(Noisy(2, 4300f, 1.2f), 0f, 0.5f).Mix(Noisy(3, 950f, 1.5f), 0f, 0.5f)
            .LowPass(5600f, loops: true).LowPass(7000f, loops: true)
            .Shape(t => Cut(t) * (0.72f + (0.28f * MathF.Sin(Turn(t) * MathF.Tau)))).Full();
        var blade = new Ringer(new(1240f, 1.6f, 1f), new(1262f, 1.5f, 0.8f), new(1985f, 1.2f, 0.8f), new(2870f, 0.9f, 0.6f),
            new(3920f, 0.7f, 0.35f));
        return Echoes.Wood.Around(teeth.Gain(0.3f).Mix(tearing, 0f, 0.62f).Mix(Noisy(4, 700f, 0.7f), 0f, 0.1f)
            .Mix(blade.Strike(0.2f, 1.8f, seed), 6.72f, 0.22f, wraps: true)
            .Mix(Ringer.Board(seed, 0.5f).Strike(1f, 0.4f, seed), 7.5f, 0.5f)
            .Mix(Blows.Thud(85f, 0.1f, seed), 7.5f, 0.3f), 0.6f, loops: true);
    }

    /// <summary>A paddle a second, each with its load of water, and an axle that complains twice in a turn.</summary>
    private static Track TurnWheel(int seed)
    {
        const float round = 12f;
        var noise = new Noise(seed);
        Track track = Waves.Hiss(round + 1f, seed).BandPass(900f, 0.6f).LowPass(3500f).Loop(1f).Full().Gain(0.14f);
        for (int i = 0; i < 12; i++)
        {
            float at = i + noise.Between(0.05f, 0.15f);
            Track splash = Waves.Hiss(0.7f, seed + i).Filter(FilterKind.Band, t => 500f + (1300f * MathF.Exp(-5f * t)), 0.8f)
                .LowPass(4200f)
                .Shape(t => MathF.Min(1f, t / 0.07f) * MathF.Exp(-6f * t)).Full();
            track.Mix(splash, at, 0.42f, wraps: true)
                .Mix(Liquid.Bubbles(0.6f, 26, 1.3f, 7f, seed + i), at + 0.06f, 0.35f, wraps: true)
                .Mix(Ringer.Board(seed + i, 0.55f).Strike(1.5f, 0.3f, i), at, 0.2f, wraps: true);
        }

        return track.Mix(Ringer.Board(5, 1.1f).Creak(1.1f, t => 65f + (40f * MathF.Sin(3f * t)), 0.2f, 6), 4.3f, 0.2f)
            .Mix(Ringer.Board(5).Creak(0.7f, t => 52f + (30f * t), 0.2f, 7), 10.2f, 0.14f);
    }

    /// <summary>
    /// Three who have told each other everything. One says a line, one answers, one laughs, and a spoon meets a tin bowl.
    /// </summary>
    private static Track TalkByFire(int seed)
    {
        Track track = Flames.Burn(22f, 7f, 0.5f, seed).Full().Gain(0.62f);
        foreach ((float at, Speaker who, string text, int laughs) in ((float, Speaker, string, int)[])
        [
            (0.6f, Speaker.Marek, "e 'maren, 'orvo hai 'tolu.", 0),
            (3.6f, Speaker.Ida, "'naa 'naa, 'imi 'orvo!", 0),
            (5.4f, Speaker.Berg, "", 4),
            (7.3f, Speaker.Berg, "'sola 'veth, 'keru 'bela, hai.", 0),
            (11.2f, Speaker.Ida, "'bela?", 0),
            (12.3f, Speaker.Marek, "'bela.", 0),
            (15f, Speaker.Marek, "'tolu, 'maren. 'doro 'naa 'tolu.", 0),
            (18.6f, Speaker.Ida, "", 5),
            (18.9f, Speaker.Berg, "", 3),
        ])
        {
            Track line = laughs > 0 ? Speech.Laugh(who, laughs, 0.4f, seed + (int)at)
                : Speech.Say(who, text, 0.34f, seed + (int)at);
            track.Mix(Echoes.Wood.Around(line.HighPass(90f), 0.5f).Full(), at, laughs > 0 ? 0.2f : 0.3f, wraps: true);
        }

        var bowl = new Ringer(new(1880f, 0.22f, 1f), new(3120f, 0.15f, 0.7f), new(4890f, 0.1f, 0.5f));
        return track.Mix(bowl.Strike(0.15f, 0.25f, 69), 6.9f, 0.06f).Mix(bowl.Strike(0.15f, 0.25f, 71), 7.15f, 0.06f)
            .Mix(bowl.Strike(0.15f, 0.25f, 141), 14.1f, 0.06f);
    }
}
