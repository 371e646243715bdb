/*
 * Lets one event through, then shuts canTrigger until a routine opens it again in the next frame,
 * so further contacts before then raise nothing.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Raises one event for all contacts of a physics step.</summary>
public abstract class TriggerHandler : Component
{
    private bool canTrigger = true;

    protected override void OnEnabled() => canTrigger = true;

    protected void Pass(GameEvent raised)
    {
        if (!canTrigger)
        {
            return;
        }

        canTrigger = false;
        raised.Raise();
        // The event may switch the entity off; OnEnabled then rearms instead.
        if (Entity.IsActive)
        {
            StartRoutine(Rearm());
        }
    }

    private IEnumerator<Wait> Rearm()
    {
        yield return Wait.NextFrame;
        canTrigger = true;
    }
}
