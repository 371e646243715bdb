using System;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A voice as bodies make it: folds that open and close, breath that hisses between them, and above them the hollows of a mouth.
/// People and beasts differ only by numbers.
/// </summary>
internal sealed class Throat
{
    /// <summary>Hertz over time.</summary>
    public required Func<float, float> Pitch { get; init; }

    /// <summary>0 to 1 over time: how much the folds sound.</summary>
    public required Func<float, float> Voice { get; init; }

    public Func<float, float> Breath { get; init; } = _ => 0.03f;

    /// <summary>0 hums with hardly an overtone, 1 presses all of them out.</summary>
    public Func<float, float> Effort { get; init; } = _ => 0.5f;

    /// <summary>How much longer or shorter a wave may be than the last: 0.006 in health, 0.03 hoarse, 0.1 in a growl.</summary>
    public float Uneven { get; init; } = 0.006f;

    /// <summary>The same for their strength.</summary>
    public float Shaky { get; init; } = 0.04f;

    /// <summary>How much weaker every second wave is, which makes a voice rough.</summary>
    public Func<float, float> Rough { get; init; } = _ => 0f;

    /// <param name="length">In seconds.</param>
    /// <param name="seed">Of the breath and of all that is uneven.</param>
    /// <param name="width">Of the hollows: 1 for clear vowels, 2 for muzzles and feathers.</param>
    /// <param name="hollows">Their frequencies over time, lowest first.</param>
    /// <param name="size">Of the mouth, against that of a man.</param>
    public Track Sound(float length, int seed, float width, Func<float, float[]> hollows, float size = 1f)
    {
        return Mouth.Shape(MakeFlow(length, seed), hollows, width, size).Full();
    }

    private Track MakeFlow(float length, int seed)
    {
        var noise = new Noise(seed);
        float phase = 0f, stretch = 1f, strength = 1f, soft = 0f, softer = 0f, lastHiss = 0f;
        bool isSecond = false;
        return new Track(length).Add(t =>
        {
            phase += Pitch(t) * stretch / Track.Rate;
            if (phase >= 1f)
            {
                phase -= MathF.Floor(phase);
                isSecond = !isSecond;
                float rough = isSecond ? Rough(t) : 0f;
                stretch = (1f + (1.7f * Uneven * noise.Signed())) * (1f + (0.12f * rough));
                strength = (1f + (1.7f * Shaky * noise.Signed())) * (1f - rough);
            }

            // What leaves the lips is the slope of the flow: up slowly, down fast, and nothing while the folds are closed.
            float effort = Math.Clamp(Effort(t), 0f, 1f), closes = 0.78f - (0.3f * effort), top = 0.64f * closes;
            float slope = phase >= closes ? 0f
                : phase < top ? MathF.PI / (2f * top) * MathF.Sin(MathF.PI * phase / top)
                : -MathF.PI / (2f * (closes - top)) * MathF.Sin(MathF.PI / 2f * (phase - top) / (closes - top));

            // A soft voice closes softly.
            float opens = 1f - MathF.Exp(-MathF.Tau * (1000f + (6500f * effort * effort)) / Track.Rate);
            soft += ((slope * strength) - soft) * opens;
            softer += (soft - softer) * MathF.Min(1f, opens * 3f);

            float raw = noise.Signed(), hiss = raw - (0.6f * lastHiss), voice = Voice(t);
            lastHiss = raw;
            return (0.16f * softer * voice) + (hiss * Breath(t) * (voice > 0.05f && phase >= closes ? 0.35f : 1f));
        });
    }
}
