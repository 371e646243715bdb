using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A state of an animation plays a flat clip once in each pass. It ends early when the animated object is switched off.
/// </summary>
public sealed class Play2DSound : PassBehaviour
{
    [Authored] private AudioClip? soundToPlay;

    /// <summary>0 to 1 of a pass.</summary>
    [Authored] private float normalizedDelay;
    [Authored] private float volume = 1f;

    /// <summary>Plays the sound in the first pass of a looping clip only.</summary>
    [Authored] private bool forceSingleTime;

    /// <summary>Drawn anew each time.</summary>
    [Authored] private RangedFloat pitch = new(0f, 4f, 1f, 1f);
    [Authored] private MixerGroup? group;

    protected override float Share => normalizedDelay;

    protected override void OnReached(Animator animator, in StateInfo state)
    {
        if ((state.Time < 1f || !forceSingleTime) && Sound2DPlayer.Instance.IfExists() is { } player)
        {
            float drawn = Chance.Effects.Between(pitch.MinValue, pitch.MaxValue);
            player.PlayWhileEnabled(player.PlaySound(soundToPlay, volume, drawn, group), animator.Entity);
        }
    }
}
