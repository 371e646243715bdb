using System.Numerics;

namespace Emberwold.Vantrel;

/// <summary>Goes to a noise, or to where a friend calls him, until he is near.</summary>
public sealed class InvestigateSound : CustomAIBehaviour
{
    public override void AICycle()
    {
        if (baseScript.lastHeardNoisePos is { } noise && !baseScript.engaging && !baseScript.navmeshInterfaceClass.PathPartial()
            && Vector3.Distance(noise, myTransform.Position) > baseScript.radiusToCallOffSearch)
        {
            TargetVector = noise;
        }
        else
        {
            KillBehaviour();
        }
    }
}
