using System.Numerics;

namespace Emberwold.Vantrel;

/// <summary>Goes to a noise, or to where a friend calls him, until he is near or his way is at its end.</summary>
public sealed class InvestigateSound : CustomAIBehaviour
{
    /// <summary>Until his first thought his way is still that of before.</summary>
    private bool isOnItsWay;

    public override void OnBehaviourStart() => isOnItsWay = false;

    public override void AICycle()
    {
        if (baseScript.lastHeardNoisePos is { } noise && !baseScript.engaging
            && Vector3.Distance(noise, myTransform.Position) > baseScript.radiusToCallOffSearch && !(isOnItsWay && IsWayOver()))
        {
            TargetVector = noise;
            isOnItsWay = true;
        }
        else
        {
            KillBehaviour();
        }
    }

    /// <summary>What is on a roof or behind a fence he never comes near to.</summary>
    private bool IsWayOver()
    {
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        return ways.PathPartial() || ways.ReachedDestination() || ways.GetRemainingDistance() < baseScript.radiusToCallOffSearch;
    }
}
