/*
 * Builds the gun, handling, impact and explosion sounds out of the blocks in Waves and writes each
 * one as a track. Make holds the recipes and keeps no state between them. Near and far shots share
 * MakeShot, and the rub of clothing comes from Cloth. Each recipe chains its layers first and
 * calls Finish last, just before the track is written.
 */
using System;

namespace Emberwold.ContentBuilder;

/// <summary>Shots, hits and the handling of arms.</summary>
internal sealed class WeaponSounds : IContentMaker
{
    public void Make(ContentOutput output)
    {
        // The number names the file and also seeds the noise, so the three variants share a recipe
        // but differ in their hiss.
        for (int i = 1; i <= 3; i++)
        {
            Track.Write(output, $"Weapons/PistolShot{i}", MakeShot(i, 72f, 0.16f).Space(1.3f, 0.28f, 0.05f, i).Finish(0.9f));
            // Seeds are moved by 10 and 20 so that a far shot isn't the near one dulled. The
            // second LowPass comes after Space, so it dulls the echo too.
            Track.Write(output, $"Weapons/PistolShotFar{i}", MakeShot(i + 10, 62f, 0.2f).LowPass(850f)
                .Space(2.4f, 0.9f, 0.02f, i + 20).LowPass(1300f).Finish(0.42f));
        }

        Track.Write(output, "Weapons/DryClick", Waves.Click(1900f, 0.05f, 3).Mix(Waves.Click(900f, 0.04f, 4), 0.006f, 0.5f).Finish(0.25f));
        Track.Write(output, "Weapons/Draw", Cloth(0.28f, 6).Mix(Waves.Click(1500f, 0.06f, 7), 0.2f, 0.35f).Finish(0.22f));
        Track.Write(output, "Weapons/PutAway", Cloth(0.34f, 8).Mix(Waves.Thump(120f, 0.07f, 9), 0.24f, 0.4f).Finish(0.2f));

        // The moments are those of the reload clip: magazine out, new one in, slide forward.
        Track.Write(output, "Weapons/PistolReload", new Track(1.5f)
            .Mix(Waves.Click(1300f, 0.05f, 10), 0.22f, 0.8f)
            .Mix(Waves.Hiss(0.1f, 11).BandPass(2600f, 2f).Decay(0.03f, 0.08f), 0.28f, 0.7f)
            .Mix(Cloth(0.3f, 12), 0.5f, 0.4f)
            .Mix(Waves.Hiss(0.07f, 13).BandPass(2100f, 2f).Decay(0.03f, 0.05f), 0.88f, 0.7f)
            .Mix(Waves.Click(760f, 0.07f, 14).Mix(Waves.Thump(190f, 0.04f, 15)), 0.96f)
            .Mix(Waves.Click(1650f, 0.08f, 16).Mix(Waves.Click(640f, 0.06f, 17), 0.012f), 1.1f, 1.1f).Finish(0.4f));

        for (int i = 1; i <= 3; i++)
        {
            Track.Write(output, $"Impacts/Wood{i}", Waves.Struck(0.13f, i, 310f, 560f, 940f)
                .Mix(Waves.Hiss(0.05f, i).BandPass(1700f, 0.8f).Decay(0.0005f, 0.05f)).Finish(0.4f));
            Track.Write(output, $"Impacts/Metal{i}", Waves.Struck(0.5f, i, 870f, 1490f, 2380f, 3720f)
                .Mix(Waves.Hiss(0.03f, i).HighPass(1500f).Decay(0.0003f, 0.03f)).Finish(0.36f));
            // The hiss lasts only 0.09 s. Longer makes room up to 0.4 s for the grains, which run
            // from 0.05 to 0.35 s.
            Track.Write(output, $"Impacts/Stone{i}", Waves.Hiss(0.09f, i).BandPass(2300f, 0.7f).Decay(0.0004f, 0.07f)
                .Longer(0.4f).Mix(Waves.Grains(0.3f, 22, 0.014f, 2400f, 1.5f, i), 0.05f, 0.5f).Finish(0.42f));
            Track.Write(output, $"Impacts/Earth{i}", Waves.Thump(110f, 0.12f, i).Longer(0.35f)
                .Mix(Waves.Grains(0.28f, 30, 0.02f, 1300f, 0.9f, i), 0.02f, 0.5f).Finish(0.42f));
            Track.Write(output, $"Impacts/Flesh{i}", Waves.Thump(130f, 0.09f, i)
                .Mix(Waves.Hiss(0.08f, i).BandPass(700f, 0.9f).Decay(0.002f, 0.07f), 0f, 0.6f).Finish(0.4f));
        }

        // The low-pass falls from 5290 to about 730 within 0.3 s. Drive comes before the grains
        // are mixed in, so it works on hiss and glide alone; the debris then runs from 0.25 to
        // 2.35 s, inside the 2.6 s.
        Track blast = Waves.Hiss(1.6f, 50).Filter(FilterKind.Low, t => 90f + (5200f * MathF.Exp(-t * 7f)), 0.8f).Decay(0.003f, 1.5f)
            .Mix(Waves.Glide(0.9f, 95f, 28f, 0.5f).Decay(0.004f, 0.8f), 0f, 1.4f)
            .Drive(2.6f).Longer(2.6f)
            .Mix(Waves.Grains(2.1f, 90, 0.03f, 1500f, 1.2f, 51).Shape(t => MathF.Exp(-t * 1.4f)), 0.25f, 0.3f);
        Track.Write(output, "Weapons/Explosion", blast.Space(2.2f, 0.4f, 0.07f, 52).Finish(0.95f));
    }

    /// <summary>
    /// A half sine opens the band from 1500 to 2900 and lifts the loudness to 0.6 in the middle.
    /// The 18 grains don't grow with the length, so a longer rub sounds sparser.
    /// </summary>
    internal static Track Cloth(float length, int seed)
    {
        return Waves.Hiss(length, seed).Filter(FilterKind.Band, t => 1500f + (1400f * MathF.Sin(t / length * MathF.PI)), 0.7f)
            .Shape(t => MathF.Pow(MathF.Sin(t / length * MathF.PI), 1.5f) * 0.6f)
            .Mix(Waves.Grains(length, 18, 0.02f, 2300f, 0.8f, seed), 0f, 0.25f).LowPass(3200f).LowPass(4500f);
    }

    private static Track MakeShot(int seed, float body, float length)
    {
        // The filter closes from 9380 to about 830 in the first 0.1 s: a sharp crack, then a dull
        // tail.
        Track crack = Waves.Hiss(length * 1.6f, seed)
            .Filter(FilterKind.Low, t => 380f + (9000f * MathF.Exp(-t * 30f)), 0.8f).Decay(0.0004f, length * 1.5f);
        // The bend of 0.35 puts most of the drop early: for a body of 72 the tone starts at 187
        // and is down to about 136 after a tenth of the time.
        return crack.Mix(Waves.Glide(length, body * 2.6f, body, 0.35f).Decay(0.001f, length), 0f, 0.9f).Drive(3.5f);
    }
}
