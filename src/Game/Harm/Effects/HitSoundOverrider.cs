using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What a blow sounds like on the thing that has this, or on all things whose effect of hits has it. Without a clip one
/// hears nothing.
/// </summary>
public sealed class HitSoundOverrider : Component
{
    [Authored] private WeaponType type;

    /// <summary>Chance takes one.</summary>
    [Authored] private AudioClip[] clips = [];

    public WeaponType Type => type;

    public AudioClip? Clip => clips.Length == 0 ? null : clips[Chance.Effects.Below(clips.Length)];
}
