/*
 * Turns the head to one thing and lays a hand on another whenever the animator asks for goals;
 * subclasses only choose which hand and what it holds.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What <see cref="IKControlLeft"/> and <see cref="IKControlRight"/> have in common.</summary>
public abstract class IKControl : Component, IAnimatorGoals
{
    public bool ikActive;

    [Authored] private Transform? lookObj;

    protected abstract Transform? Held { get; }

    protected abstract Limb Hand { get; }

    /// <summary>
    /// Ignores the layer, so each call sets the same goals.
    /// </summary>
    public void OnSetGoals(Animator animator, int layer)
    {
        if (!ikActive)
        {
            return;
        }

        if (lookObj != null)
        {
            animator.SetLookAt(lookObj.Position, 1f);
        }

        // Independent of the look: either may be missing.
        if (Held.IfExists() is { } held)
        {
            animator.SetGoal(Hand, held.Position, 1f);
            animator.SetGoal(Hand, held.Rotation, 1f);
        }
    }
}
