using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>A behaviour of somebody who shoots meanwhile: he faces his enemy and aims at him.</summary>
public abstract class FightingBehaviour : CustomAIBehaviour
{
    /// <summary>Seconds after which who can't get to where he wants gives it up: somebody stands in his way.</summary>
    private const float LongestJam = 2f;

    private Vector3 lastPlace;
    private double movedAt;

    public override void EachFrame()
    {
        AnimationScript body = baseScript.animationScript;
        body.SetEngaging();
        if (baseScript.targetTransform == null)
        {
            body.SetAimTarget(null);
            return;
        }

        Vector3 enemy = baseScript.targetTransform.Position;
        body.SetDirectionToFace(enemy - myTransform.Position);
        body.SetAimTarget(enemy);
    }

    public override void OnEndBehaviour()
    {
        baseScript.animationScript.SetAimTarget(null);
        baseScript.animationScript.StopFacing();
    }

    /// <summary>Near enough and with nothing between he stands and fires; else he comes nearer.</summary>
    protected void HoldOrCharge()
    {
        Vector3 enemy = baseScript.targetTransform.Position;
        bool holds = Vector3.Distance(enemy, myTransform.Position) <= baseScript.minDistToTargetIfNotInCover
            && !IsBlocked(baseScript.GetEyePos(), enemy);
        TargetVector = holds ? myTransform.Position : baseScript.EnemyPlace;
    }

    /// <summary>Starts the time after which a fighter who hasn't moved counts as jammed.</summary>
    protected void BeginWay() => movedAt = Time.Now;

    /// <summary>Whether the fighter is still on his way, but hasn't moved for a while.</summary>
    protected bool IsJammed()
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

    /// <summary>Two who want to pass each other may stand there for ever. One of them steps aside.</summary>
    protected void GetPast()
    {
        if (IsJammed())
        {
            MindLog.Note(this, "can't get past somebody");
            BeginWay();
            baseScript.ForceDodge(true);
        }
    }
}
