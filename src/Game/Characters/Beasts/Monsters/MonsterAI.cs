/*
 * Decides what the monster does. OnEnabled ties the sensors' events to handlers, which choose
 * between attack, search and flight and pass a routine to StartAction; that replaces the current
 * action, and Act returns to Patrool once the routine has run out. The pause after a hit and the
 * bite run beside the action, and the walks and Act wait for them through pause and isBiting.
 * runningAway tells the handlers that a retreat or a flight is on, and isFleeing marks the flight
 * from low health alone.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold.AI;

/// <summary>
/// A monster that lives by its senses: it walks from waypoint to waypoint until it sees, hears, touches or feels somebody. Its
/// health is a <see cref="Destructable"/>. It does one thing at a time, and goes back to its waypoints when that leads nowhere.
/// </summary>
public sealed partial class MonsterAI : Component
{
    /// <summary>Seconds in which it keeps after somebody whom it has lost from sight.</summary>
    [Authored] private float presuitEndDelay = 2f;

    /// <summary>The share of bites and touches after which it runs off for a moment.</summary>
    [Authored] private float retreatAfterHitChance = 0.5f;
    [Authored] private float hitStopDelay = 0.3f;

    /// <summary>The share of hits that don't stop it.</summary>
    [Authored] private float hitStopChance = 0.2f;
    [Authored] private float retreatMinTime = 1f;
    [Authored] private float retreatMaxTime = 3f;

    /// <summary>With less health than this it flees.</summary>
    [Authored] private float panicHealth = 30f;

    private readonly List<Action> unbind = new();
    private NavigationAgent agent = null!;
    private VisualSensor visualSensor = null!;
    private Destructable? destructable;
    private TargetScript? target;
    private Routine? currentAction;
    private Routine? pause;
    private float initialSpeed;
    private bool runningAway;

    /// <summary>It runs away in panic, and not only for a moment, as after a bite.</summary>
    private bool isFleeing;

    private bool IsPanicking => destructable != null && destructable.HealthAmount < panicHealth;

    protected override void OnEnabled()
    {
        target = Entity.Get<TargetScript>();
        destructable = Entity.Get<Destructable>();
        agent = Entity.Get<NavigationAgent>()!;
        agent.ComponentEnabled = true;
        // Attack, Patrool and RunToFarthest set the agent's speed from this number, so it is read
        // before the first action starts.
        initialSpeed = agent.Speed;
        visualSensor = Entity.GetInChildren<VisualSensor>()!;
        Bind(visualSensor.OnBecomeVisible, OnBecomeVisible);
        Bind(visualSensor.OnBecomeInvisible, OnBecomeInvisible);
        // The sensors for sound, touch and damage are optional, as Bind passes over what is
        // missing. The agent and the visual sensor must be there.
        Bind(Entity.GetInChildren<AudioSensor>()?.OnDetected, OnHearSomething);
        Bind(Entity.GetInChildren<TouchSensor>()?.OnTouchStart, OnTouch);
        Bind(Entity.Get<DamageSensor>()?.OnDamage, OnDamage);
        Bind(destructable == null ? null : destructable.OnDamage, OnHealthDamage);
        Bind(destructable == null ? null : destructable.OnDestroyed, OnDestroyed);
        StartAction(Patrool(-1f, null, simplePatrool: true));
    }

    protected override void OnDisabled()
    {
        unbind.ForEach(static takeBack => takeBack());
        unbind.Clear();
        // The stopped routines can no longer clear their own flags. A pause left set would hold up
        // each later walk, and isBiting left true would keep Act waiting for ever. isFleeing is
        // cleared by the next StartAction.
        StopAllRoutines();
        (currentAction, pause, isBiting, runningAway) = (null, null, false, false);
        agent.ComponentEnabled = false;
    }

    private void Bind<T>(GameEvent<T>? source, Action<T> reaction)
    {
        if (source is not null)
        {
            source.Add(reaction);
            // Keeps the same source and reaction for the removal, or each enabling would add a
            // further call.
            unbind.Add(() => source.Remove(reaction));
        }
    }

    /// <summary>
    /// Replaces what the creature does now. Afterwards it goes back to its waypoints, unless something else begins.
    /// </summary>
    private void StartAction(IEnumerator<Wait> routine)
    {
        StopRoutine(currentAction);
        isFleeing = false;
        currentAction = StartRoutine(Act(routine));
    }

    private IEnumerator<Wait> Act(IEnumerator<Wait> routine)
    {
        // Puts the routine's first step off until StartAction has stored currentAction and RunAway
        // has set isFleeing. Patrool may call StartAction itself at its first step, and an earlier
        // start could leave the wrong routine stored.
        yield return Wait.NextFrame;
        yield return Wait.For(routine);
        do
        {
            yield return Wait.NextFrame;
        }
        while (isBiting);

        // A flight that ran out, or a retreat replaced by another action, can leave this set; the
        // patrol attacks only without it.
        runningAway = false;
        StartAction(Patrool(-1f, null, simplePatrool: true));
    }

    private void OnBecomeVisible(VisualSensorDataProvider provider)
    {
        if (destructable != null && destructable.HealthAmount <= panicHealth)
        {
            if (!runningAway)
            {
                RunAway();
            }

            return;
        }

        Attack(provider);
    }

    private void OnBecomeInvisible(VisualSensorDataProvider provider)
    {
        if (!runningAway)
        {
            StartAction(FollowLost(provider));
        }
    }

    private void OnHearSomething(AudioSensorDataProvider provider)
    {
        // In panic it flees from any sound. Otherwise a sound matters only when nobody is in
        // sight, and it doesn't break off a retreat.
        if (IsPanicking)
        {
            RunAway();
        }
        else if (!runningAway && visualSensor.VisibleCount == 0)
        {
            StartAction(LookAt(provider.Transform.Position));
        }
    }

    private void OnTouch(TouchSensorDataProvider provider)
    {
        if (Chance.Share >= retreatAfterHitChance)
        {
            Attack(provider);
        }
        else if (!runningAway)
        {
            StartRunning();
        }
    }

    private void OnDamage(DamageSensorDataProvider? provider)
    {
        // The pause comes first, so that the attack below waits in MoveToTarget until it is over.
        StopForHit();
        if (!runningAway && provider != null)
        {
            Attack(provider);
        }
    }

    private void OnHealthDamage(DecorationDamage damage)
    {
        if (destructable!.IsDestroyed)
        {
            Objects.Destroy(target);
            ComponentEnabled = false;
        }
        else if (IsPanicking && !isFleeing)
        {
            // Further hits during the flight don't come here, as they would begin the search for a
            // place anew.
            RunAway();
        }
    }

    private void OnDestroyed(DecorationDamage damage)
    {
        agent.ResetPath();
        agent.IsStopped = true;
        agent.ComponentEnabled = false;
    }

    private void StopForHit()
    {
        // One pause at a time; with 0.2 about four hits in five stop it.
        if (pause is null && Chance.Share > hitStopChance)
        {
            pause = StartRoutine(Pause());
        }
    }

    private IEnumerator<Wait> Pause()
    {
        agent.IsStopped = true;
        yield return Wait.Seconds(hitStopDelay);
        agent.IsStopped = false;
        pause = null;
    }

    /// <summary>Goes where something was heard or lost, and looks about.</summary>
    private IEnumerator<Wait> LookAt(Vector3 place)
    {
        // With no way there it gives up at once, and Act leads back to the waypoints.
        if (!CanReach(place))
        {
            yield break;
        }

        yield return Wait.For(MoveToPoint(place, attackDistance, null, 0f));
        // 190 degrees in one second, a little over half a turn, to either side with even odds.
        yield return Wait.For(LookAround(Chance.Share < 0.5f ? -190f : 190f, 1f));
    }

    private IEnumerator<Wait> FollowLost(SensorDataProvider provider)
    {
        for (double end = Time.Now + presuitEndDelay; Time.Now < end && provider != null;)
        {
            // Follows where the prey really is, though it is out of sight. After presuitEndDelay
            // the place is taken once more and then no longer changes.
            agent.Destination = provider.Transform.Position;
            yield return Wait.NextFrame;
        }

        if (provider != null)
        {
            yield return Wait.For(LookAt(provider.Transform.Position));
        }
    }

    /// <summary>Off for a moment, and back to where it was.</summary>
    private void StartRunning()
    {
        runningAway = true;
        Vector3 place = Transform.Position;
        StartAction(Patrool(Chance.Between(retreatMinTime, retreatMaxTime), () =>
        {
            // Cleared before the way back, so that the creature can attack again on it.
            runningAway = false;
            StartAction(MoveToPoint(place, attackDistance, null, 0f));
        }, simplePatrool: false));
    }

    private void RunAway()
    {
        runningAway = true;
        StartAction(RunToFarthest());
        // Set after StartAction, as that clears it.
        isFleeing = true;
    }

    private IEnumerator<Wait> RunToFarthest()
    {
        Waypoint? farthest = null;
        // Starts below any distance, so that a waypoint underfoot still counts and a missing one,
        // also at -1, doesn't.
        float most = -1f;
        for (int i = 0; i < Waypoint.WaypointsCount; i++)
        {
            Waypoint? candidate = Waypoint.GetWaypoint(i);
            float far = candidate == null ? -1f : Vector3.Distance(candidate.Transform.Position, Transform.Position);
            if (far > most)
            {
                (farthest, most) = (candidate, far);
            }

            // Looks at one waypoint a frame, so with 60 of them it sets off about 60 frames later.
            yield return Wait.NextFrame;
        }

        if (farthest != null)
        {
            agent.Speed = initialSpeed + presuitAdditionalSpeed;
            yield return Wait.For(MoveToPoint(farthest.Transform.Position, attackDistance, null, 0f));
        }
    }
}
