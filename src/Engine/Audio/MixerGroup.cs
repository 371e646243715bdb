using System;

namespace Emberwold.Engine;

/// <summary>
/// A branch of the mix, such as effects or music. Its loudness is that of its own fader, of the present snapshot, and of
/// the group above it.
/// </summary>
public sealed class MixerGroup : DataAsset
{
    public MixerGroup? parent;

    /// <summary>The name by which the fader is set from outside: <see cref="AudioMixer.SetParameter"/>.</summary>
    [GivesName("fader")] public string parameter = "";

    /// <summary>The fader in decibels; −80 and below is silence.</summary>
    [RunTimeOnly] public float Fader;

    internal MixerLevels Levels { get; set; } = MixerLevels.Open;

    /// <summary>The whole way up to the top group.</summary>
    internal MixerLevels GetTotal()
    {
        MixerLevels total = MixerLevels.Open;
        for (MixerGroup? group = this; group is not null; group = group.parent)
        {
            MixerLevels levels = group.Levels;
            total = new MixerLevels(
                total.Gain * levels.Gain * ToGain(group.Fader), total.Treble * levels.Treble, MathF.Max(total.Reverb, levels.Reverb));
        }

        return total;
    }

    internal static float ToGain(float decibels) => decibels <= -80f ? 0f : MathF.Pow(10f, decibels / 20f);
}
