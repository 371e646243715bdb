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

    /// <summary>Hurt, without words: the pitch leaps up at once and falls, and the mouth closes.</summary>
    public Track Cry(float length, int seed)
    {
        float leap = 0.75f + (0.12f * (seed % 3));
        float Force(float t) => MathF.Min(1f, t / 0.025f) * MathF.Pow(MathF.Max(0f, 1f - (t / length)), 0.8f);
        var throat = new Throat
        {
            Pitch = t => Pitch * (1f + (leap * MathF.Min(1f, t / 0.05f) * MathF.Exp(-1.6f * t / length))),
            Voice = Force,
            Breath = t => 0.05f + (0.12f * t / length * Force(t)),
            Effort = t => 0.85f * Force(t),
            Uneven = 0.045f + Hoarse,
            Shaky = 0.25f,
            Rough = t => 0.3f * t / length,
        };
        return throat.Sound(length, seed + (int)Pitch, 1.2f, t =>
        {
            float closed = t / length;
            return [(740f - (330f * closed)) / Size, (1250f - (150f * closed)) / Size, 2500f / Size, 3450f / Size, 4400f / Size];
        }, Size).Until(length, 0.015f);
    }
}
