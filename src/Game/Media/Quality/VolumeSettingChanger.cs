using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Lets events switch single effects on the picture, by the beginning of their names.</summary>
public sealed class VolumeSettingChanger : Component
{
    private static readonly PictureEffects[] profile =
    [
        PictureEffects.Glow, PictureEffects.Ripples, PictureEffects.Strokes, PictureEffects.Textures, PictureEffects.Blends,
    ];

    [Authored] private EffectVolume? volume;

    public void Enable(string item) => SetState(item, true);

    public void Disable(string item) => SetState(item, false);

    /// <summary>Of several effects that begin like this, only the first one changes.</summary>
    public void SetState(string name, bool state)
    {
        PictureEffects effect = Array.Find(profile, known => known.ToString().StartsWith(name, StringComparison.Ordinal));
        if (volume != null)
        {
            volume.Off = state ? volume.Off & ~effect : volume.Off | effect;
        }
    }
}
