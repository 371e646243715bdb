/*
 * Starts an animation state on a scene object when the node is entered, then tells through IsReady
 * whether the wait is over. OnEnter finds the Animator, stores the hash of the state and plays it;
 * IsReady compares the layer's present state with that hash. They share inState, which records
 * that the wanted state was seen since the last entry.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Plays a state of an object's animations, and keeps its node until that has come far enough or was left.</summary>
[Phrase("play {animationName} on {target} [from {startNormalizedTime} to {waitForNormalized}]", Sets = "waitForNormalized: 1")]
[Phrase(
    "play {animationName} in layer {layer} on {target} [from {startNormalizedTime} to {waitForNormalized}]",
    Sets = "waitForNormalized: 1")]
public sealed class PlayAnimation : Action, IOnEnterHandler, IContinuousAction
{
    [Authored] private SceneObjectReference target = new();
    [Authored, UsesName("state of an animation")] private string animationName = "";
    [Authored] private int layer;
    [Authored] private float startNormalizedTime;
    [Authored] private float waitForNormalized;

    private Animator? animator;
    private int hash;
    private bool inState;

    public bool IsReady
    {
        get
        {
            // Without an animator there is nothing to wait for, so the node isn't held up.
            if (animator == null)
            {
                return true;
            }

            StateInfo state = animator.GetState(layer);
            // A different state means "not begun yet" before the wanted one was seen, and "already
            // left" afterwards.
            if (state.NameHash != hash)
            {
                return inState;
            }

            inState = true;
            // With waitForNormalized at 1, a time of 0.98 still waits and 1.0 is ready.
            return state.Time >= waitForNormalized;
        }
    }

    public void OnEnter(Transition? transition)
    {
        if (animator == null)
        {
            animator = target.Object.IfExists()?.Get<Animator>();
        }

        if (animator != null)
        {
            hash = AnimatorController.Hash(animationName);
            animator.Play(animationName, layer, startNormalizedTime);
            // Reset on entry, or a replay would count as left before it had begun.
            inState = false;
        }
    }
}
