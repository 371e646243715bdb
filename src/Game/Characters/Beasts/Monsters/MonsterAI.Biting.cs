/*
 * Chases a prey, bites it and decides what comes next. Attack starts MoveToTarget as the current
 * action, which calls Bite on arrival; Bite starts ApplyDamage as a routine of its own, and
 * GoOnAfterBite then leads to a retreat, another attack or back to the waypoints. canAttack spaces
 * the bites, and isBiting keeps Act from going on to the waypoints before a bite is over.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold.AI;

/// <content>How the creature attacks.</content>
public sealed partial class MonsterAI
{
    /// <summary>Degrees a second while it bites.</summary>
    private const float FacingTurn = 500f;

    [Authored] private GameEvent onHit = new();

    /// <summary>Seconds from the beginning of a bite until it hurts.</summary>
    [Authored] private float damageDelay = 0.2f;
    [Authored] private float damage = 20f;

    /// <summary>Damage to anybody but the player.</summary>
    [Authored] private float damageToNPC = 10f;

    /// <summary>How fast it swerves at most.</summary>
    [Authored] private float pursuitVariation = 4f;
    [Authored] private float presuitAdditionalSpeed = 2f;
    [Authored] private float attackDistance = 1f;
    [Authored] private float resumeMovingAfterAttackTime = 1f;
    [Authored] private float minimumAttackDelay = 2f;

    private bool canAttack = true;
    private bool isBiting;

    /// <summary>
    /// Called by name through CallLater, minimumAttackDelay after a bite began.
    /// </summary>
    public void AllowToAttack() => canAttack = true;

    /// <summary>Only somebody whom it could see, and to whom a way leads: it doesn't stand at fences.</summary>
    private bool Attack(SensorDataProvider provider)
    {
        if (!visualSensor.HasTarget(provider) || !CanReach(provider.Transform.Position))
        {
            return false;
        }

        agent.Speed = initialSpeed + presuitAdditionalSpeed;
        // One phase for the whole chase gives a smooth wave that differs from chase to chase. It
        // shrinks near the goal: with 10 to go it is at most 4, with 2 to go at most 1.
        int phase = Chance.Between(-100, 100);
        float Swerve() => MathF.Sin((float)Time.Now + phase) * MathF.Min(agent.RemainingDistance * 0.5f, pursuitVariation);
        StartAction(MoveToTarget(provider, attackDistance, Swerve, () => Bite(provider)));
        return true;
    }

    private void Bite(SensorDataProvider provider)
    {
        if (!canAttack)
        {
            GoOnAfterBite(provider);
            return;
        }

        canAttack = false;
        isBiting = true;
        CallLater(nameof(AllowToAttack), minimumAttackDelay);
        // Not part of the current action, so a StartAction in the meantime doesn't cut the bite
        // off before it frees the agent and clears isBiting.
        StartRoutine(ApplyDamage(provider));
    }

    private IEnumerator<Wait> ApplyDamage(SensorDataProvider provider)
    {
        agent.IsStopped = true;
        onHit.Raise();
        yield return Wait.For(Face(provider, damageDelay));
        // Checked again after the delay, in which the prey can get away: at 1.2 with an
        // attackDistance of 1 it isn't hurt.
        if (provider != null && Sees(provider)
            && Vector3.Distance(provider.Transform.Position, Transform.Position) <= attackDistance)
        {
            Hurt(provider.Entity);
        }

        yield return Wait.Seconds(resumeMovingAfterAttackTime);
        agent.IsStopped = false;
        isBiting = false;
        GoOnAfterBite(provider);
    }

    /// <summary>Keeps its eyes on him, unless it goes somewhere.</summary>
    private IEnumerator<Wait> Face(SensorDataProvider? prey, float seconds)
    {
        for (double end = Time.Now + seconds; Time.Now < end;)
        {
            if (prey != null && (agent.IsStopped || agent.DesiredVelocity == Vector3.Zero))
            {
                Transform.TurnTo(prey.Transform.Position, FacingTurn);
            }

            yield return Wait.NextFrame;
        }
    }

    private void Hurt(Entity prey)
    {
        if (prey.GetInChildren<FPPlayerDamageHandler>() is { } player)
        {
            player.Damage(new DamageInfo(damage, Transform, DamageInfo.DamageType.Physical));
        }
        else if (prey.Get<TargetScript>() is { } somebody && target != null)
        {
            somebody.ApplyDamage(damageToNPC, target);
        }
    }

    private bool Sees(SensorDataProvider provider)
    {
        for (int i = 0; i < visualSensor.VisibleCount; i++)
        {
            // Entities are compared, as the provider may come from the touch or the damage sensor
            // and not be the one that the eyes hold.
            if (visualSensor.GetVisible(i)!.Entity == provider.Entity)
            {
                return true;
            }
        }

        return false;
    }

    private void GoOnAfterBite(SensorDataProvider? provider)
    {
        if (isFleeing)
        {
            return; // badly hurt as it bites
        }

        // Without a retreat and without a prey nothing starts here, and Act leads back to the
        // waypoints.
        if (Chance.Share < retreatAfterHitChance)
        {
            StartRunning();
        }
        else if (provider != null)
        {
            StartAction(AttackAgain(provider));
        }
    }

    private IEnumerator<Wait> AttackAgain(SensorDataProvider provider)
    {
        // With the default numbers the next attempt comes 3.2 seconds after the last bite began:
        // 0.2 until it hurts, 1 of rest and 2 here.
        yield return Wait.For(Face(provider, minimumAttackDelay));
        if (provider != null)
        {
            Attack(provider);
        }
    }
}
