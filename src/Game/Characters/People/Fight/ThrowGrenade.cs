/*
 * Runs a throw as one timed routine: the grenade is copied into the hand, released after
 * grenadeDelay, and the behaviour ends when the rest of the animation is over. Release serves both
 * the throw and the interruption handled in OnEndBehaviour, and currentGrenade tells whether there
 * is still one to let go.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Takes a grenade into the hand and lets it fly to where the brain wants it.</summary>
public sealed class ThrowGrenade : CustomAIBehaviour
{
    private Entity? currentGrenade;
    private Routine? toss;

    public override bool IsReaction => true;

    public override void OnBehaviourStart()
    {
        StopRoutine(toss);
        toss = StartRoutine(TossGrenade());
    }

    /// <summary>A thrower who is interrupted drops the grenade at his feet, with its fuse burning.</summary>
    public override void OnEndBehaviour()
    {
        StopRoutine(toss);
        if (currentGrenade != null)
        {
            Release(currentGrenade.Transform.Position);
        }

        baseScript.animationScript.StartRot();
        rotateToAimGunScript.Activate();
        baseScript.SetRunSpeed();
    }

    private IEnumerator<Wait> TossGrenade()
    {
        TargetVector = myTransform.Position;
        rotateToAimGunScript.Deactivate();
        baseScript.animationScript.StopRot();
        baseScript.animationScript.PlayGrenadeAnimation();
        Transform hand = baseScript.grenadeSpawn;
        currentGrenade = baseScript.grenadeTemplate.Copy(hand.Position, hand.Rotation, hand.Entity);
        yield return Wait.Seconds(baseScript.grenadeDelay);
        // The target is read only now, so a change during the delay still counts.
        Release(baseScript.targetPos);
        yield return Wait.Seconds(baseScript.remainingAnimDelay);
        KillBehaviour();
    }

    private void Release(Vector3 target)
    {
        Entity grenade = currentGrenade!;
        // Cleared so that OnEndBehaviour doesn't release the same grenade again after a finished
        // throw.
        currentGrenade = null;
        grenade.Transform.SetParent(null);
        // The receiver is found by name: renaming SetTarget there breaks the throw without a
        // compile error.
        grenade.SendMessage("SetTarget", target);
    }
}
