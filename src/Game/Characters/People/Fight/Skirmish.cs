/*
 * Alternates between running to a random point about the enemy and waiting there for a random
 * time. AICycle holds both states in haveADestTarget, and counts the wait down by cycleTime.
 * GetNewDestTarget chooses the point, and GetPast from the base class helps him when he is jammed
 * on the way.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Runs from place to place in a ring about his enemy.</summary>
public sealed class Skirmish : FightingBehaviour
{
    /// <summary>Cycles that a new way has before it may count as ended.</summary>
    private const int FirstCycles = 5;

    private bool haveADestTarget;
    private int framesUntilCanReachObject;
    private float timeLeftAtThisPoint;

    public override void AICycle()
    {
        framesUntilCanReachObject--;
        timeLeftAtThisPoint -= baseScript.cycleTime;
        if (haveADestTarget)
        {
            // Set to 5 and lowered at the start of each cycle, the counter is first below zero in
            // the sixth cycle after the choice.
            if (framesUntilCanReachObject < 0 && baseScript.navmeshInterfaceClass.ReachedDestination())
            {
                haveADestTarget = false;
                timeLeftAtThisPoint = baseScript.maxTimeToWaitAtEachSkirmishPoint * Chance.Share;
            }
            else
            {
                GetPast();
            }
        }
        else if (timeLeftAtThisPoint <= 0f && baseScript.targetTransform != null)
        {
            haveADestTarget = true;
            framesUntilCanReachObject = FirstCycles;
            // Without this the time spent waiting could count as a jam.
            BeginWay();
            TargetVector = GetNewDestTarget(baseScript.EnemyPlace);
        }
    }

    public override void OnEndBehaviour()
    {
        base.OnEndBehaviour();
        haveADestTarget = false;
    }

    private Vector3 GetNewDestTarget(Vector3 enemy)
    {
        Vector2 way = Chance.InCircle;
        var direction = new Vector3(way.X, 0f, way.Y);
        // A positive product means that the point would lie beyond the enemy. With the enemy 10
        // metres ahead, a direction straight ahead gives more than zero and is turned round, to
        // his own side.
        if (!baseScript.canCrossBehindTarget && Vector3.Dot(direction, enemy - myTransform.Position) > 0f)
        {
            direction = -direction;
        }

        float far = Chance.Between(baseScript.minSkirmishDistFromTarget, baseScript.maxSkirmishDistFromTarget);
        // The lower bound keeps a direction of zero length from dividing by zero.
        Vector3 place = enemy + (direction / System.MathF.Max(direction.Length(), 0.001f) * far);
        // A wall between enemy and point cuts the way short at the wall.
        return Physics.LineCast(enemy, place, out CastHit hit, layerMask, TriggerRule.Ignore) ? hit.Point : place;
    }
}
