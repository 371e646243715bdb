/*
 * Runs a grenade throw as a routine that OnBehaviourStart starts and OnEndBehaviour cuts short.
 * The grenade stays with the hand during grenadeDelay; then Release detaches it and a SetTarget
 * message tells it where to go. currentGrenade is set only while the hand holds it, so both the
 * routine and the ending can call Release, and the second call does nothing.
 */
using System.Collections.Generic;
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
        // Without this, a second start could leave two tosses running that both write
        // currentGrenade.
        StopRoutine(toss);
        toss = StartRoutine(TossGrenade());
    }

    /// <summary>Whoever is hit in the middle of it drops it.</summary>
    public override void OnEndBehaviour()
    {
        StopRoutine(toss);
        Release();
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

        // Kept in a local, because Release clears the field before the message is sent.
        Entity grenade = currentGrenade;
        Release();
        grenade.SendMessage("SetTarget", baseScript.targetPos);
        yield return Wait.Seconds(baseScript.remainingAnimDelay);
        KillBehaviour();
    }

    private void Release()
    {
        if (currentGrenade != null)
        {
            currentGrenade.Transform.SetParent(null);
        }

        currentGrenade = null;
    }
}
