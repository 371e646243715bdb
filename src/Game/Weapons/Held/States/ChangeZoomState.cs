/*
 * Tells the hub once, on entering or on leaving an animator state, whether zoom is allowed, as the
 * authored value picks.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Allows or forbids aiming at one moment of a state.</summary>
public sealed class ChangeZoomState : StateBehaviour
{
    [Authored] private ZoomState newZoomState = ZoomState.DisallowedOnEnter;

    public enum ZoomState
    {
        AllowedOnEnter = 0,
        DisallowedOnEnter = 1,
        AllowedOnExit = 2,
        DisallowedOnExit = 3,
    }

    public override void OnEntered(Animator animator, in StateInfo state)
    {
        Send(ZoomState.AllowedOnEnter, ZoomState.DisallowedOnEnter);
    }

    public override void OnLeft(Animator animator, in StateInfo state)
    {
        Send(ZoomState.AllowedOnExit, ZoomState.DisallowedOnExit);
    }

    private void Send(ZoomState allowed, ZoomState disallowed)
    {
        // With DisallowedOnExit, entering matches neither argument and sends nothing; leaving
        // matches the second and sends false. AllowedOnExit sends true there.
        if (newZoomState == allowed || newZoomState == disallowed)
        {
            EventManager.Instance.SendZoomAllowmentStateChanged(newZoomState == allowed);
        }
    }
}
