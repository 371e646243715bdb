/*
 * Picks a side by chance and steps there if nothing stands in the way, otherwise ends itself.
 * AICycle tests the side and starts SetDodge, which changes speed, stopping distance and turning,
 * then waits out the dodge. OnEndBehaviour puts the walk and the aim back in order, with the
 * stopping distance that OnBehaviourStart has read, so the start must come first.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>A quick step to one side, where there is room.</summary>
public sealed class Dodge : CustomAIBehaviour
{
    private const float StoppingDistance = 0.2f;

    private float myOrigStoppingDist;
    private Routine? step;

    public override bool IsReaction => true;

    public override void OnBehaviourStart()
    {
        baseScript.animationScript.SetIsTalking(false);
        myOrigStoppingDist = baseScript.navmeshInterfaceClass.GetStoppingDistance();
        TargetVector = myTransform.Position;
    }

    public override void AICycle()
    {
        // While a step is under way no new side may be chosen, or TargetVector would change in the
        // middle of it.
        if (baseScript.isDodging)
        {
            return;
        }

        if (AquireDodgingTarget(out bool dodgeRight))
        {
            step = StartRoutine(SetDodge(dodgeRight));
        }
        else
        {
            KillBehaviour();
        }
    }

    public override void OnEndBehaviour()
    {
        StopRoutine(step);
        baseScript.isDodging = false;
        baseScript.navmeshInterfaceClass.SetStoppingDistance(myOrigStoppingDist);
        baseScript.animationScript.StartRot();
        rotateToAimGunScript.Activate();
        baseScript.SetRunSpeed();
    }

    /// <summary>
    /// Tries one side only, and sets TargetVector even if that side turns out to be blocked. The
    /// length is speed times time: a speed of 4 and a dodge of 0.5 seconds give 2 metres.
    /// </summary>
    private bool AquireDodgingTarget(out bool dodgeRight)
    {
        dodgeRight = Chance.Share < 0.5f;
        float distance = baseScript.navmeshInterfaceClass.GetSpeed() * baseScript.dodgingTime;
        Vector3 side = baseScript.animationScript.myAIBodyTransform.Right * (dodgeRight ? distance : -distance);
        Vector3 place = myTransform.Position, height = new(0f, baseScript.dodgingClearHeight, 0f);
        TargetVector = place + side;
        return !IsBlocked(place + height, place + side + height);
    }

    private IEnumerator<Wait> SetDodge(bool dodgeRight)
    {
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        baseScript.isDodging = true;
        baseScript.SetSpeed(baseScript.dodgingSpeed.Evaluate(Chance.Share));
        ways.SetStoppingDistance(StoppingDistance);
        rotateToAimGunScript.Deactivate();
        baseScript.animationScript.StopRot();
        // With an off-mesh link in the path he goes without the sidestep animation.
        if (!ways.HaveOffMeshLinkInPath())
        {
            baseScript.animationScript.PlayDodgingAnimation(dodgeRight);
        }

        yield return Wait.Seconds(baseScript.dodgingTime);
        KillBehaviour();
    }
}
