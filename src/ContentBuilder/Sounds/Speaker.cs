using System;

namespace Emberwold.ContentBuilder;

/// <summary>By what one knows a voice.</summary>
/// <param name="Name">The folder of its sounds.</param>
/// <param name="Pitch">Hertz in the middle of a calm sentence.</param>
/// <param name="Tune">The share by which the pitch moves around it.</param>
/// <param name="Size">The mouth's length against a man's.</param>
/// <param name="Pace">Syllables a second.</param>
/// <param name="Breath">Air beside the tone.</param>
/// <param name="Hoarse">How uneven the waves are.</param>
/// <param name="Trembles">The share by which pitch and strength shake.</param>
internal sealed record Speaker(
    string Name, float Pitch, float Tune, float Size, float Pace, float Breath, float Hoarse, float Trembles)
{
    /// <summary>The three at the valley's fire, whom nobody takes for one another.</summary>
    public static Speaker Ida { get; } = new("Ida", 188f, 0.24f, 0.87f, 6f, 0.035f, 0.007f, 0.004f);

    public static Speaker Marek { get; } = new("Marek", 98f, 0.13f, 1.06f, 4.4f, 0.02f, 0.024f, 0.003f);

    public static Speaker Berg { get; } = new("Berg", 132f, 0.2f, 0.98f, 3.7f, 0.06f, 0.013f, 0.03f);

    /// <summary>Whom one meets on the way, and who only has a word for one.</summary>
    public static Speaker[] Talkers { get; } =
    [
        new("Anselm", 94f, 0.11f, 1.05f, 3.6f, 0.075f, 0.03f, 0.012f),
        new("Edda", 172f, 0.13f, 0.92f, 5.4f, 0.02f, 0.012f, 0.002f),
        new("Emil", 262f, 0.3f, 0.8f, 5.8f, 0.04f, 0.006f, 0.006f),
        new("Jana", 205f, 0.16f, 0.9f, 4.2f, 0.09f, 0.008f, 0.004f),
        new("Kolb", 141f, 0.28f, 0.98f, 6.6f, 0.035f, 0.016f, 0.008f),
        new("Otto", 112f, 0.24f, 1.03f, 4.6f, 0.04f, 0.02f, 0.035f),
        new("Petra", 226f, 0.2f, 0.88f, 5f, 0.03f, 0.007f, 0.003f),
        new("Silas", 126f, 0.3f, 1f, 6.2f, 0.03f, 0.01f, 0.004f),
    ];

    /// <summary>Those who shout in fights.</summary>
    public static Speaker[] Fighters { get; } =
    [
        new("Raider1", 88f, 0.16f, 1.09f, 4.9f, 0.03f, 0.04f, 0.003f),
        new("Raider2", 146f, 0.27f, 0.95f, 6.3f, 0.03f, 0.022f, 0.005f),
        new("Raider3", 204f, 0.22f, 0.88f, 5.6f, 0.05f, 0.03f, 0.004f),
        new("Picker", 124f, 0.19f, 1.01f, 5.1f, 0.085f, 0.014f, 0.004f),
        new("Warden", 108f, 0.13f, 1.04f, 4.7f, 0.02f, 0.012f, 0.002f),
    ];

    /// <summary>Whoever plays.</summary>
    public static Speaker Player { get; } = new("Player", 118f, 0.15f, 1f, 5f, 0.04f, 0.01f, 0f);

    /// <summary>
    /// Hurt, without words: the folds are pressed shut, burst open, and the pitch shoots up and falls by an octave while the
    /// mouth closes. What is left of the air comes after.
    /// </summary>
    public Track Cry(float length, int seed)
    {
        var noise = new Noise((seed * 91) + 5);
        float leap = noise.Between(0.5f, 1.15f), top = noise.Between(0.12f, 0.3f) * length, ends = noise.Between(0.5f, 0.75f),
            open = noise.Between(0f, 1f), wander = 0f;
        float Force(float t) => MathF.Min(1f, t / 0.008f) * MathF.Pow(Math.Clamp(1f - (t / length), 0f, 1f), 0.55f);
        float Tune(float t) => t < top ? float.Lerp(0.9f, 1f + leap, MathF.Sin(t / top * MathF.PI / 2f))
            : float.Lerp(1f + leap, ends, MathF.Pow((t - top) / (length - top), 0.75f));
        var throat = new Throat
        {
            Pitch = t =>
            {
                wander = (0.9985f * wander) + (0.0022f * noise.Signed());
                return Pitch * Tune(MathF.Min(t, length)) * (1f + wander);
            },
            Voice = t => t < 0.82f * length ? Force(t) : Force(t) * MathF.Max(0f, (length - t) / (0.18f * length)),
            Breath = t => (0.3f * MathF.Exp(-t / 0.012f)) + 0.04f
                + (0.16f * Waves.Hump(t - (0.55f * length), 0.75f * length, 1f)),
            Effort = t => 0.95f * Force(t),
            Uneven = 0.022f + Hoarse,
            Shaky = 0.12f,
            Rough = t => t > 0.6f * length ? 0.35f : 0.05f,
        };

        // From an open "a" or a round "o" to lips that are nearly shut.
        return throat.Sound(length * 1.3f, seed + (int)Pitch, 1.1f, t =>
        {
            float closed = MathF.Pow(Math.Clamp(t / length, 0f, 1f), 1.4f), first = float.Lerp(560f, 800f, open),
                second = float.Lerp(950f, 1350f, open);
            return [float.Lerp(first, 320f, closed) / Size, float.Lerp(second, 1050f, closed) / Size, 2500f / Size, 3450f / Size,
                4400f / Size];
        }, Size).Until(length * 1.3f, 0.03f);
    }
}
