using Emberwold.Engine;

namespace Emberwold;

/// <summary>Hangs on a state of an animation, and allows or forbids the <see cref="ToPanel"/> when it begins or ends.</summary>
public sealed class ChangeTopPanelState : StateBehaviour
{
    [Authored] private ZoomState newState = ZoomState.DisallowedOnEnter;

    public enum ZoomState
    {
        AllowedOnEnter = 0,
        DisallowedOnEnter = 1,
        AllowedOnExit = 2,
        DisallowedOnExit = 3,
    }

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        if (newState is ZoomState.AllowedOnEnter or ZoomState.DisallowedOnEnter)
        {
            EventManager.Instance.SendTopPanelStateChanged(newState == ZoomState.AllowedOnEnter);
        }
    }

    public override void OnLeft(Animator animator, in StateInfo state)
    {
        if (newState is ZoomState.AllowedOnExit or ZoomState.DisallowedOnExit)
        {
            EventManager.Instance.SendTopPanelStateChanged(newState == ZoomState.AllowedOnExit);
        }
    }
}
