using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside an animator: trunk and head turn to something, as far as a body can. For makers of levels: see BodyYard.
/// </summary>
public sealed class AimIKHandler : Component, IAnimatorGoals
{
    /// <summary>The layer of the animator in whose turn that happens.</summary>
    [Authored] private int layer;
    [Authored] private Transform? theTarget;

    public void OnSetGoals(Animator animator, int layer)
    {
        if (layer == this.layer && theTarget != null)
        {
            animator.SetLookAt(theTarget.Position, 1f, 1f);
        }
    }

    public void SetLook(Transform? target) => theTarget = target;
}
