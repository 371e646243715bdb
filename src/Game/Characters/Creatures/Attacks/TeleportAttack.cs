/*
 * Lets a creature vanish, come up near a distant target and pass over to AnimalAttackSomeone.
 * TryInitialize picks the target that the routine begun by StartBehaviour uses: it halts the
 * agent, waits, warps and launches the attack. FinishBehaviour lets the agent move again and
 * raises the closing event. The next teleport is delayed only once an attack was obtained, so an
 * attempt that ends earlier costs no waiting time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Vanishes, comes up again before somebody far away, and strikes there.</summary>
public sealed class TeleportAttack : AnimalBehaviour, IAttack, IStartAnimalBehaviourHandler, IFinishableAnimalBehaviour
{
    [Authored] private GameEvent onStartTeleport = new();
    [Authored] private GameEvent onTeleport = new();
    [Authored] private GameEvent onStopTeleport = new();
    [Authored] private RangedFloat delayBetweenteleports = new(3f, 4f, 3f, 4f);

    /// <summary>How long it takes to vanish.</summary>
    [Authored] private float delayBeforeTeleport = 1f;
    [Authored] private float minTeleportDistance = 5f;

    /// <summary>How far before him it comes up.</summary>
    [Authored] private float teleportShift = 1f;

    /// <summary>
    /// Scratch list that hands the single target to the attack; in TryInitialize the parameter of
    /// the same name hides it.
    /// </summary>
    private readonly List<Target> targets = new();
    private double nextTimeCanTeleport;
    private Target? target;

    public bool TryInitialize(List<Target> targets)
    {
        if (Time.Now < nextTimeCanTeleport)
        {
            return false;
        }

        foreach (Target candidate in targets)
        {
            // Compares squares, which spares a root: with the default of 5, a squared distance of
            // 25 is enough. The first match in the list wins, not the nearest.
            if (candidate.IsValid()
                && Vector3.DistanceSquared(candidate.GetPlace(), Transform.Position) >= minTeleportDistance * minTeleportDistance)
            {
                target = candidate;
                return true;
            }
        }

        return false;
    }

    public bool IsTargeted(Target target) => ReferenceEquals(target, this.target);

    public void StartBehaviour()
    {
        // Ends an earlier teleport that still waits, which would otherwise warp and strike as
        // well.
        StopAllRoutines();
        StartRoutine(Teleport());
    }

    /// <summary>Whoever interrupts it can't keep it from coming up.</summary>
    public void FinishBehaviour()
    {
        if (Entity.Get<NavigationAgent>() is { } agent)
        {
            agent.IsStopped = false;
        }

        onStopTeleport.Raise();
    }

    private IEnumerator<Wait> Teleport()
    {
        NavigationAgent? agent = Entity.Get<NavigationAgent>();
        if (agent != null)
        {
            agent.IsStopped = true;
        }

        onStartTeleport.Raise();
        yield return Wait.Seconds(delayBeforeTeleport);
        onTeleport.Raise();
        // The target is checked again, because he may have become invalid during the wait.
        if (agent == null || !target.IsValid())
        {
            Animal!.FinishBehaviour();
            yield break;
        }

        // The shift follows the target's own forward, so it comes up before his face; the random
        // offset varies the spot.
        Vector3 place = target.GetPlace() + (target.targetScript.Transform.Forward * teleportShift) + Chance.InSphere;
        if (agent.Warp(place))
        {
            // Looks at a point on its own height, so that it turns without tilting.
            Transform.LookAt(target.GetPlace() with { Y = Transform.Position.Y });
        }

        // Not started at once, because the attack must first get its target through TryInitialize.
        AnimalAttackSomeone? attack = Animal!.OverrideBehaviour<AnimalAttackSomeone>(autoStart: false);
        if (attack != null)
        {
            targets.Clear();
            targets.Add(target);
            attack.TryInitialize(targets);
            attack.LunchBehaviour();
            nextTimeCanTeleport = Time.Now + delayBetweenteleports.Random;
        }
    }
}
