namespace Emberwold.Engine;

/// <summary>
/// Code that hangs on a state of a controller. Every animator has its own copies with their authored fields. Each enter is
/// followed by one exit, except when the animated entity is switched off or gets another controller.
/// </summary>
public abstract class StateBehaviour
{
    public virtual void OnEntered(Animator animator, in StateInfo state)
    {
    }

    /// <summary>Every frame while the state is on, also while it gives way to the next one.</summary>
    public virtual void OnUpdated(Animator animator, in StateInfo state)
    {
    }

    public virtual void OnLeft(Animator animator, in StateInfo state)
    {
    }
}
