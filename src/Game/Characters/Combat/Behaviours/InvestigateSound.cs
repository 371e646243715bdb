using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Goes to a noise until he is near. Who stands guard keeps his post: he only looks round.</summary>
public sealed class InvestigateSound : CustomAIBehaviour
{
    public override void AICycle()
    {
        if (baseScript.lastHeardNoisePos is { } noise && !baseScript.engaging
            && baseScript.navmeshInterfaceClass.GetRemainingDistance() >= baseScript.radiusToCallOffSearch)
        {
            TargetVector = noise;
        }
        else
        {
            KillBehaviour();
        }
    }
}
