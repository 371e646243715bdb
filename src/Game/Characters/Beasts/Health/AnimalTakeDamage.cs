/*
 * Holds a struck creature for a moment and then decides between flight, attack and giving up.
 * AnimalHealth calls Initialize with the attacker before it launches the behaviour;
 * InitializeBehaviour may flinch and schedules FinishTakingDamage, which tries Flee first and then
 * an IAttackHandler. The attacker is kept in damageProvider between those calls.
 */
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Flinches under a blow, and then turns on who dealt it. From who can't be got at it runs.</summary>
public sealed class AnimalTakeDamage : AnimalBehaviour, IInitializableAnimalBehaviour
{
    /// <summary>
    /// Room for the search in Flee, shared by all instances; nothing here reads it afterwards.
    /// </summary>
    private static readonly NavPath path = new();

    [Authored] private float playAnimationChance = 0.3f;

    /// <summary>The animator's trigger, and a number from 0 to 1 that chooses among its clips.</summary>
    [Authored] private AnimatorKey trigger = new();
    [Authored] private AnimatorKey randomKey = new();

    /// <summary>Seconds between two flinches.</summary>
    [Authored] private RangedFloat hitDelay = new(1f, 3f, 1f, 1f);
    [Authored] private float length = 1f;

    private readonly List<Target> targets = new();
    private TargetScript? damageProvider;
    private double nextDamage;
    private Animator? animator;

    public void Initialize(TargetScript? target) => damageProvider = target;

    public void InitializeBehaviour(IAnimalBehaviour? previousBehaviour)
    {
        // With 0.3 about three blows in ten are flinched at, and none before nextDamage; the turn
        // on the attacker is scheduled either way.
        if (playAnimationChance > Chance.Share && Time.Now >= nextDamage)
        {
            Flinch();
            nextDamage = Time.Now + hitDelay.Random;
        }

        // Drops a call still pending from an earlier blow, or the creature would decide twice.
        CancelCalls();
        CallLater(nameof(FinishTakingDamage), length);
    }

    /// <summary>Comes also when something else has the creature by then: it turns on the attacker.</summary>
    public void FinishTakingDamage()
    {
        if (Animal == null || Animal.State == Animal.AnimalState.Dead)
        {
            return;
        }

        if (Entity.Get<NavigationAgent>() is { } agent)
        {
            agent.IsStopped = false;
        }

        ControllerScript? controller = ControllerScript.CurrentController;
        if (damageProvider == null || controller == null || controller.GetTarget(damageProvider) is not { } attacker)
        {
            if (ComponentEnabled)
            {
                Animal.FinishBehaviour();
            }

            return;
        }

        // When Flee is true it has already launched its own behaviour, so no attack may follow.
        if (Flee(attacker) || Animal.OverrideBehaviour<IAttackHandler>(autoStart: false) is not { } handler)
        {
            return;
        }

        // The handler gets this same list, which the next decision clears and fills again.
        targets.Clear();
        targets.Add(attacker);
        if (Entity.Get<MonsterSensors>() is { } sensors && !sensors.IsAwareOf(attacker))
        {
            sensors.NoticeATarget(attacker);
        }

        handler.Initialize(targets);
        handler.LunchBehaviour();
    }

    private bool Flee(Target attacker)
    {
        // OverrideBehaviour stands last because it changes what the creature does: it is asked
        // only when the agent is on the mesh, no way leads to the attacker and there is a
        // RunFromSound.
        if (Entity.Get<NavigationAgent>() is not { IsOnMesh: true } agent || Ways.LeadTo(agent, attacker.GetPlace(), path)
            || Entity.Get<RunFromSound>() is not { } flight || Animal!.OverrideBehaviour(flight, autoStart: false) == null)
        {
            return false;
        }

        flight.Initialize(attacker.GetPlace());
        flight.LunchBehaviour();
        return true;
    }

    private void Flinch()
    {
        if (Entity.Get<NavigationAgent>() is { } agent)
        {
            agent.IsStopped = true;
            agent.Velocity = Vector3.Zero;
            agent.Speed = 0f;
            agent.TurningSpeed = 0f;
        }

        animator = animator == null ? Entity.GetInChildren<Animator>() : animator;
        if (animator != null)
        {
            if (randomKey.IsAssigned)
            {
                // Set before the trigger, so that the clip is chosen by the new number.
                animator.SetFloat(randomKey.Hash, Chance.Share);
            }

            animator.SetTrigger(trigger.Hash);
        }
    }
}
