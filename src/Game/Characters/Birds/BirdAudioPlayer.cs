using Emberwold.Engine;

namespace Emberwold;

/// <summary>Has its bird sing now and then by day, while it sits.</summary>
public sealed class BirdAudioPlayer : Component
{
    private static readonly int s_sing = AnimatorController.Hash("Sing");
    private static readonly int s_isFlying = AnimatorController.Hash("Is flying");

    /// <summary>The bird is heard: as it sings, and when something has frightened it.</summary>
    [Authored] private GameEvent onSong = new();
    [Authored] private float minSingDelay = 0.5f;
    [Authored] private float maxSingDelay = 15f;

    /// <summary>How often a frightened one cries, from 0 to 1. Where many fly up together, a few do.</summary>
    [Authored] private float chanceToCry = 1f;

    private Animator? animator;

    /// <summary>It flies up.</summary>
    public void PlaySong()
    {
        if (Chance.Effects.Share < chanceToCry)
        {
            onSong.Raise();
        }
    }

    protected override void OnStarted()
    {
        animator = Entity.Get<Animator>();
        Wait();
    }

    private void Sing()
    {
        if (animator != null && !animator.GetBool(s_isFlying) && (TimeCounter.Instance == null || !TimeCounter.Instance.IsNight))
        {
            animator.SetTrigger(s_sing);
            onSong.Raise();
        }

        Wait();
    }

    private void Wait() => CallLater(nameof(Sing), Chance.Effects.Between(minSingDelay, maxSingDelay));
}
