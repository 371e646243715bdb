using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Keeps at a distance from prey that enough others are at, that it has just bitten, or to whom no way leads: it goes round him,
/// stands, threatens, and waits for its chance. So a pack neither piles up nor stands at a fence, and one sees what is coming.
/// Who shoots at it from where it can't get at him sees it no longer: it waits farther away for a while.
/// </summary>
public sealed class CirclingAttack : AnimalBehaviour, IAttack, IStartAnimalBehaviourHandler, IFinishableAnimalBehaviour,
    IDamageAnimationListener
{
    private const int Tries = 5;

    /// <summary>How much faster the beast runs while its prey is far away.</summary>
    private const float Haste = 2f;

    private static readonly NavPath path = new();

    /// <summary>So many may be at the same prey.</summary>
    [Authored] private int mostAttackers = 2;

    /// <summary>The share of first meetings in which it takes its time.</summary>
    [Authored] private float caution = 0.6f;
    [Authored] private RangedFloat distance = new(0f, 50f, 4.5f, 8f);

    /// <summary>The distance from whom it can't get at.</summary>
    [Authored] private RangedFloat besiegingDistance = new(0f, 50f, 7f, 16f);

    /// <summary>The same while it fears his gun, and for how many seconds a shot has it do so.</summary>
    [Authored] private RangedFloat safeDistance = new(0f, 80f, 26f, 40f);
    [Authored] private RangedFloat fear = new(0f, 60f, 14f, 28f);

    /// <summary>How long it circles before it looks for its chance, and how long after its own strike.</summary>
    [Authored] private RangedFloat patience = new(0f, 60f, 2f, 5f);
    [Authored] private RangedFloat restAfterStrike = new(0f, 60f, 1.5f, 4f);

    /// <summary>How long it waits for him elsewhere when it has tried in vain.</summary>
    [Authored] private RangedFloat giveUpTime = new(0f, 60f, 6f, 12f);

    /// <summary>Who comes nearer than this is met at once.</summary>
    [Authored] private float guardedDistance = 2.6f;
    [Authored] private float speed = 3f;
    [Authored] private float turningSpeed = 260f;

    /// <summary>The animator knows by this that it threatens.</summary>
    [Authored] private AnimatorKey threatKey = new();
    [Authored] private GameEvent onThreaten = new();

    private readonly Progress progress = new();
    private double nextStrike;
    private double triesAgainAt;
    private double fearsUntil;
    private bool hasHeardShot;
    private double lastMeeting = double.MinValue;
    private float side = 1f;
    private bool canReach;
    private Target? target;
    private NavigationAgent? agent;
    private Animator? animator;
    private MonsterSensors? sensors;

    public bool IsTargeted(Target target) => ReferenceEquals(target, this.target);

    public bool TryInitialize(List<Target> targets)
    {
        const double Forgets = 30d;
        target = FindNearest(targets);
        agent = agent == null ? Entity.Get<NavigationAgent>() : agent;
        sensors = Entity.Get<MonsterSensors>();
        if (target is null || agent == null || !agent.IsOnMesh)
        {
            return false;
        }

        bool isNew = Time.Now - lastMeeting > Forgets;
        lastMeeting = Time.Now;
        canReach = CanReach();
        bool isCautious = isNew && Chance.Share < caution;
        return !canReach || Time.Now < nextStrike || (!IsChallenged() && (isCautious || IsTaken()));
    }

    public void HearShot()
    {
        fearsUntil = Time.Now + fear.Random;
        hasHeardShot = true;
    }

    /// <summary>Called when the beast stood right before its prey and couldn't reach him: it waits for a while.</summary>
    public void GiveUpForNow() => triesAgainAt = Time.Now + giveUpTime.Random;

    /// <summary>Called when the beast has struck: it steps back.</summary>
    public void Damage(bool isFinal)
    {
        if (isFinal)
        {
            nextStrike = Time.Now + restAfterStrike.Random;
        }
    }

    public void StartBehaviour()
    {
        animator = animator == null ? Entity.GetInChildren<Animator>() : animator;
        side = Chance.Share < 0.5f ? -1f : 1f;
        StopAllRoutines();
        StartRoutine(Circle());
    }

    public void FinishBehaviour()
    {
        StopAllRoutines();
        Threaten(false);
    }

    private IEnumerator<Wait> Circle()
    {
        double end = Time.Now + GetTimeToCome() + patience.Random;
        onThreaten.Raise();
        while (IsHunting())
        {
            hasHeardShot = false;
            agent!.IsStopped = false;
            agent.Speed = GetTimeToCome() > 1f || IsAfraid() ? speed * Haste : speed;
            agent.TurningSpeed = turningSpeed;
            agent.StoppingDistance = 0.5f;
            agent.Destination = FindPlace();
            progress.Begin(Transform.Position);
            while (IsHunting() && !IsChallenged() && !IsStartled() && !agent.IsResting && !progress.IsStuck(Transform.Position)
                && (Time.Now < end || !canReach || IsTaken()))
            {
                yield return Wait.NextFrame;
            }

            double stands = Time.Now + Chance.Between(0.5f, canReach ? 1.2f : 3f);
            agent.IsStopped = true;
            Threaten(!IsAfraid());
            while (IsHunting() && !IsChallenged() && !IsStartled() && Time.Now < stands)
            {
                Transform.TurnTo(target!.GetPlace(), turningSpeed);
                yield return Wait.NextFrame;
            }

            Threaten(false);
            if (IsAfraid())
            {
                sensors.IfExists()?.KeepInMind(target!);
            }

            canReach = IsHunting() && CanReach();
            if (canReach && (IsChallenged() || (Time.Now >= end && Time.Now >= nextStrike && !IsTaken())))
            {
                break;
            }

            yield return Wait.NextFrame;
        }

        agent!.IsStopped = false;
        lastMeeting = Time.Now;
        Animal!.FinishBehaviour();
        sensors.IfExists()?.UpdateImmediate();
    }

    private bool IsHunting() => agent != null && target.IsValid() && sensors != null && sensors.IsAwareOf(target);

    private bool IsTaken() => AnimalAttackSomeone.CountAttackers(target!) >= mostAttackers;

    /// <summary>Whether the prey has come too near to a beast that isn't just getting away.</summary>
    private bool IsChallenged()
    {
        return canReach && Time.Now >= nextStrike
            && Vector3.DistanceSquared(target!.GetPlace(), Transform.Position) < guardedDistance * guardedDistance;
    }

    private bool IsAfraid() => !canReach && Time.Now < fearsUntil;

    /// <summary>A shot has just fallen, and where it goes or stands is no good place any more.</summary>
    private bool IsStartled() => hasHeardShot && !canReach;

    /// <summary>It gets to him, or its teeth do from where its way ends: a crate to stand on is no refuge.</summary>
    private bool CanReach()
    {
        if (Time.Now < triesAgainAt)
        {
            return false;
        }

        Vector3 place = target!.GetPlace();
        if (Ways.LeadTo(agent!, place, path))
        {
            return true;
        }

        return path.Corners.Count > 0 && sensors != null && Entity.Get<AnimalAttackSomeone>() is { } attack
            && Vector3.Distance(path.Corners[^1], place) < attack.Reach && sensors.HasWayTo(place, path.Corners[^1]);
    }

    /// <summary>Seconds until it is near enough to be seen.</summary>
    private float GetTimeToCome()
    {
        float far = Vector3.Distance(target!.GetPlace(), Transform.Position) - distance.MaxValue;
        return MathF.Max(0f, far) / (speed * Haste);
    }

    private Target? FindNearest(List<Target> targets)
    {
        Target? nearest = null;
        float least = float.MaxValue;
        foreach (Target candidate in targets)
        {
            if (candidate.IsValid() && Vector3.DistanceSquared(candidate.GetPlace(), Transform.Position) is var squared
                && squared < least)
            {
                (nearest, least) = (candidate, squared);
            }
        }

        return nearest;
    }

    /// <summary>Farther round him, to the same side as before unless something is in the way.</summary>
    private Vector3 FindPlace()
    {
        Vector3 middle = target!.GetPlace();
        Vector3 way = Transform.Position - middle;
        float heading = MathF.Atan2(way.X, way.Z);
        for (int i = 0; i < Tries; i++)
        {
            float angle = heading + (side * Chance.Between(0.6f, 1.3f));
            float far = canReach ? distance.Random : IsAfraid() ? safeDistance.Random : besiegingDistance.Random;
            Vector3 point = middle + (new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle)) * far);
            if (Ways.TryReach(agent!, point, path, out Vector3 found))
            {
                return found;
            }

            side = -side;
        }

        return Transform.Position;
    }

    private void Threaten(bool threatens)
    {
        if (animator != null && threatKey.IsAssigned)
        {
            animator.SetBool(threatKey.Hash, threatens);
        }
    }
}
