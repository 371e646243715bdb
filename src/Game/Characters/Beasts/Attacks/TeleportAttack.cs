using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Vanishes, comes up again beside somebody far away, and strikes there.</summary>
public sealed class TeleportAttack : AnimalBehaviour, IAttack, IStartAnimalBehaviourHandler, IFinishableAnimalBehaviour,
    IAnimalDeathHandler
{
    /// <summary>How far from him ground is looked for, when he stands on none himself.</summary>
    private const float GroundReach = 4f;

    /// <summary>The creature comes up no nearer to its prey than this.</summary>
    private const float Nearest = 0.9f;

    /// <summary>The most that the creature may come up above or below its prey, as on a steep stair.</summary>
    private const float Highest = 1f;

    [Authored] private GameEvent onStartTeleport = new();
    [Authored] private GameEvent onTeleport = new();
    [Authored] private GameEvent onStopTeleport = new();
    [Authored] private RangedFloat delayBetweenteleports = new(3f, 4f, 3f, 4f);

    /// <summary>How long it takes to vanish.</summary>
    [Authored] private float delayBeforeTeleport = 1f;

    /// <summary>How long it takes to come up. He has so much time before it goes for him.</summary>
    [Authored] private float delayAfterTeleport;
    [Authored] private float minTeleportDistance = 5f;

    /// <summary>How far before him it comes up; below 0 it is behind him.</summary>
    [Authored] private float teleportShift = 1f;

    private readonly List<Target> targets = new();
    private double nextTimeCanTeleport;
    private bool isAway;
    private Target? target;

    /// <summary>Who is on the way already goes on with it.</summary>
    public bool TryInitialize(List<Target> targets)
    {
        if (isAway)
        {
            return true;
        }

        if (Time.Now < nextTimeCanTeleport)
        {
            return false;
        }

        foreach (Target candidate in targets)
        {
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
        if (Entity.Get<NavigationAgent>() is { } agent)
        {
            agent.ResetPath();
            agent.IsStopped = true;
        }

        if (!isAway)
        {
            StartRoutine(Teleport());
        }
    }

    /// <summary>Interrupted or not, the creature comes up again.</summary>
    public void FinishBehaviour()
    {
        if (Entity.Get<NavigationAgent>() is { } agent)
        {
            agent.IsStopped = false;
        }

        onStopTeleport.Raise();
    }

    /// <summary>The dead stay where they are.</summary>
    public void OnDeath() => StopAllRoutines();

    private IEnumerator<Wait> Teleport()
    {
        isAway = true;
        onStartTeleport.Raise();
        yield return Wait.Seconds(delayBeforeTeleport);
        onTeleport.Raise();
        if (target.IsValid() && Entity.Get<NavigationAgent>() is { } agent
            && FindPlace(agent, target, out Vector3 place) && agent.Warp(place, isExact: true))
        {
            Transform.LookAt(target.GetPlace() with { Y = Transform.Position.Y });
        }

        nextTimeCanTeleport = Time.Now + delayBetweenteleports.Random;
        if (delayAfterTeleport > 0f)
        {
            yield return Wait.Seconds(delayAfterTeleport);
        }

        isAway = false;
        Strike();
    }

    private void Strike()
    {
        if (!target.IsValid() || Entity.Get<NavigationAgent>() == null)
        {
            Animal!.FinishBehaviour();
            return;
        }

        AnimalAttackSomeone? attack = Animal!.OverrideBehaviour<AnimalAttackSomeone>(autoStart: false);
        if (attack != null)
        {
            targets.Clear();
            targets.Add(target);
            attack.TryInitialize(targets);
            attack.LunchBehaviour();
        }
    }

    /// <summary>
    /// On the ground on which he stands, where no wall is between them. If there is no room on the wanted side of him, it is
    /// looked for farther round.
    /// </summary>
    private bool FindPlace(NavigationAgent agent, Target prey, out Vector3 place)
    {
        const int Tries = 12;
        place = default;
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        if (mesh is null || !mesh.FindNearest(prey.GetPlace(), GroundReach, agent.AreaMask, out Vector3 ground))
        {
            return false;
        }

        Vector3 way = prey.targetScript.Transform.Forward * teleportShift;
        for (int i = 0; i < Tries; i++)
        {
            float turn = (i + 1) / 2 * (i % 2 == 0 ? 30f : -30f);
            Vector3 wanted = ground + Vector3.Transform(way, Angles.ToRotation(0f, turn, 0f)) + Chance.InSphere;
            mesh.Raycast(ground, wanted, agent.AreaMask, out place, out _);
            if (Vector3.DistanceSquared(place, ground) >= Nearest * Nearest && MathF.Abs(place.Y - ground.Y) < Highest)
            {
                return true;
            }
        }

        return false;
    }
}
