/*
 * Pulling the trigger sets the barrels turning and starts a routine that hands the pull on to the
 * base only when they report ready. Letting go switches them off, drops that routine and ends the
 * fire.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Fires only once its barrels turn fast enough.</summary>
public sealed class MiniGun : MachineGun
{
    private Barrels? barrels;
    private Routine? waiting;

    public override void Use(bool enable)
    {
        if (barrels == null)
        {
            barrels = Entity.GetInChildren<Barrels>(includeInactive: true)!;
        }

        barrels.IsActive = enable;
        // Without this, a pull let go during the spin-up would still fire later.
        if (waiting is not null)
        {
            StopRoutine(waiting);
            waiting = null;
        }

        if (enable)
        {
            waiting = StartRoutine(WaitForBarrels(barrels));
        }
        else
        {
            base.Use(false);
        }
    }

    private IEnumerator<Wait> WaitForBarrels(Barrels turning)
    {
        while (!turning.IsReady)
        {
            yield return Wait.NextFrame;
        }

        base.Use(true);
    }
}
