/*
 * Makes the voices of wolf, boar, rat, hound and ash from noise and a modelled throat. AddAll
 * registers each sound as a recipe, mostly through its local Beast, and the recipes build on one
 * another: Kindle lays fire over a finished growl or howl, Snarl contains a Growl, Scream a
 * Whisper. Many of the functions given to Throat and Track carry state such as a phase or a drift
 * from call to call, so they count on being called once per sample and in order. Draws from a
 * Noise depend on their order too, so one put in between changes those that follow.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Beasts on four legs, and those whom the embers have kindled.</summary>
internal sealed class BeastSounds : SoundFamily
{
    protected override void AddAll()
    {
        Variants(3, i =>
        {
            int seed = i * 211;
            var noise = new Noise(i * 37);
            // Drawn outside the recipes, so that these values belong to the variant and not to a
            // single run of a recipe.
            float pitch = noise.Between(68f, 84f), top = noise.Between(390f, 470f), tune = noise.Between(0.92f, 1.1f);
            Beast($"Wolf/Growl{i}", -25f, () => Growl(1.2f + (0.2f * i), pitch, 1f, seed));
            AddIn(Echoes.Distance, 0.3f, $"Beasts/Wolf/Howl{i}", -25f, () => Howl(2.9f + (0.6f * i), top, seed), 1.7f);
            // With i from 1 to 3 this gives 2, 3 and 1 yelps.
            Beast($"Wolf/Yelp{i}", -22f, () => Yelp(1 + (i % 3), tune, seed));
            Beast($"Wolf/Bite{i}", -22f, () => Snarl(0.42f, seed));
            Beast($"Wolf/Pant{i}", -28f, () => Pant(5 + i, seed));
            Beast($"Boar/Grunt{i}", -26f, () => Grunt(2 + i, seed));
            Beast($"Rat/Squeak{i}", -32f, () => Squeak(1 + i, seed));
            // Size divides the hollows of the throat: at 1.35 the lowest starts at 296 Hz and not
            // at 400, as from a bigger chest.
            Beast($"Hound/Growl{i}", -24f, () => Kindle(Growl(1.7f, 52f, 1.35f, seed), seed));
            // The power brings the swell late: half-way through the time, the hump has only come
            // 0.35 of its way.
            Beast($"Ash/Whisper{i}", -29f, () => Whisper(2.3f, seed, t => Waves.Hump(MathF.Pow(t / 2.3f, 1.5f), 1f, 1.2f)));
        });
        Beast("Boar/Squeal", -20f, () => Squeal(0.9f, 7));
        Beast("Boar/Charge", -21f, () => Squeal(0.5f, 8).Longer(1.3f).Mix(Grunt(3, 9), 0.45f, 0.7f));
        // A roughness of 0.07 lies above the 0.03 at which Howl switches on Rough, and it lifts
        // Shaky from 0.03 to 0.24.
        Beast("Hound/Howl", -22f, () => Kindle(Howl(2.6f, 175f, 13, 1.4f, 0.07f), 14));
        Beast("Hound/Burst", -20f, () => Flames.Catch(0.9f, 15).Mix(Snarl(0.6f, 16), 0f, 0.8f));
        // Grows to the end and is then taken back within the last sixth of a second, so that it
        // doesn't break off with a click.
        Beast("Ash/Rise", -27f, () => Whisper(3f, 17, t => MathF.Pow(t / 3f, 1.6f) * MathF.Min(1f, (3f - t) * 6f)));
        Beast("Ash/Scream", -20f, () => Scream(18));

        void Beast(string name, float loudness, Func<Track> recipe) =>
            AddIn(Echoes.Wood, 0.4f, $"Beasts/{name}", loudness, recipe, 0.4f);
    }

    /// <summary>
    /// Folds that beat against one another and shake some 25 times a second; the lips draw back, so the hollows rise.
    /// </summary>
    private static Track Growl(float length, float pitch, float size, int seed)
    {
        var noise = new Noise(seed);
        float rattle = noise.Between(21f, 29f), wander = 0f, shake = 0f;
        // In within 0.25 s and out within 0.35 s; between them the strength sways from 0.5 to 1,
        // and the seed shifts where the swaying begins.
        float Force(float t) => MathF.Min(1f, t / 0.25f) * Math.Clamp((length - t) / 0.35f, 0f, 1f)
            * (0.75f + (0.25f * MathF.Sin((2.3f * t) + seed)));
        var throat = new Throat
        {
            Pitch = t =>
            {
                // A leaky sum of noise: it strays slowly and is always drawn back towards 0, so
                // the pitch wanders without running away.
                wander = (0.998f * wander) + (0.004f * noise.Signed());
                return pitch * (1f + (0.12f * MathF.Sin(2.1f * t)) + wander);
            },
            Voice = t =>
            {
                // The rate changes from sample to sample, so the phase is summed up. A sine of
                // rate times t would jump with each change.
                shake += rattle * (1f + (0.25f * noise.Signed())) / Track.Rate;
                // The shake moves the voice between 0.1 and 1 of its force, so it rattles but
                // doesn't stop between the beats.
                return Force(t) * (0.55f + (0.45f * MathF.Sin(shake * MathF.Tau)));
            },
            Breath = t => 0.06f * Force(t),
            Effort = _ => 0.75f,
            Uneven = 0.09f,
            Shaky = 0.35f,
            Rough = _ => 0.45f,
        };
        return throat.Sound(length, seed, 1.9f, t =>
            [(400f + (130f * t / length)) / size, (1120f + (220f * t / length)) / size, 2150f / size, 3100f / size]).Drive(1.7f)
                .Full();
    }

    /// <summary>Three breaths a second over a long tongue, out louder than in, and now and then with a little voice.</summary>
    private static Track Pant(int count, int seed)
    {
        var noise = new Noise(seed);
        // An out and an in with their gaps take 0.335 s on average, which the length follows; 0.2
        // s are left for breaths that come out longer.
        var track = new Track((0.33f * count) + 0.2f);
        float at = 0.02f;
        for (int i = 0; i < count * 2; i++)
        {
            bool isOut = i % 2 == 0;
            // The chance is only drawn for breaths out, because the && stops before it on breaths
            // in. About one in three of them gets a little voice.
            float length = noise.Between(0.12f, 0.17f), voice = isOut && noise.Next() < 0.35f ? 0.12f : 0f;
            // The power shapes the breath: 0.6 brings its height forward, so air bursts out, while
            // 1.1 lets it come in a little later.
            var throat = new Throat
            {
                Pitch = t => 150f - (40f * t / length),
                Voice = t => voice * Waves.Hump(t, length, 0.8f),
                Breath = t => Waves.Hump(MathF.Pow(t / length, isOut ? 0.6f : 1.1f), 1f, 1.2f),
                Uneven = 0.08f,
                Shaky = 0.3f,
            };
            // Drawing in raises the two lowest hollows by 1.3, the first from 620 to 806 Hz, so
            // that in and out differ in colour as well as in strength.
            float open = isOut ? 1f : 1.3f;
            track.Mix(throat.Sound(length, seed + i, 2.2f, _ => [620f * open, 1450f * open, 2600f, 3700f]), at,
                noise.Between(0.75f, 1f) * (isOut ? 1f : 0.55f));
            at += length + noise.Between(0.01f, 0.035f);
        }

        return track;
    }

    /// <summary>Jaws that snap shut in the middle of a bark.</summary>
    private static Track Snarl(float length, int seed)
    {
        var throat = new Throat
        {
            Pitch = t => 210f + (160f * Waves.Hump(t, length, 1f)),
            Voice = t => Waves.Hump(t, length, 0.7f),
            Breath = _ => 0.09f,
            Effort = _ => 0.9f,
            Uneven = 0.12f,
            Shaky = 0.4f,
            Rough = _ => 0.4f,
        };
        // Three layers: the bark, a growl beneath it and the clack of teeth. For a length of 0.42
        // s the teeth meet at 0.3 s, and the extra 0.15 s of track let them ring out.
        return new Track(length + 0.15f).Mix(throat.Sound(length, seed, 1.7f, _ => [620f, 1380f, 2500f, 3400f]).Drive(2f))
            .Mix(Growl(length, 118f, 0.92f, seed), 0f, 0.45f)
            .Mix(Ringer.Spread(6, 900f, 4200f, 0.03f, 0.015f, -0.2f, seed).Strike(0.3f, 0.06f, seed), 0.72f * length, 0.5f);
    }

    /// <summary>Up within 0.7 s, a leap half-way, a tone that sags and falls at the end, and hardly an overtone.</summary>
    private static Track Howl(float length, float top, int seed, float size = 1f, float rough = 0.006f)
    {
        var noise = new Noise(seed);
        float leapAt = length * noise.Between(0.25f, 0.65f), leapBy = noise.Between(0.05f, 0.24f), slow = noise.Between(1.6f, 3f),
            sags = noise.Between(0.08f, 0.24f), drift = 0f;
        float Pitch(float t)
        {
            // A soft step: half the leap is reached at leapAt, and most of it happens within a
            // tenth of a second around that.
            float leap = 1f + (leapBy / (1f + MathF.Exp(-38f * (t - leapAt))));
            // Only the last 30 percent fall, down to 0.55 of the tone. The Max keeps the base from
            // going below 0, where a fractional power gives no number.
            float end = 1f - (0.45f * MathF.Pow(MathF.Max(0f, (t / length) - 0.7f) / 0.3f, 1.6f));
            // Starts at 0.45 of the top, so a howl with a top of 400 Hz sets in at 180 and climbs
            // from there.
            return top * (1f - (0.55f * MathF.Exp(-slow * t))) * (1f - (sags * t / length)) * leap * end;
        }

        float Force(float t) => (0.35f + (0.65f * MathF.Min(1f, t / 0.7f))) * MathF.Min(1f, t / 0.12f)
            * Math.Clamp((length - t) / (0.16f * length), 0f, 1f);
        var throat = new Throat
        {
            Pitch = t =>
            {
                // The drift lives here and not in Pitch, because the hollows below call Pitch as
                // well and would push it on a second time for each sample.
                drift = (0.9994f * drift) + (0.0006f * noise.Signed());
                return Pitch(t) * (1f + drift + (0.006f * MathF.Sin(t * 5.2f * MathF.Tau)));
            },
            Voice = Force,
            Breath = t => 0.012f * Force(t),
            Effort = t => 0.22f + (0.3f * Force(t)),
            Uneven = rough,
            Shaky = 0.03f + (3f * rough),
            Rough = _ => rough > 0.03f ? 0.3f : 0f,
        };

        // Round lips: the lowest hollow goes along with the tone.
        return throat.Sound(length, seed, 1.6f, t => [MathF.Max(420f, 1.08f * Pitch(t)) / MathF.Sqrt(size), 980f / size,
            2300f / size, 3300f / size]);
    }

    /// <summary>Hurt or driven off: up and down over an octave within a fifth of a second.</summary>
    private static Track Yelp(int count, float tune, int seed)
    {
        var track = new Track((0.27f * count) + 0.3f);
        for (int i = 0; i < count; i++)
        {
            // Each yelp is longer, lower and weaker than the one before: the third lasts 0.23 s,
            // peaks at 840 Hz times the tune and has 0.56 of the strength.
            float length = 0.17f + (0.03f * i), top = (1180f - (170f * i)) * tune;
            var throat = new Throat
            {
                Pitch = t => top * (0.52f + (0.48f * Waves.Hump(MathF.Pow(t / length, 0.62f), 1f, 1f))),
                Voice = t => MathF.Min(1f, t / 0.012f) * MathF.Pow(MathF.Max(0f, 1f - (t / length)), 0.6f),
                Breath = _ => 0.02f,
                Effort = _ => 0.7f,
                Uneven = 0.012f,
                Shaky = 0.08f,
            };
            track.Mix(throat.Sound(length, seed + i, 1.8f, _ => [880f, 1750f, 2900f, 4100f]), 0.27f * i, 1f - (0.22f * i));
        }

        return track;
    }

    /// <summary>Short pushes of 42 to 60 beats a second with much air through a long snout.</summary>
    private static Track Grunt(int count, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track((0.34f * count) + 0.2f);
        float at = 0f;
        for (int i = 0; i < count; i++)
        {
            // Every push has its own pitch and slides from 1.25 down to 0.75 of it, so 60 Hz runs
            // from 75 to 45.
            float length = noise.Between(0.13f, 0.24f), pitch = noise.Between(42f, 60f);
            var throat = new Throat
            {
                Pitch = t => pitch * (1.25f - (0.5f * t / length)),
                Voice = t => Waves.Hump(t, length, 0.6f),
                Breath = t => 0.2f * Waves.Hump(t, length, 0.8f),
                Effort = _ => 0.6f,
                Uneven = 0.12f,
                Shaky = 0.4f,
                Rough = _ => 0.3f,
            };
            track.Mix(throat.Sound(length, seed + i, 1.5f, t => [330f + (120f * t / length), 860f, 1650f, 2500f])
                .Drive(1.5f), at, noise.Between(0.55f, 1f));
            // The next push waits for the end of this one and a gap, so pushes don't overlap,
            // however long they come out.
            at += length + noise.Between(0.06f, 0.17f);
        }

        return track;
    }

    private static Track Squeal(float length, int seed)
    {
        var noise = new Noise(seed);
        float drift = 0f;
        var throat = new Throat
        {
            Pitch = t =>
            {
                // It breaks over and back, as a voice does that is too high for its throat.
                drift = (0.996f * drift) + (0.006f * noise.Signed());
                // While the sine is above 0.2, a bit less than half the time, the tone jumps up by
                // about a third of its base. The squared time makes the jumps follow faster, and
                // the seed moves them.
                float broken = MathF.Sin((23f * t) + (9f * t * t) + seed) > 0.2f ? 0.32f : 0f;
                return 700f * (1f + drift + broken + (0.45f * Waves.Hump(MathF.Pow(t / length, 0.7f), 1f, 1f)));
            },
            Voice = t => MathF.Min(1f, t / 0.03f) * Math.Clamp((length - t) / 0.12f, 0f, 1f),
            Breath = t => 0.06f * Math.Clamp((length - t) / 0.12f, 0f, 1f),
            Effort = _ => 0.95f,
            Uneven = 0.05f,
            Shaky = 0.3f,
            Rough = t => 0.25f + (0.3f * MathF.Abs(MathF.Sin(9f * t))),
        };
        return throat.Sound(length, seed, 2f, _ => [950f, 1700f, 2700f, 3900f]).Drive(2f).Full();
    }

    /// <summary>Short whistles that bend, in twos and threes.</summary>
    private static Track Squeak(int count, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track((0.16f * count) + 0.15f);
        for (int i = 0; i < count; i++)
        {
            // The phase starts anew with each whistle and is summed below, since the tone bends
            // all the while.
            float length = noise.Between(0.04f, 0.11f), tone = noise.Between(2700f, 3900f), bend = noise.Between(0.12f, 0.4f),
                phase = 0f;
            // The start is a multiple of the index, so the first squeak always begins at 0.
            track.Mix(new Track(length).Add(t =>
            {
                phase += tone * (1f + (bend * Waves.Hump(t, length, 1f))) / Track.Rate;
                return (MathF.Sin(phase * MathF.Tau) + (0.35f * MathF.Sin(2f * phase * MathF.Tau)) + (0.12f * noise.Signed()))
                    * Waves.Hump(t, length, 0.6f);
            }), i * noise.Between(0.12f, 0.17f), noise.Between(0.5f, 1f));
        }

        return track;
    }

    /// <summary>A chest that is a stove: the voice drives coals, and air is drawn through them.</summary>
    private static Track Kindle(Track voice, int seed)
    {
        float length = voice.Length;
        // Opens and closes within a quarter of a second at both ends, so that air and fire don't
        // outlast the voice.
        float Draw(float t) => Math.Clamp(4f * MathF.Min(t, length - t), 0f, 1f);
        return voice.Mix(Waves.Hiss(length, seed + 1).Filter(FilterKind.Band, t => 240f + (90f * MathF.Sin(5f * t)), 1.1f).Full()
            .Shape(Draw), 0f, 0.4f)
            .Mix(Flames.Burn(length * 1.7f, 16f, 0.15f, seed + 2).Until(length).Full().Shape(Draw), 0f, 0.5f);
    }

    /// <summary>
    /// Ash that runs through fingers, and in it words of the valley's tongue, breathed backwards: nearly understood.
    /// </summary>
    private static Track Whisper(float length, int seed, Func<float, float> swell)
    {
        var noise = new Noise(seed);
        float sift = 0f, phase = 0f;
        // The parity of the seed picks the words. Of the seeds 211, 422 and 633 in AddAll only the
        // second is even, so two variants share a text but not a seed.
        Track words = Speech.Say(Speaker.Berg, seed % 2 == 0 ? "'maren, 'keru 'veth, hai" : "hai 'sola, 'naa 'veth 'maren", 0.3f,
            seed, whispers: true);
        // Turned round in place, before the echo below is added, so that the echo still follows
        // the words.
        Array.Reverse(words.Samples);
        // Speech is as long as its words make it; here it is brought to the length that swell and
        // the other layers count on.
        words = words.Full().Longer(length).Until(length);
        // The assignment inside keeps a leaky sum of noise from sample to sample, and its absolute
        // value makes the hiss trickle unevenly.
        Track sand = Waves.Hiss(length, seed + 1).HighPass(3600f).LowPass(9000f)
            .Shape(t => swell(t) * MathF.Abs(sift = (0.92f * sift) + (0.3f * noise.Signed()))).Full();
        Track hum = new Track(length).Add(t =>
        {
            phase += (104f - (9f * t)) / Track.Rate * MathF.Tau;
            // The second tone lies a semitone above the first, so the two beat against each other,
            // about six times a second at 104 Hz.
            return swell(t) * (MathF.Sin(phase) + (0.6f * MathF.Sin(1.0595f * phase)) + (0.3f * MathF.Sin(3f * phase)));
        }).HighPass(120f).Full();
        // Mix changes the track it is called on, so the echo at 0.11 s needs a copy to read from.
        // The words keep a quarter of their strength even where swell is 0.
        return words.Mix(words.Copy(), 0.11f, 0.4f).Shape(t => 0.25f + (0.75f * swell(t))).Mix(sand, 0f, 0.3f)
            .Mix(hum, 0f, 0.16f);
    }

    private static Track Scream(int seed)
    {
        const float length = 1.3f;
        // Also handed to Whisper as its swell, so that the ash rises and dies away together with
        // the voice.
        float Force(float t) => MathF.Min(1f, t / 0.15f) * Math.Clamp((length - t) / 0.45f, 0f, 1f);
        var throat = new Throat
        {
            Pitch = t => 620f - (260f * t) + (40f * MathF.Sin(47f * t)),
            Voice = Force,
            Breath = t => 0.3f * Force(t),
            Effort = _ => 0.8f,
            Uneven = 0.08f,
            Shaky = 0.4f,
            Rough = _ => 0.4f,
        };
        return throat.Sound(length, seed, 1.5f, t => [900f - (300f * t), 1500f, 2700f, 3700f])
            .Mix(Whisper(length, seed + 1, Force), 0f, 0.5f);
    }
}
