/*
 * Drives somebody away from a grenade at a sprint. OnBehaviourStart keeps the stopping distance
 * and acceleration of the agent, sets its own and chooses the goal once. AICycle then keeps him
 * sprinting until he arrives, the grenade is gone or the time is up, and OnEndBehaviour gives the
 * agent its kept values back.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Runs until the grenade is gone, or he is where he wanted to be.</summary>
public sealed class RunAwayFromGrenade : CustomAIBehaviour
{
    /// <summary>Seconds after which he stops, wherever he is.</summary>
    public float timeToGiveUp = 5f;

    private const float StoppingDistance = 0.5f;

    /// <summary>High enough that he runs at full speed at once.</summary>
    private const float Acceleration = 10000f;
    private const int Tries = 10;

    /// <summary>
    /// Shared by all who run, as room for the search to work in; only the found point is used
    /// afterwards.
    /// </summary>
    private static readonly NavPath path = new();

    private float myOrigStoppingDist;
    private float origAcceleration;
    private double endTime;
    private bool targetSettedUp;

    public override bool IsReaction => true;

    public override void OnBehaviourStart()
    {
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        myOrigStoppingDist = ways.GetStoppingDistance();
        origAcceleration = ways.GetAcceleration();
        ways.SetStoppingDistance(StoppingDistance);
        ways.SetAcceleration(Acceleration);
        endTime = Time.Now + timeToGiveUp;
        targetSettedUp = false;
        TargetVector = GetPositionToMoveTo();
    }

    public override void AICycle()
    {
        // The first cycle only sets targetSettedUp, so the distance counts from the second on.
        // Before that it may still belong to the way he was on, and a short one would end the run
        // at once.
        bool hasArrived = targetSettedUp && baseScript.navmeshInterfaceClass.GetRemainingDistance() < 1f;
        if (hasArrived || baseScript.transformToRunFrom == null || Time.Now > endTime)
        {
            KillBehaviour();
            return;
        }

        targetSettedUp = true;
        baseScript.SetMaxDodgeSpeed();
        rotateToAimGunScript.Deactivate();
        baseScript.animationScript.StopFacing();
        baseScript.animationScript.StartSprinting();
    }

    public override void OnEndBehaviour()
    {
        baseScript.animationScript.StopSprinting();
        baseScript.navmeshInterfaceClass.SetStoppingDistance(myOrigStoppingDist);
        baseScript.navmeshInterfaceClass.SetAcceleration(origAcceleration);
    }

    /// <summary>Somewhere on the other side of him, where a way leads.</summary>
    private Vector3 GetPositionToMoveTo()
    {
        Vector3 place = myTransform.Position;
        if (baseScript.transformToRunFrom == null)
        {
            return place;
        }

        // Height is left out, so a grenade on a step above or below him doesn't tilt the
        // direction.
        Vector3 grenade = baseScript.transformToRunFrom.Position, way = (place - grenade) with { Y = 0f };
        float distance = baseScript.distToRunFromGrenades;
        // Within 0.1 metres of the grenade the direction is next to nothing and can't be
        // normalized reliably, so he runs the way he faces.
        Vector3 away = (way.LengthSquared() > 0.01f ? Vector3.Normalize(way) : myTransform.Forward) * distance * 1.2f;
        for (int i = 0; i < Tries; i++)
        {
            // With a distance of 10 the middle of the candidates lies 12 metres from the grenade,
            // and the random offset is scaled by 7.
            Vector2 aside = Chance.InCircle * distance * 0.7f;
            Vector3 candidate = grenade + away + new Vector3(aside.X, 0f, aside.Y);
            if (Ways.TryReach(baseScript.navmeshInterfaceClass.agent, candidate, path, out Vector3 found))
            {
                return found;
            }
        }

        // After ten failures he takes the point straight away from the grenade, measured from
        // himself and not checked for a way.
        return place + away;
    }
}
