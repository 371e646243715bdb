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

    private Animator? animator;

    public void PlaySong() => onSong.Raise();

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
            PlaySong();
        }

        Wait();
    }

    private void Wait() => CallLater(nameof(Sing), Chance.Effects.Between(minSingDelay, maxSingDelay));
}
