using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Fights from covers: runs to one, hides, comes out to fire, and leaves it after a while or when it is none any more. Without
/// one he dodges, and after some seconds stands his ground or charges. Who hides from him for long may get a grenade.
/// </summary>
public sealed partial class BattleBehaviour : FightingBehaviour
{
    /// <summary>Seconds without a cover until he charges.</summary>
    public float maxTimeTilNoCoverCharge = 3f;

    /// <summary>Seconds without a cover until he dodges.</summary>
    private const float DefaultTimeToFindCover = 5f;

    /// <summary>How often somebody far away, who has no cover, dodges all the same.</summary>
    private const float FarDodges = 0.3f;

    /// <summary>Seconds that somebody must have hidden, and how far away he may be.</summary>
    private const float GrenadePatience = 6f;
    private const float NearestThrow = 9f;
    private const float FarthestThrow = 25f;
    private const float TimeBetweenGrenades = 12f;

    private float timeTilNoCoverCharge;
    private float timeToFindCover;

    /// <summary>Counts only for who has no cover: those farther off would be taken and left by turns.</summary>
    private bool IsTooFar => baseScript.targetTransform != null && !baseScript.HaveCover()
        && Vector3.Distance(myTransform.Position, baseScript.targetTransform.Position) > baseScript.minDistToTargetIfNotInCover;

    private float SecondsHidden => baseScript.myTargetScript.SecondsUnseen;

    public override void Initiate()
    {
        base.Initiate();
        timeTilNoCoverCharge = maxTimeTilNoCoverCharge;
        timeToFindCover = DefaultTimeToFindCover;
    }

    public override void EachFrame()
    {
        base.EachFrame();
        if (baseScript.HaveCover())
        {
            timeToFindCover = DefaultTimeToFindCover;
            return;
        }

        timeTilNoCoverCharge -= Time.Frame;
        timeToFindCover -= Time.Frame;
        if (timeToFindCover < 0f && baseScript.shouldTryAndDodge)
        {
            timeToFindCover = DefaultTimeToFindCover;
            if (!IsTooFar || Chance.Share < FarDodges)
            {
                baseScript.ForceDodge(false);
            }
        }
    }

    public override void AICycle()
    {
        if (IsTooFar)
        {
            TargetVector = baseScript.EnemyPlace;
            GetPast();
            return;
        }

        if (baseScript.myTargetScript.currentEnemyTarget is { } enemy && enemy.targetScript.dontUseCoversAgainstThis)
        {
            baseScript.ForceDodge(false);
            return;
        }

        if (Time.Now < chargeEnd && baseScript.targetTransform != null)
        {
            HoldOrCharge();
            GetPast();
            return;
        }

        if (!baseScript.HaveCover())
        {
            FindCover();
            return;
        }

        if (Reconsider())
        {
            return;
        }

        bool comesOut = gunScript.isFiring && baseScript.shouldFireFromCover && !baseScript.useAdvancedCover;
        TargetVector = comesOut ? baseScript.currentCoverNodeFiringPos : baseScript.currentCoverNodePos!.Value;
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        if (ways.PathPartial())
        {
            MindLog.Note(this, "finds no way to his cover");
            LeaveCover();
        }
        else if (!baseScript.inCover && ways.ReachedDestination())
        {
            MindLog.Note(this, "is in cover");
            baseScript.inCover = true;
            leaveTime = Time.Now + Chance.Between(baseScript.minTimeInCover, baseScript.maxTimeInCover);
        }
        else if (IsJammed())
        {
            MindLog.Note(this, "can't get to his cover");
            LeaveCover();

            // If there is no other cover, he would go on pushing towards the old one.
            TargetVector = myTransform.Position;
        }
        else if (baseScript.inCover)
        {
            ConsiderGrenade();
        }
    }

    public override void OnEndBehaviour()
    {
        base.OnEndBehaviour();
        if (!baseScript.inCover)
        {
            // After a dodge on his way he may choose the same cover again.
            coverFinderScript.IfExists()?.ResetLastCoverPos();
        }

        LeaveCover();
    }

    /// <summary>
    /// Throws a grenade at an enemy who stays hidden, if nobody has thrown one lately and no friend stands near him.
    /// </summary>
    private void ConsiderGrenade()
    {
        ControllerScript? register = ControllerScript.CurrentController;
        if (baseScript.grenades <= 0 || baseScript.targetTransform == null || gunScript.isFiring
            || SecondsHidden < GrenadePatience || register == null
            || Time.Now < register.NextGrenadeTime)
        {
            return;
        }

        Vector3 enemy = baseScript.targetTransform.Position;
        float distance = Vector3.Distance(enemy, myTransform.Position);
        if (distance is > NearestThrow and < FarthestThrow
            && !register.TargetOnTeamsInRadius(baseScript.myTargetScript.alliedTeamsIDs, NearestThrow, enemy))
        {
            register.NextGrenadeTime = Time.Now + TimeBetweenGrenades;
            baseScript.grenades--;
            baseScript.ThrowGrenade(baseScript.grenadeTemplate, enemy, baseScript.grenadeSpawn);
        }
    }
}
