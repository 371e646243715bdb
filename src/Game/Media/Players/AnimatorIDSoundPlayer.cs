using Emberwold.Engine;

namespace Emberwold;

/// <summary>A state of an animation plays, once in each pass, a sound that the animated object knows by name.</summary>
public sealed class AnimatorIDSoundPlayer : PassBehaviour
{
    /// <summary>0 to 1 of a pass.</summary>
    [Authored] private float normalizedDelay = 0.1f;
    [Authored, UsesName("sound")] private string id = "";

    /// <summary>Seconds.</summary>
    [Authored] private float delay;
    [Authored] private float volume = 1f;

    protected override float Share => normalizedDelay;

    protected override void OnReached(Animator animator, in StateInfo state)
    {
        bool isMuted = AudioManager.Instance != null && AudioManager.Instance.MuteOn;
        animator.Entity.Get<IIDSoundPlayer>().IfExists()?.PlaySound(id, delay, isMuted ? 0f : volume);
    }
}
