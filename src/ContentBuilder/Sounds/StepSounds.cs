using System;

namespace Emberwold.ContentBuilder;

/// <summary>Footsteps: a heel and a sole on each surface, five variants, so that walking doesn't tick like a clock.</summary>
internal sealed class StepSounds : IContentMaker
{
    private const int Variants = 5;
    private const float Peak = 0.32f;

    /// <summary>Short hard steps sound as loud as soft ones only with higher peaks.</summary>
    private const float HardPeak = 0.42f;

    public void Make(ContentOutput output)
    {
        Make(output, "Grass", seed => Sole(seed, 0.16f, 26, 3100f, 0.9f).Mix(Waves.Thump(85f, 0.09f, seed), 0f, 0.55f));
        Make(output, "Dirt", seed => Sole(seed, 0.14f, 34, 1900f, 1.2f).Mix(Waves.Thump(95f, 0.08f, seed), 0f, 0.9f));
        Make(output, "Gravel", seed => Sole(seed, 0.2f, 70, 2700f, 2.2f).Mix(Waves.Thump(110f, 0.06f, seed), 0f, 0.5f));
        Make(output, "Wood", seed => Waves.Struck(0.11f, seed, 168f, 297f, 541f, 866f)
            .Mix(Waves.Thump(120f, 0.06f, seed), 0f, 0.7f)
            .Mix(Sole(seed, 0.09f, 10, 1500f, 1f), 0.02f, 0.25f).LowPass(2600f));
        Make(output, "Stone", seed => Waves.Hiss(0.05f, seed).BandPass(1150f, 1.1f).Decay(0.001f, 0.045f)
            .Mix(Waves.Thump(140f, 0.05f, seed), 0f, 0.6f)
            .Longer(0.16f).Mix(Sole(seed, 0.1f, 14, 2300f, 1f), 0.04f, 0.35f), HardPeak);
        Make(output, "Metal", seed => Waves.Struck(0.22f, seed, 212f, 523f, 838f, 1290f, 2110f)
            .Mix(Waves.Thump(130f, 0.05f, seed), 0f, 0.9f).LowPass(3800f), HardPeak);
    }

    private static void Make(ContentOutput output, string surface, Func<int, Track> recipe, float peak = Peak)
    {
        for (int i = 1; i <= Variants; i++)
        {
            int seed = (surface.Length * 131) + surface[0] + (i * 17);
            float loudness = new Noise(seed).Between(0.82f, 1f);
            Track.Write(output, $"Steps/{surface}{i}", recipe(seed).HighPass(55f).LowPass(5200f).Finish(peak * loudness));
        }
    }

    /// <summary>The sole rolls from heel to toe: two waves of grains.</summary>
    private static Track Sole(int seed, float length, int grains, float frequency, float resonance)
    {
        return new Track(length + 0.06f)
            .Mix(Waves.Grains(length * 0.6f, grains / 2, 0.02f, frequency * 0.8f, resonance, seed))
            .Mix(Waves.Grains(length * 0.7f, grains, 0.016f, frequency, resonance, seed + 500), length * 0.3f, 0.8f);
    }
}
