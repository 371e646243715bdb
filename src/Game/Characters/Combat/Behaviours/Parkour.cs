using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Gets over the link at which he stands. As long as the body plays a move for that, it waits.</summary>
public sealed class Parkour : CustomAIBehaviour
{
    public override bool IsReaction => true;

    public override void OnBehaviourStart()
    {
        rotateToAimGunScript.Deactivate();
        TargetVector = baseScript.navmeshInterfaceClass.GetDestination();
    }

    public override void EachFrame()
    {
        if (!baseScript.animationScript.onLink)
        {
            KillBehaviour();
        }
    }

    public override void OnEndBehaviour()
    {
        if (baseScript.inParkour)
        {
            baseScript.navmeshInterfaceClass.CompleteOffMeshLink();
            baseScript.inParkour = false;
        }

        if (baseScript.engaging)
        {
            rotateToAimGunScript.Activate();
        }
    }
}
