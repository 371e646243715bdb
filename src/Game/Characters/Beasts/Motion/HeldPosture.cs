using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// While this is on, a creature takes up a posture whenever it stands still: a parameter of its animator is true.
/// </summary>
public sealed class HeldPosture : Component
{
    [Authored] private Animator animator = null!;
    [Authored] private AnimatorKey posture = new();

    protected override void OnEnabled() => animator.SetBool(posture.Hash, true);

    protected override void OnDisabled()
    {
        if (animator != null)
        {
            animator.SetBool(posture.Hash, false);
        }
    }
}
