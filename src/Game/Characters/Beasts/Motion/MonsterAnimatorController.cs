using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells the animator how fast a monster really moves, whoever moves it.</summary>
public sealed class MonsterAnimatorController : Component
{
    [Authored] private string velocityName = "Velocity";

    private Animator? animator;
    private Vector3 previousPosition;

    protected override void OnStarted()
    {
        animator = Entity.GetInChildren<Animator>();
        previousPosition = Transform.Position;
    }

    protected override void OnEnabled()
    {
        UpdateManager.RegisterUpdateHandler(ShowVelocity);
        UpdateManager.RegisterLateUpdateHandler(NotePosition);
    }

    protected override void OnDisabled()
    {
        UpdateManager.UnregisterUpdateHandler(ShowVelocity);
        UpdateManager.UnregisterLateUpdateHandler(NotePosition);
    }

    private void ShowVelocity()
    {
        // During a talk time stands still, and a speed can't be worked out.
        if (animator != null && animator.IsLive && Time.Frame > 0f)
        {
            float speed = Vector3.Distance(Transform.Position, previousPosition) / Time.Frame;
            animator.SetFloat(velocityName, speed, 0.1f, Time.Frame);
        }
    }

    private void NotePosition() => previousPosition = Transform.Position;
}
