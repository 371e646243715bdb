using System;

namespace Emberwold.Engine;

/// <summary>
/// Something that a state does once in each pass, at a share of it: a round slips into the magazine, a blade whistles. A state
/// that doesn't loop does it once.
/// </summary>
public abstract class PassBehaviour : StateBehaviour
{
    private int _done;

    /// <summary>0 is the beginning of a pass, 1 its end.</summary>
    protected abstract float Share { get; }

    public override void OnEntered(Animator animator, in StateInfo state) => _done = 0;

    public override void OnUpdated(Animator animator, in StateInfo state)
    {
        // A long frame may go past several.
        int due = (int)MathF.Floor(state.Time - Share) + 1;
        for (due = state.Loops ? due : Math.Min(due, 1); _done < due; _done++)
        {
            OnReached(animator, state);
        }
    }

    protected abstract void OnReached(Animator animator, in StateInfo state);
}
