using Emberwold.Engine;

namespace Emberwold;

/// <summary>A state of a weapon sounds once in each pass, at a share of it.</summary>
public sealed class PlayWeaponSound : PassBehaviour
{
    [Authored] private AudioClip? soundToPlay;
    [Authored] private float delay;
    [Authored] private float normalizedDelay;
    [Authored] private float volume = 1f;

    /// <summary>Only the first pass sounds.</summary>
    [Authored] private bool forceSingleTime;

    protected override float Share => normalizedDelay;

    protected override void OnReached(Animator animator, in StateInfo state)
    {
        if (state.Time < 1f || !forceSingleTime)
        {
            animator.Entity.Get<ISoundPlayer>().IfExists()?.PlaySound(soundToPlay, delay, volume);
        }
    }
}
