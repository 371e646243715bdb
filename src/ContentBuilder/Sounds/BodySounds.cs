/*
 * Builds the player's breath, cries, meals, heartbeat and counter, and registers them under Body/.
 * AddAll sends the single sounds through its local Body, which takes away what lies below 60 Hz;
 * the heartbeat and the counter are loops and go round that filter. Breathe and Swallow are the
 * shared pieces: breath also ends a drink and colours jumps and landings, and a swallow ends a
 * meal and opens each gulp. Beat and Count mix with wraps, so that a sound running over the end
 * goes on at the start and the loop has no gap.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>The player's own body: breath and heart, pain and food, and the counter on his chest.</summary>
internal sealed class BodySounds : SoundFamily
{
    protected override void AddAll()
    {
        // In for 1.25 s, out from 1.45 to 2.95 s, and the rest of the 3.6 s is the pause before
        // the next breath.
        Body("BreathCalm", -39f, () => new Track(3.6f).Mix(Breathe(1.25f, true, 0.5f, 1))
            .Mix(Breathe(1.5f, false, 0.4f, 2), 1.45f, 0.8f));
        Body("BreathHeld", -35f, () => Breathe(0.55f, true, 0.9f, 7));
        // Each breath begins 0.04 to 0.06 s after the last one ends, so a changed length means
        // moving the starts behind it.
        Body("pant", -30f, () => new Track(2.2f).Mix(Breathe(0.46f, true, 1f, 3)).Mix(Breathe(0.52f, false, 0.9f, 4), 0.5f)
            .Mix(Breathe(0.44f, true, 1f, 5), 1.08f, 0.95f).Mix(Breathe(0.56f, false, 0.9f, 6), 1.56f));
        Variants(3, i => Body($"Jump{i}", -34f, () => Breathe(0.24f, false, 1f, 80 + i).Longer(0.3f)
            .Mix(Blows.Thud(88f, 0.05f, i), 0f, 0.3f)));
        Variants(3, i => Body($"Land{i}", -26f, () => Land(i * 90)));
        AddLoop("Body/Heartbeat", -30f, () => Beat(1f));
        Body("damage", -25f, () => Speaker.Player.Cry(0.25f, 11));
        // The cry called damage is this formula at i = 0: 0.25 and seed 11.
        Variants(3, i => Body($"Pain{i}", -25f, () => Speaker.Player.Cry(0.25f + (0.05f * i), i + 11)));
        Body("Death", -22f, () => Speaker.Player.Cry(1.05f, 9));
        Body("EatBread", -32f, () => Eat(5, 0.35f, 21));
        Body("Drink", -31f, () => Drink(4, 23));
        Body("Pills", -33f, () =>
        {
            Ringer box = Ringer.Spread(7, 900f, 5200f, 0.03f, 0.014f, -0.2f, 25);
            // Both powers are 1, so the pills rattle evenly over the 0.4 s instead of crowding at
            // the start. One box rings for them all, a little retuned each time.
            Track shake = Blows.Scatter(25, 0.4f, 16, 1f, 1f, (noise, i) => box.Tuned(noise.Between(0.9f, 1.15f))
                .Strike(0.2f, 0.05f, i));
            return new Track(1.3f).Mix(shake, 0f, 0.5f).Mix(Swallow(26), 0.85f);
        });

        // The clicks are alike; the more there are, the louder the whole.
        Counter("Low", -43f, 6f, 70);
        Counter("Middle", -37.5f, 22f, 71);
        Counter("High", -32f, 80f, 72);

        void Body(string name, float loudness, Func<Track> recipe) => Add($"Body/{name}", loudness, () => recipe().HighPass(60f));
        void Counter(string name, float loudness, float clicksASecond, int seed) =>
            AddLoop($"Body/Counter{name}", loudness, () => Count(clicksASecond, seed));
    }

    /// <summary>Both feet, the weight above them, and all that hangs on straps.</summary>
    private static Track Land(int seed)
    {
        // Draws only the second foot's delay of 15 to 40 ms. The buckles use the Noise that
        // Scatter hands them, so they don't disturb it.
        var noise = new Noise(seed);
        Ringer buckle = Ringer.Spread(6, 1300f, 5200f, 0.05f, 0.02f, -0.3f, seed);
        return new Track(0.5f).Mix(Blows.Thud(92f, 0.09f, seed))
            .Mix(Blows.Thud(150f, 0.05f, seed + 1), noise.Between(0.015f, 0.04f), 0.6f)
            .Mix(Waves.Hiss(0.09f, seed + 2).BandPass(420f, 0.7f).Decay(0.002f, 0.08f).Full(), 0f, 0.5f)
            .Mix(Waves.Cloth(0.3f, seed + 3).Full(), 0.03f, 0.3f)
            .Mix(Blows.Scatter(seed + 4, 0.16f, 5, 1.3f, 1.6f, (own, i) =>
                buckle.Tuned(own.Between(0.9f, 1.2f)).Strike(0.15f, 0.05f, seed + i)), 0.05f, 0.12f)
            .Mix(Breathe(0.22f, false, 1f, seed + 5), 0.04f, 0.16f);
    }

    /// <summary>In through an open mouth and a narrow throat, out rounder, lower and longer.</summary>
    private static Track Breathe(float length, bool isInward, float force, int seed)
    {
        var noise = new Noise(seed + 3);
        float first = isInward ? 780f : 520f, second = isInward ? 1750f : 1250f, flutter = 0f;
        // The lowest resonance climbs from 0.9 to 1.15 of its value, for a breath in from 702 to
        // 897 Hz. Force weighs only the hiss at 4600 Hz: it makes a breath sharper, and callers
        // set its loudness when they mix it.
        return Mouth.Shape(Waves.Hiss(length, seed), t => [first * (0.9f + (0.25f * t / length)), second, 2700f, 3800f], 3.2f)
            .Full()
            .Mix(Waves.Hiss(length, seed + 50).BandPass(4600f, 0.7f).Full(), 0f, 0.12f * force)
            .Shape(t =>
            {
                // Air in a throat flutters. Without that it is wind.
                flutter += (noise.Signed() - flutter) * 0.0035f;
                // The flutter carries over from sample to sample, so this must run through time in
                // order. The floor of 0.2 keeps the breath from breaking off or turning over.
                // Halfway through, a breath in is 0.42 along its hump and one out 0.65, so the
                // latter peaks sooner.
                return MathF.Max(0.2f, 1f + (9f * flutter)) * Waves.Hump(MathF.Pow(t / length, isInward ? 1.25f : 0.62f), 1f,
                    1.3f);
            });
    }

    /// <summary>Two valves 0.3 s apart, with overtones up to 300 Hz: small speakers give nothing below 200.</summary>
    private static Track Beat(float round)
    {
        // In a round shorter than about 0.71 s the second valve moves closer: at 0.6 s it comes
        // after 0.25 s instead of 0.3.
        return new Track(round).Mix(Close(44f, 0.2f, 31), wraps: true)
            .Mix(Close(57f, 0.13f, 32), MathF.Min(0.3f, 0.42f * round), 0.7f, wraps: true);

        static Track Close(float tone, float fall, int seed) => new Track(0.28f).Add(t =>
        {
            float sum = 0f;
            foreach ((float overtone, float gain) in (ReadOnlySpan<(float, float)>)[(1f, 1f), (2.1f, 0.55f), (3.3f, 0.45f),
                (5.3f, 0.4f)])
            {
                sum += gain * MathF.Sin(t * tone * overtone * MathF.Tau);
            }

            // The first factor lets the tone in over some milliseconds, as a sudden start would
            // click; the second has all but silenced it by the time fall is over.
            return sum * (1f - MathF.Exp(-150f * t)) * MathF.Exp(-7f * t / fall);
        }).Mix(Waves.Hiss(0.1f, seed).BandPass(290f, 1.3f).LowPass(500f).Decay(0.012f, 0.09f).Full(), 0f, 0.5f)
            .Until(0.28f, 0.03f);
    }

    /// <summary>The first bite breaks it; the later ones grind, with fewer and duller grains and more that is wet.</summary>
    private static Track Eat(int chews, float crisp, int seed)
    {
        var noise = new Noise(seed);
        // Long enough for any number of chews: each moves on by 0.41 s at most, and the swallow
        // needs 0.12 + 0.42 s more, less than the 0.7 s added here.
        var track = new Track((0.42f * chews) + 0.7f);
        float at = 0f;
        for (int i = 0; i < chews; i++)
        {
            // What is left of the crispness: of 0.35 the fifth of five chews keeps 0.14, which
            // gives 18 grains instead of 28. Multiplying by the float first keeps i / chews from
            // being a whole-number division.
            float left = crisp * (1f - (0.75f * i / chews)), length = i == 0 ? 0.2f : 0.15f;
            Track bite = Waves.Grains(length, (int)(12f + (46f * left)), 0.009f, 1250f + (1100f * left), 1.1f, seed + i).Full()
                .Gain(0.3f + (0.7f * left))
                .Mix(Blows.Thud(165f, 0.045f, seed + i), 0f, 0.35f)
                .Mix(Liquid.Bubbles(length, 7, 1.4f, 4.5f, seed + i, rise: 0.02f), 0.05f, 0.14f + (0.12f * i / chews));
            track.Mix(bite.LowPass(3600f), at, noise.Between(0.7f, 0.9f));
            at += noise.Between(0.3f, 0.41f);
        }

        return track.Mix(Swallow(seed + 70), at + 0.12f, 0.7f);
    }

    /// <summary>
    /// Lasts 0.42 s, less than the 0.56 s between gulps in Drink, so that one is over before the
    /// next.
    /// </summary>
    private static Track Swallow(int seed) => new Track(0.42f).Mix(Blows.Thud(125f, 0.05f, seed), 0f, 0.55f)
        .Mix(Liquid.Bubble(9f, 0.06f), 0.05f, 0.5f)
        .Mix(Liquid.Bubble(6f), 0.11f, 0.22f)
        .Mix(Waves.Hiss(0.14f, seed).BandPass(700f, 1.4f).Decay(0.05f, 0.12f).Full(), 0.03f, 0.14f);

    /// <summary>Air comes back into the bottle after each gulp, and the emptier it is, the lower it answers.</summary>
    private static Track Drink(int gulps, int seed)
    {
        var noise = new Noise(seed);
        var track = new Track((0.56f * gulps) + 1f);
        for (int i = 0; i < gulps * 5; i++)
        {
            // Five steps make a gulp: step 0 swallows, 1 to 4 are bubbles. For i = 7 that is gulp
            // 1, bubble 2, at 0.56 + 0.15 + about 0.1 = 0.81 s.
            int gulp = i / 5, bubble = i % 5;
            track.Mix(bubble == 0 ? Swallow(seed + gulp) : Liquid.Bubble(noise.Between(8f, 12f) + gulp, 0.05f),
                (0.56f * gulp) + (bubble == 0 ? 0f : 0.15f + (bubble * noise.Between(0.045f, 0.055f))),
                    bubble == 0 ? 0.8f : 0.22f);
        }

        return track.Mix(Breathe(0.6f, false, 0.6f, seed), 0.56f * gulps, 0.16f);
    }

    private static Track Count(float clicksASecond, int seed)
    {
        const float round = 5f;
        var noise = new Noise(seed);
        var track = new Track(round);
        // Over the 5 s round, 6, 22 and 80 clicks a second make 30, 110 and 400. Each falls at a
        // random moment, so they bunch and leave gaps as a real counter's do.
        for (int i = 0; i < clicksASecond * round; i++)
        {
            track.Mix(Waves.Click(2300f, 0.012f, seed + i)
                .LowPass(5200f), noise.Next() * round, noise.Between(0.6f, 1f), wraps: true);
        }

        return track;
    }
}
