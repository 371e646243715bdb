using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Performance;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// A creature's knowledge of its enemies: whom it sees, and whom it has seen lately. It tells others nearby, and starts the
/// creature's attacks.
/// </summary>
public sealed class MonsterSensors : Component, IAnimalDeathHandler, IBehaviourLevelChangeListener
{
    private static readonly List<MonsterSensors> sensors = new();
    private static readonly List<Target> tempTargets = new();
    private static readonly Comparison<Target> byPriority =
        static (a, b) => a.targetScript.targetPriority.CompareTo(b.targetScript.targetPriority);

    /// <summary>Its eyes.</summary>
    [Authored] private Transform? viewPosition;
    [Authored] private LayerMask blockingMask = LayerMask.Of(0);

    /// <summary>Seconds between two looks.</summary>
    [Authored] private float sightUpdateDelay = 0.2f;
    [Authored] private float sightPerformantUpdateDelay = 2f;

    /// <summary>The distance level from which on it looks less often.</summary>
    [Authored] private float performantLevel = 3.5f;
    [Authored] private float normalViewRadius = 5f;

    /// <summary>Seconds out of sight after which it forgets somebody.</summary>
    [Authored] private float looseTargetDelay = 8f;
    [Authored] private float distanceToCallForHelp = 12f;

    /// <summary>It comes for who makes a loud sound, from this much farther than birds fly up from that; 0: it doesn't.</summary>
    [Authored] private float hearing;

    /// <summary>Others have just learnt from it of somebody.</summary>
    [Authored] private GameEvent onCallForHelp = new();

    private readonly List<Target> targets = new();
    private readonly Dictionary<Target, float> invisibleFor = new();
    private readonly Predicate<Target> isEnemy;
    private TargetScript? target;
    private Animal? animal;
    private bool usePerformant;

    public MonsterSensors() => isEnemy = other => TargetScript.IsEnemies(Target!, other.targetScript);

    public TargetScript? Target => target == null ? target = Entity.Get<TargetScript>() : target;

    public int TargetsCount => targets.Count;

    private float Pause => usePerformant ? sightPerformantUpdateDelay : sightUpdateDelay;

    /// <summary>From its eyes to its nose.</summary>
    private const float Muzzle = 0.25f;

    private Vector3 Eyes => viewPosition == null ? Transform.Position : viewPosition.Position;

    public void UpdateBehaviour(float rating) => usePerformant = rating >= performantLevel;

    public Target Item(int index) => targets[index];

    public bool IsAwareOf(Target target) => targets.Contains(target);

    public bool IsDirectlyVisible(Transform target)
    {
        return !Physics.LineCast(Eyes, target.Position, out _, blockingMask, TriggerRule.Ignore);
    }

    /// <summary>Nothing as high as a fence lies straight between it and a place nearby.</summary>
    public bool HasWayTo(Vector3 place) => HasWayTo(place, Transform.Position);

    /// <summary>The same for when it stands there. For who stands higher it lifts its head.</summary>
    public bool HasWayTo(Vector3 place, Vector3 from)
    {
        const float Knees = 0.5f, Highest = 0.9f;
        var head = new Vector3(0f, Math.Clamp(Knees + place.Y - from.Y, Knees, Highest), 0f);
        return !Physics.LineCast(from + head, place + new Vector3(0f, Knees, 0f), out _, blockingMask, TriggerRule.Ignore);
    }

    /// <summary>How far its head would be in a wall, as it stands and looks now, if its body were so far ahead.</summary>
    public float FindHeadDepth(float ahead)
    {
        if (usePerformant)
        {
            return 0f; // too far away to be seen in a wall
        }

        const float Margin = 0.08f;
        Vector3 middle = Transform.Position with { Y = Eyes.Y };
        float length = MathF.Max(0f, Vector3.Dot(Eyes - middle, Transform.Forward)) + ahead + Muzzle + Margin;
        return Physics.RayCast(middle, Transform.Forward, length, out CastHit hit, blockingMask, TriggerRule.Ignore)
            ? length - hit.Distance
            : 0f;
    }

    /// <summary>Its head wouldn't be in a wall if it turned there.</summary>
    public bool HasRoomTowards(Vector3 place)
    {
        Vector3 middle = Transform.Position with { Y = Eyes.Y };
        float length = Vector3.Distance(middle, Eyes) + Muzzle;
        return !Physics.RayCast(middle, (place - middle) with { Y = 0f }, length, out _, blockingMask, TriggerRule.Ignore);
    }

    public void NoticeATarget(Target target) => targets.Add(target);

    /// <summary>It waits for somebody out of his sight, and so doesn't forget him.</summary>
    public void KeepInMind(Target waitedFor)
    {
        if (targets.Contains(waitedFor))
        {
            invisibleFor[waitedFor] = 0f;
        }
    }

    /// <summary>Goes for whoever has just shot there.</summary>
    public void Hear(Vector3 place, float radius)
    {
        const float Beside = 3f, Pace = 3f;
        ControllerScript? controller = ControllerScript.CurrentController;
        float distance = Vector3.Distance(place, Transform.Position);
        if (controller == null || Target == null || distance > radius * hearing)
        {
            return;
        }

        controller.GetCurrentTargetsInRange(null, tempTargets, place, Beside, isEnemy);
        foreach (Target heard in tempTargets)
        {
            if (heard.IsValid())
            {
                if (!targets.Contains(heard))
                {
                    targets.Add(heard);
                }

                // So the creature doesn't forget the noise before it can have reached the place.
                invisibleFor[heard] = -distance / Pace;
            }
        }

        UpdateImmediate();
    }

    /// <summary>Goes for those whom it knows, unless it does that already.</summary>
    public void UpdateImmediate()
    {
        if (targets.Count == 0 || animal == null || animal.CurrentOverrideBehaviour is IAttackHandler or IAttack or RunFromSound)
        {
            return;
        }

        if (animal.OverrideBehaviour<IAttackHandler>(autoStart: false) is { } handler)
        {
            handler.Initialize(targets);
            handler.LunchBehaviour();
        }
    }

    public void OnDeath()
    {
        StopAllRoutines();
        Objects.Destroy(this);
    }

    protected override void OnEnabled() => sensors.Add(this);

    protected override void OnDisabled() => sensors.Remove(this);

    protected override void OnStarted()
    {
        animal = Entity.Get<Animal>();
        StartRoutine(Look());
    }

    private IEnumerator<Wait> Look()
    {
        yield return Wait.Seconds(Chance.Share);
        while (true)
        {
            ControllerScript? controller = ControllerScript.CurrentController;
            if (controller == null || Target == null)
            {
                yield return Wait.NextFrame;
                continue;
            }

            controller.GetCurrentTargetsInRange(null, tempTargets, Transform.Position, normalViewRadius, isEnemy);
            tempTargets.Sort(byPriority);
            foreach (Target seen in tempTargets)
            {
                if (!targets.Contains(seen) && seen.IsValid() && IsDirectlyVisible(seen.transform))
                {
                    targets.Add(seen);
                    invisibleFor.TryAdd(seen, looseTargetDelay);
                }
            }

            KeepTargets();
            if (targets.Count > 0)
            {
                CallForHelp();
            }

            UpdateImmediate();
            yield return Wait.Seconds(Pause);
        }
    }

    private void KeepTargets()
    {
        for (int i = targets.Count - 1; i >= 0; i--)
        {
            Target known = targets[i];
            if (!known.IsValid())
            {
                Forget(i);
            }
            else if (Vector3.DistanceSquared(known.transform.Position, Eyes) <= normalViewRadius * normalViewRadius
                && IsDirectlyVisible(known.transform))
            {
                invisibleFor.Remove(known);
            }
            else
            {
                float unseen = invisibleFor.GetValueOrDefault(known) + Pause;
                invisibleFor[known] = unseen;
                if (unseen >= looseTargetDelay)
                {
                    Forget(i);
                    GiveUp(known);
                }
            }
        }
    }

    private void Forget(int index)
    {
        invisibleFor.Remove(targets[index]);
        targets.RemoveAt(index);
    }

    private void GiveUp(Target lost)
    {
        IAnimalBehaviour? present = animal!.CurrentOverrideBehaviour;
        if (present is IAttackHandler || (present is IAttack attack && attack.IsTargeted(lost)))
        {
            animal.FinishBehaviour();
        }
    }

    /// <summary>Only those hear of somebody whose enemy he is, too.</summary>
    private void CallForHelp()
    {
        bool hasCalled = false;
        for (int i = 0; i < sensors.Count; i++)
        {
            MonsterSensors neighbour = sensors[i];
            if (neighbour != this && neighbour.Target != null
                && Vector3.Distance(neighbour.Transform.Position, Transform.Position) <= distanceToCallForHelp && Tell(neighbour))
            {
                hasCalled = true;
                neighbour.UpdateImmediate();
            }
        }

        if (hasCalled)
        {
            onCallForHelp.Raise();
        }
    }

    private bool Tell(MonsterSensors neighbour)
    {
        bool hasTold = false;
        foreach (Target known in targets)
        {
            if (!neighbour.targets.Contains(known) && known.targetScript != neighbour.Target
                && TargetScript.IsEnemies(neighbour.Target!, known.targetScript) && IsDirectlyVisible(known.transform))
            {
                neighbour.targets.Add(known);
                neighbour.invisibleFor.Remove(known);
                hasTold = true;
            }
        }

        return hasTold;
    }
}
