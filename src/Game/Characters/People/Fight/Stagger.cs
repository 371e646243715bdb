using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>A heavy hit throws him back, and for a moment he can do nothing.</summary>
public sealed class Stagger : CustomAIBehaviour
{
    /// <summary>For who calls it by name. Nobody does yet.</summary>
    public const string KillBehaviourName = nameof(KillBehaviour);

    private Routine? loop;

    public override bool IsReaction => true;

    /// <summary>Whether there is room behind him to stagger back.</summary>
    public bool CheckIfStagger()
    {
        Vector3 from = myTransform.Position + new Vector3(0f, baseScript.dodgingClearHeight, 0f);
        Vector3 back = baseScript.animationScript.myAIBodyTransform.Forward * baseScript.minDistRequiredToStagger;
        return !IsBlocked(from, from - back);
    }

    public override void OnBehaviourStart()
    {
        StopRoutine(loop);
        loop = StartRoutine(StaggerLoop());
    }

    public override void OnEndBehaviour()
    {
        StopRoutine(loop);
        baseScript.animationScript.StartRot();
        rotateToAimGunScript.Activate();
        baseScript.SetAlertSpeed();
        baseScript.navmeshInterfaceClass.Follow(baseScript.animationScript.myAIBodyTransform);
    }

    private IEnumerator<Wait> StaggerLoop()
    {
        TargetVector = myTransform.Position;
        rotateToAimGunScript.Deactivate();
        baseScript.animationScript.StopRot();
        baseScript.animationScript.PlayStaggerAnimation();
        yield return Wait.Seconds(baseScript.staggerTime);
        KillBehaviour();
    }
}
