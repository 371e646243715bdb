/*
 * Init readies the grenade in the hand, and OnThrow starts two routines side by side: Burn waits
 * out the fuse, explodes and gives the entity back to the pool, while Warn repeats the warning.
 * Contacts after the throw warn as well, between those rounds.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Emberwold.Weaponry;

namespace Emberwold;

/// <summary>Explodes some seconds after it was thrown. Who fights by a mind of his own sees it and runs.</summary>
public sealed class Grenade : Component, IInitializableThrowable, IThrowHandler
{
    /// <summary>How far they run.</summary>
    [Authored] private float distanceToRunAway = 12f;
    [Authored] private float warningRadius = 15f;

    /// <summary>Seconds from the throw.</summary>
    [Authored] private float delay = 5f;
    [Authored] private float warnDelay = 0.5f;
    [Authored] private Entity? instantiateOnBang;

    private bool isThrown;

    public static ControllerScript? Controller => ControllerScript.CurrentController;

    public void Init()
    {
        // The pool hands out used grenades, whose flag may still be set from the last throw.
        isThrown = false;
        RigidBody body = Entity.Get<RigidBody>()!;
        // Keeps physics from moving it while it hangs on the hand; Thrower.ThrowObject clears this
        // before it calls OnThrow.
        body.IsKinematic = true;
        body.IsContinuous = true;
    }

    public void OnThrow()
    {
        isThrown = true;
        StartRoutine(Burn());
        StartRoutine(Warn());
    }

    public void WarnImmediately()
    {
        ControllerScript? controller = Controller;
        if (controller == null)
        {
            return;
        }

        for (int i = 0; i < controller.currentTargets.Count; i++)
        {
            Target target = controller.currentTargets[i];
            // Compares squares, which saves a root: with a radius of 15, a target is warned below
            // 225, and one at exactly 15 is not.
            if (target.transform != null
                && Vector3.DistanceSquared(target.transform.Position, Transform.Position) < warningRadius * warningRadius)
            {
                target.targetScript.WarnOfGrenade(Transform, distanceToRunAway);
            }
        }
    }

    protected override void OnContact(in Contact contact)
    {
        // Touching something while still in the hand warns nobody.
        if (isThrown)
        {
            WarnImmediately();
        }
    }

    private IEnumerator<Wait> Burn()
    {
        yield return Wait.Seconds(delay);
        Entity.Get<Explosive>()!.Explode(null, Player.Instance.IfExists()?.Entity.Get<TargetScript>());
        if (instantiateOnBang != null)
        {
            Pool.Instance.Get(instantiateOnBang, Transform.Position, Quaternion.Identity);
        }

        // Comes last, since the explosion and the spawned effect still need the grenade's entity
        // and place.
        Pool.Instance.ReturnToPool(Entity);
    }

    private IEnumerator<Wait> Warn()
    {
        while (true)
        {
            // Warns before waiting, so the first warning goes out with the throw and the next
            // about half a second later.
            WarnImmediately();
            yield return Wait.Seconds(warnDelay);
        }
    }
}
