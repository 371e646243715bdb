using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Goes to where an alarm comes from, or where he lost an enemy, and looks round there for a while. Then he goes back. Who
/// doesn't leave his post only looks there. Friends within earshot search with him, and no longer than he.
/// </summary>
public sealed class AlertAndCheck : CustomAIBehaviour
{
    /// <summary>Somebody to look at, rather than at the place of the alarm.</summary>
    [RunTimeOnly] public Transform? alertTarget;

    /// <summary>How far round the place he searches.</summary>
    private const float SearchRadius = 9f;

    /// <summary>The longest way to the next place: it may lie above a rock face.</summary>
    private const float FarthestSearch = 25f;

    private static readonly NavPath path = new();

    private readonly List<Target> friends = new();

    /// <summary>When he goes to the next place. The way to the last one takes time, and there he looks round.</summary>
    private double goesOnAt;
    private Vector3 initialPosition;
    private Vector3 lookPoint;
    private double raisedAt;
    private double endTime;
    private double latestEnd;
    private double timeToChangeLookTarget;
    private bool wasThere;

    /// <summary>Until his first thought his way is still that of before.</summary>
    private bool isOnItsWay;

    public Vector3 AlertPosition { get; set; }

    public override void OnBehaviourStart()
    {
        initialPosition = myTransform.Position;
        lookPoint = AlertPosition;
        TargetVector = baseScript.runOnAlert ? AlertPosition : initialPosition;
        wasThere = !baseScript.runOnAlert;
        isOnItsWay = false;
        goesOnAt = 0;
        raisedAt = Time.Now;
        endTime = Time.Now + baseScript.alertTime;
        latestEnd = endTime + baseScript.alertTime;
        timeToChangeLookTarget = Time.Now + Chance.Between(2f, 4f);
        baseScript.SetAlertSpeed();
    }

    public override void EachFrame()
    {
        Vector3 place = alertTarget == null ? lookPoint : alertTarget.Position;

        // Under way he looks where he goes: nobody runs backwards.
        if (!baseScript.navmeshInterfaceClass.OnlyMakesWay)
        {
            baseScript.animationScript.StopFacing();
        }
        else
        {
            baseScript.animationScript.SetDirectionToFace(place - myTransform.Position);
        }

        if (wasThere && Time.Now > timeToChangeLookTarget)
        {
            timeToChangeLookTarget = Time.Now + Chance.Between(2f, 4f);
            lookPoint = FindPointAround(myTransform.Position);
        }
    }

    public override void AICycle()
    {
        NavmeshInterface ways = baseScript.navmeshInterfaceClass;
        baseScript.SetAlertSpeed();
        if (Time.Now > endTime)
        {
            // The agent learns of its goal after this cycle: till then he stands where he has looked round last.
            bool isBack = TargetVector == initialPosition && ways.ReachedDestination();
            TargetVector = initialPosition;
            if (isBack || Time.Now > latestEnd + baseScript.alertTime)
            {
                KillBehaviour();
            }

            return;
        }

        // Who has hidden from him isn't found by staring at the wall before him.
        if (alertTarget != null && !baseScript.myTargetScript.CanSeePoint(alertTarget.Position))
        {
            alertTarget = null;
        }

        TellFriends();
        if (!wasThere)
        {
            wasThere = Vector3.Distance(myTransform.Position, AlertPosition) < baseScript.radiusToCallOffSearch
                || (isOnItsWay && ways.ReachedDestination());
            isOnItsWay = true;
            endTime = Math.Min(latestEnd, Time.Now + baseScript.alertTime);
        }
        else if (baseScript.runOnAlert && Time.Now > goesOnAt
            && Ways.TryReach(ways.agent, FindPointAround(AlertPosition), path, out Vector3 next) && path.Length < FarthestSearch)
        {
            TargetVector = next;
            goesOnAt = Time.Now + (path.Length / baseScript.alertSpeed) + Chance.Between(1f, 4f);
        }
    }

    public override void OnEndBehaviour()
    {
        alertTarget = null;
        baseScript.animationScript.StopFacing();
    }

    /// <summary>Who fights tells him of an enemy whom he sees, and who is at peace learns of the alarm.</summary>
    private void TellFriends()
    {
        ControllerScript.CurrentController.IfExists()?.GetCurrentTargetsInRange(
            baseScript.myTargetScript.alliedTeamsIDs, friends, myTransform.Position, baseScript.alertVoiceDistance);
        foreach (Target friend in friends)
        {
            if (friend.targetScript.myAIBaseScript.IfExists() is not BaseScript mind || mind == baseScript)
            {
                continue;
            }

            if (mind.engaging)
            {
                TargetScript eyes = friend.targetScript;
                if (eyes.currentEnemyTarget is { } enemy && enemy.transform != null && eyes.CanSeePoint(enemy.transform.Position))
                {
                    baseScript.myTargetScript.NoticeATarget(enemy, updateTarget: true);
                }
            }
            else if (!mind.IsAlerted && !mind.IsHarmless && mind.canOverrideBehaviour)
            {
                mind.GetBehaviour<AlertAndCheck>().Join(this);
            }
        }
    }

    /// <summary>
    /// Joins a friend's search if his alarm is newer than the own one; otherwise two could keep each other searching for ever.
    /// </summary>
    private void Join(AlertAndCheck friend)
    {
        if (raisedAt >= friend.raisedAt)
        {
            return;
        }

        (AlertPosition, alertTarget) = (friend.AlertPosition, friend.alertTarget);
        baseScript.SetOverrideBehaviour(this, cantOverride: false);
        (raisedAt, endTime, latestEnd) = (friend.raisedAt, friend.endTime, friend.latestEnd);
    }

    private static Vector3 FindPointAround(Vector3 middle)
    {
        Vector2 aside = Chance.InCircle * SearchRadius;
        return middle + new Vector3(aside.X, 0f, aside.Y);
    }
}
