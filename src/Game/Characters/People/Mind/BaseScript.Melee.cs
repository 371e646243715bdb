using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>How he strikes an enemy who comes too near.</content>
public sealed partial class BaseScript
{
    public bool canMelee;
    public float meleeDamage = 100f;
    public float meleeRange = 2f;

    /// <summary>Seconds in which one can step back.</summary>
    public float timeUntilMeleeDamageIsDealt = 0.2f;

    public bool isMeleeing { get; private set; }

    private bool CanStrike => canMelee && !HasOwnPace && targetTransform != null && IsInReach(targetTransform.Position);

    /// <summary>The body has finished the blow.</summary>
    public void StopMelee()
    {
        if (isMeleeing)
        {
            isMeleeing = false;
            SetProperSpeed();
            Aim();
        }
    }

    private IEnumerator<Wait> AttackInMelee()
    {
        MindLog.Note(this, "strikes");
        isMeleeing = true;
        headLookScript.IfExists()?.Deactivate();
        SetSpeed(0f);
        Routine? blow = animationScript == null ? null : animationScript.StartRoutine(animationScript.StartMelee());
        yield return Wait.Seconds(timeUntilMeleeDamageIsDealt);
        DealDamage();
        if (blow is not null)
        {
            yield return Wait.For(blow);
        }

        StopMelee();
    }

    private void DealDamage()
    {
        if (targetTransform != null && IsInReach(targetTransform.Position) && myTargetScript.currentEnemyTarget is { } enemy)
        {
            enemy.targetScript.ApplyDamage(meleeDamage, myTargetScript);
        }
    }

    /// <summary>Measured on the ground, because the enemy's target point is at breast height.</summary>
    private bool IsInReach(Vector3 enemy)
    {
        Vector3 way = enemy - Transform.Position;
        return (way.X * way.X) + (way.Z * way.Z) < meleeRange * meleeRange && way.Y is > -1f and < 2.5f;
    }
}
