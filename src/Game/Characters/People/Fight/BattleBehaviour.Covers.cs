using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <content>Which cover he takes, and when he gives it up.</content>
public sealed partial class BattleBehaviour
{
    /// <summary>The fighter must stand exactly at his cover, so the agent may stop no earlier than this.</summary>
    private const float StoppingDistance = 0.15f;

    /// <summary>Seconds that somebody must have hidden until he is taken from the side, and until he is charged.</summary>
    private const float FlankPatience = 6f;
    private const float LeastChargePatience = 15f;
    private const float MostChargePatience = 35f;
    private const float ChargeTime = 8f;

    private float chargePatience = MostChargePatience;
    private double chargeEnd;
    private double leaveTime;
    private double nextCheck;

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

    /// <summary>Against an enemy who stays hidden, covers to the side of him come first.</summary>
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
        timeTilNoCoverCharge = maxTimeTilNoCoverCharge;
        gunScript.IsBlocked = false;
        baseScript.currentCoverNodePos = cover.hidingPosition;

        // Where he stands to fire, not where his rifle is then: the ground nearest to that is the top of the stone.
        baseScript.currentCoverNodeFiringPos = cover.firingPosition with { Y = cover.hidingPosition.Y };
        baseScript.navmeshInterfaceClass.SetStoppingDistance(StoppingDistance);
        TargetVector = cover.hidingPosition;
        BeginWay();
        nextCheck = Time.Now + baseScript.timeBetweenSafetyChecks;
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
    /// Looks now and then whether the cover still is one. When he has been there for long, or can't shoot from it, he takes
    /// another, but nobody gives up a good cover for none.
    /// </summary>
    private bool Reconsider()
    {
        if (Time.Now < nextCheck)
        {
            return false;
        }

        nextCheck = Time.Now + baseScript.timeBetweenSafetyChecks;
        if (IsUnsafe())
        {
            LeaveCover();
            FindCover();
            return true;
        }

        if (SecondsHidden > chargePatience && baseScript.inCover && baseScript.targetTransform != null)
        {
            MindLog.Note(this, "charges");
            chargeEnd = Time.Now + ChargeTime;
            LeaveCover();
            HoldOrCharge();
            return true;
        }

        if (baseScript.inCover && (Time.Now > leaveTime || gunScript.IsBlocked) && ChooseCover() is { foundCover: true } next)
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
}
