using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Runs up to somebody and strikes. The clip of the strike says when it hurts. Ends after one strike, or when there is no way to
/// him.
/// </summary>
public sealed class AnimalAttackSomeone : AnimalBehaviour, IStartAnimalBehaviourHandler, IFinishableAnimalBehaviour, IAttack,
    IDamageAnimationListener
{
    /// <summary>The way is found anew when he has gone so far.</summary>
    private const float Step = 0.4f;

    /// <summary>A strike whose clip doesn't come to its end, be it for a blow that interrupts it, is over after this.</summary>
    private const float LongestStrike = 2f;

    private static readonly List<AnimalAttackSomeone> attackers = new();

    [Authored] private GameEvent onStartAttack = new();
    [Authored] private GameEvent onDamage = new();
    [Authored] private GameEvent onAttackEnd = new();

    /// <summary>Seconds after which it gives up somebody who is farther away than it sees.</summary>
    [Authored] private float lostOfSightTime = 15f;

    /// <summary>It hurts whom it has within so many degrees before it.</summary>
    [Authored] private float damageAngle = 45f;

    /// <summary>Within this distance it turns to him by itself, if it needn't run round something.</summary>
    [Authored] private float distanceToAlign = 6f;
    [Authored] private float alignSpeed = 300f;

    /// <summary>The animator's trigger for the strike, and the number that chooses among its clips.</summary>
    [Authored] private AnimatorKey attackKey = new();
    [Authored] private AnimatorKey damageAnimation = new();
    [Authored] private int regularAnimationsCount = 1;
    [Authored] private RangedFloat damage = new(0f, 1000f, 5f, 10f);
    [Authored] private float attackMovingSpeed = 5f;
    [Authored] private float attackRotationSpeed = 1300f;
    [Authored] private float alignRotationSpeed = 100f;
    [Authored] private float attackStoppingDistance = 1f;

    /// <summary>How far the strike reaches.</summary>
    [Authored] private float attackRadius = 1.5f;

    /// <summary>Where it begins, as a part of its reach: he may step back until it hurts.</summary>
    [Authored] private float strikeShare = 1f;
    [Authored] private float sightDistance = 30f;
    [Authored] private float delayAfterAttack = 0.5f;

    private readonly Progress progress = new();
    private float timeToLostOfSight;
    private bool damageApplied;
    private bool goesToTheEnd;
    private Vector3 goal;
    private Target? target;
    private Animator? animator;
    private NavigationAgent? agent;
    private MonsterSensors? sensors;

    /// <summary>The distance within which the beast strikes.</summary>
    public float Reach => attackRadius * strikeShare;

    /// <summary>How many beasts attack a target just now.</summary>
    public static int CountAttackers(Target target)
    {
        int count = 0;
        foreach (AnimalAttackSomeone attacker in attackers)
        {
            count += attacker.IsTargeted(target) ? 1 : 0;
        }

        return count;
    }

    public bool TryInitialize(List<Target> targets)
    {
        target = targets[Chance.Below(targets.Count)];
        return true;
    }

    public bool IsTargeted(Target target) => ReferenceEquals(target, this.target);

    public void StartBehaviour()
    {
        timeToLostOfSight = lostOfSightTime;
        animator = animator == null ? Entity.GetInChildren<Animator>() : animator;
        agent = agent == null ? Entity.Get<NavigationAgent>() : agent;
        sensors = Entity.Get<MonsterSensors>();
        StopAllRoutines();
        StartRoutine(Align());
        StartRoutine(Attack());
    }

    public void FinishBehaviour() => StopAllRoutines();

    /// <summary>Nothing is bitten through a wall.</summary>
    public void Damage(bool isFinal)
    {
        if (!ComponentEnabled || !target.IsValid())
        {
            return;
        }

        onDamage.Raise();
        Vector3 way = (target.GetPlace() - Transform.Position) with { Y = 0f };
        float distance = way.Length();
        float ahead = Vector3.Dot(way, Transform.Forward);
        bool isBefore = distance < 0.01f || ahead > distance * MathF.Cos(damageAngle * Angles.ToRadians);
        if (distance < attackRadius && isBefore && CanTouch())
        {
            target.targetScript.ApplyDamage(damage.Random * target.targetScript.MonsterDamageScaler, Entity.Get<TargetScript>()!);
        }

        damageApplied |= isFinal;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        attackers.Add(this);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        attackers.Remove(this);
    }

    private IEnumerator<Wait> Attack()
    {
        goal = new Vector3(float.NaN);
        goesToTheEnd = false;
        progress.Begin(Transform.Position);
        while (!CanStrike())
        {
            bool isHunting = target.IsValid() && agent != null && sensors != null && sensors.IsAwareOf(target);
            if (!isHunting || !Chase())
            {
                if (isHunting)
                {
                    Entity.Get<CirclingAttack>().IfExists()?.GiveUpForNow();
                }

                Animal!.FinishBehaviour();
                yield break;
            }

            yield return Wait.NextFrame;
        }

        Strike();
        double end = Time.Now + LongestStrike;
        while (!damageApplied && target.IsValid() && Time.Now < end)
        {
            yield return Wait.NextFrame;
        }

        onAttackEnd.Raise();
        yield return Wait.Seconds(delayAfterAttack);
        Animal!.FinishBehaviour();

        // Without a pause in between it would turn away for a moment.
        sensors.IfExists()?.UpdateImmediate();
    }

    private bool CanStrike()
    {
        return target.IsValid() && Vector3.DistanceSquared(target.GetPlace(), Transform.Position) <= Reach * Reach
            && sensors != null && CanTouch();
    }

    /// <summary>There is no wall between them, nor a fence over which it only looks.</summary>
    private bool CanTouch()
    {
        return sensors == null || (sensors.IsDirectlyVisible(target!.transform) && sensors.HasWayTo(target.GetPlace()));
    }

    /// <summary>False when it makes no sense any more.</summary>
    private bool Chase()
    {
        Vector3 place = target!.GetPlace();
        float distance = Vector3.Distance(place, Transform.Position);
        agent!.IsStopped = false;
        agent.Speed = attackMovingSpeed;

        // Who stands beside its ways, as in the light of a fire, is within its reach from their very end only.
        if (!goesToTheEnd && agent.IsResting && CanTouch())
        {
            goesToTheEnd = true;
            goal = new Vector3(float.NaN);
        }

        agent.StoppingDistance = goesToTheEnd ? 0f : attackStoppingDistance;
        agent.TurningSpeed = distance < distanceToAlign ? alignRotationSpeed : attackRotationSpeed;
        if (!(Vector3.DistanceSquared(place, goal) < Step * Step))
        {
            goal = place;
            agent.Destination = place;
        }

        timeToLostOfSight = distance > sightDistance ? timeToLostOfSight - Time.Frame : lostOfSightTime;
        return timeToLostOfSight > 0f && !progress.IsStuck(Transform.Position);
    }

    private void Strike()
    {
        damageApplied = false;
        if (agent != null)
        {
            agent.Speed = 0f;
            agent.IsStopped = true;
            agent.Velocity = Vector3.Zero;
        }

        if (animator != null)
        {
            if (regularAnimationsCount > 1 && damageAnimation.IsAssigned)
            {
                float kind = (float)Chance.Below(regularAnimationsCount + 1) / (regularAnimationsCount - 1);
                animator.SetFloat(damageAnimation.Hash, kind);
            }

            animator.SetTrigger(attackKey.Hash);
        }

        onStartAttack.Raise();
    }

    /// <summary>Something is between them, and it has to look where it goes.</summary>
    private bool GoesRound()
    {
        const float Near = 1.5f;
        return agent != null && agent.HasPath && !agent.IsStopped
            && Vector3.DistanceSquared(agent.SteeringTarget, target!.GetPlace()) > Near * Near;
    }

    private IEnumerator<Wait> Align()
    {
        while (target.IsValid())
        {
            bool isNear = Vector3.DistanceSquared(target.GetPlace(), Transform.Position) <= distanceToAlign * distanceToAlign;
            if (isNear && !GoesRound() && (sensors == null || sensors.HasRoomTowards(target.GetPlace())))
            {
                Transform.TurnTo(target.GetPlace(), alignSpeed);
            }

            yield return Wait.NextFrame;
        }
    }
}
