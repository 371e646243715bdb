using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Takes the controls from the player or gives them back. "Enabled" is the lock, not the control.</summary>
[Phrase("lock input", Sets = "stateToBeSet: Enabled")]
[Phrase("unlock input", Sets = "stateToBeSet: Disabled")]
[Phrase("switch input", Sets = "stateToBeSet: Toggle")]
public sealed class SetInputState : Action, IOnEnterHandler
{
    [Authored] private State stateToBeSet;

    public enum State
    {
        Enabled = 0,
        Disabled = 1,
        Toggle = 2,
    }

    public void OnEnter(Transition? transition)
    {
        EventManager hub = EventManager.Instance;
        if (stateToBeSet == State.Enabled || (stateToBeSet == State.Toggle && !hub.IsInputFreezed))
        {
            hub.LockInput(Player.Instance);
        }
        else
        {
            hub.UnlockInput(Player.Instance);
        }
    }
}
