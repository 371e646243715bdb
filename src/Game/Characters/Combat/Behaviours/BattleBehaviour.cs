using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Fights from covers: runs to one, hides, comes out to fire, and leaves it after a while or when it is none any more. Without
/// one he dodges, and after some seconds stands his ground or charges. Who hides from him for long may get a grenade.
/// </summary>
public sealed class BattleBehaviour : FightingBehaviour
{
    /// <summary>In cover he stands on the spot, and not somewhere near it.</summary>
    private const float StoppingDistance = 0.15f;

    /// <summary>Seconds without a cover until he charges, and until he dodges.</summary>
    private const float MaxTimeTilNoCoverCharge = 3f;
    private const float DefaultTimeToFindCover = 5f;

    /// <summary>How often somebody far away, who has no cover, dodges all the same.</summary>
    private const float FarDodges = 0.3f;

    /// <summary>Seconds that somebody must have hidden, and how far away he may be.</summary>
    private const float GrenadePatience = 6f;
    private const float NearestThrow = 9f;
    private const float FarthestThrow = 25f;
    private const float TimeBetweenGrenades = 12f;

    /// <summary>Seconds after which who can't get to his cover gives it up: somebody stands in his way.</summary>
    private const float LongestJam = 2f;

    /// <summary>Seconds that somebody must have hidden until he is taken from the side, and until he is charged.</summary>
    private const float FlankPatience = 6f;
    private const float LeastChargePatience = 15f;
    private const float MostChargePatience = 35f;
    private const float ChargeTime = 8f;

    private const float TimeBetweenSafetyChecks = 1f;

    private float chargePatience = MostChargePatience;
    private double chargeEnd;
    private double leaveTime;
    private double nextCheck;
    private float timeTilNoCoverCharge;
    private float timeToFindCover;

    private Vector3 lastPlace;
    private double movedAt;

    /// <summary>Counts only for who has no cover: those farther off would be taken and left by turns.</summary>
    private bool IsTooFar => baseScript.targetTransform != null && !baseScript.HaveCover()
        && Vector3.Distance(myTransform.Position, baseScript.targetTransform.Position) > baseScript.minDistToTargetIfNotInCover;

    private float SecondsHidden => baseScript.myTargetScript.SecondsUnseen;

    public override void Initiate()
    {
        base.Initiate();
        timeTilNoCoverCharge = MaxTimeTilNoCoverCharge;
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
            TargetVector = baseScript.targetTransform.Position;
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
        }
        else if (baseScript.inCover)
        {
            ConsiderGrenade();
        }
    }

    public override void OnEndBehaviour()
    {
        base.OnEndBehaviour();
        LeaveCover();
    }

    private void FindCover()
    {
        CoverData cover = ChooseCover();
        if (cover.foundCover)
        {
            // The agent still has its former way, by which the new cover mustn't be judged: that is for the next cycle.
            SetCover(cover);
            soundScript.IfExists()?.PlayCoverAudio();
        }
        else if (baseScript.targetTransform != null && timeTilNoCoverCharge < 0f)
        {
            HoldOrCharge();
        }
        else
        {
            TargetVector = baseScript.currentCoverNodePos ?? myTransform.Position;
        }
    }

    /// <summary>Who stays hidden is taken from the side, where that can be done.</summary>
    private CoverData ChooseCover()
    {
        if (coverFinderScript == null)
        {
            return default;
        }

        Transform enemy = baseScript.targetTransform, post = baseScript.keyTransform;
        CoverData flank = SecondsHidden > FlankPatience ? coverFinderScript.FindFlank(enemy, post) : default;
        return flank.foundCover ? flank : coverFinderScript.FindCover(enemy, post);
    }

    private void SetCover(in CoverData cover)
    {
        MindLog.Note(this, cover.isDynamicCover ? "runs to a wall" : "runs to a cover", cover.hidingPosition);
        timeTilNoCoverCharge = MaxTimeTilNoCoverCharge;
        baseScript.currentCoverNodePos = cover.hidingPosition;

        // Where he stands to fire, not where his rifle is then: the ground nearest to that is the top of the stone.
        baseScript.currentCoverNodeFiringPos = cover.firingPosition with { Y = cover.hidingPosition.Y };
        baseScript.navmeshInterfaceClass.SetStoppingDistance(StoppingDistance);
        TargetVector = cover.hidingPosition;
        movedAt = Time.Now;
        nextCheck = Time.Now + TimeBetweenSafetyChecks;
        chargePatience = Chance.Between(LeastChargePatience, MostChargePatience);
        if (cover.coverNodeScript.IfExists() is { } node)
        {
            baseScript.currentCoverNodeScript = node;
            node.occupied = true;
            if (baseScript.useAdvancedCover)
            {
                baseScript.animationScript.StartAdvancedCover(node.advancedCoverDirection, node.faceDir);
            }
        }
        else
        {
            baseScript.foundDynamicCover = true;
            ControllerScript.CurrentController.IfExists()?.AddACoverSpot(baseScript.currentCoverNodeFiringPos);
        }
    }

    /// <summary>He is still on his way, and hasn't moved for a while.</summary>
    private bool IsJammed()
    {
        const float Step = 0.3f, NearEnough = 0.6f;
        Vector3 place = myTransform.Position;
        if (baseScript.navmeshInterfaceClass.GetRemainingDistance() < NearEnough || Vector3.Distance(place, lastPlace) > Step)
        {
            lastPlace = place;
            movedAt = Time.Now;
        }

        return Time.Now > movedAt + LongestJam;
    }

    private void LeaveCover()
    {
        if (baseScript.HaveCover())
        {
            MindLog.Note(this, "leaves his cover");
        }

        if (baseScript.currentCoverNodeScript != null)
        {
            baseScript.currentCoverNodeScript.occupied = false;
        }
        else if (baseScript.foundDynamicCover)
        {
            ControllerScript.CurrentController.IfExists()?.RemoveACoverSpot(baseScript.currentCoverNodeFiringPos);
        }

        baseScript.currentCoverNodeScript = null;
        baseScript.foundDynamicCover = false;
        baseScript.inCover = false;
        baseScript.SetOrigStoppingDistance();
        if (!baseScript.shouldFireFromCover)
        {
            coverFinderScript.IfExists()?.ResetLastCoverPos();
        }

        if (baseScript.useAdvancedCover)
        {
            baseScript.animationScript.EndAdvancedCover();
        }
    }

    /// <summary>
    /// Looks every second whether the cover still is one. When he has been there for long he takes another, but nobody gives up a
    /// good cover for none.
    /// </summary>
    private bool Reconsider()
    {
        if (Time.Now < nextCheck)
        {
            return false;
        }

        nextCheck = Time.Now + TimeBetweenSafetyChecks;
        if (IsUnsafe())
        {
            LeaveCover();
            FindCover();
            return true;
        }

        if (SecondsHidden > chargePatience && baseScript.inCover)
        {
            MindLog.Note(this, "charges");
            chargeEnd = Time.Now + ChargeTime;
            LeaveCover();
            HoldOrCharge();
            return true;
        }

        if (baseScript.inCover && Time.Now > leaveTime && ChooseCover() is { foundCover: true } next)
        {
            LeaveCover();
            SetCover(next);
            return true;
        }

        return false;
    }

    private bool IsUnsafe()
    {
        if (baseScript.targetTransform == null)
        {
            return false;
        }

        Vector3 enemy = baseScript.targetTransform.Position;
        return baseScript.currentCoverNodeScript != null
            ? !baseScript.currentCoverNodeScript.CheckForSafety(enemy)
            : !CoverLine.IsBlocked(baseScript.currentCoverNodePos!.Value, enemy, layerMask);
    }

    /// <summary>They come one by one, whoever throws them, and never among friends.</summary>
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
