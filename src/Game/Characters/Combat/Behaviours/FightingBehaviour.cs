using System.Numerics;

namespace Emberwold.Vantrel;

/// <summary>A behaviour of somebody who shoots meanwhile: he faces his enemy and aims at him.</summary>
public abstract class FightingBehaviour : CustomAIBehaviour
{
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
        TargetVector = holds ? myTransform.Position : enemy;
    }
}
