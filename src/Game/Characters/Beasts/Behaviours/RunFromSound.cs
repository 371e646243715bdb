using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A blast has frightened it: away from there, for some seconds. It also leaves calmly for a place of its own, and cares for
/// nothing on the way.
/// </summary>
public sealed class RunFromSound : AnimalBehaviour, IStartAnimalBehaviourHandler, IFinishableAnimalBehaviour
{
    private const int Tries = 6;

    private static readonly NavPath path = new();

    [Authored] private float speed = 6f;
    [Authored] private float turningSpeed = 400f;

    /// <summary>How far away it wants to get.</summary>
    [Authored] private RangedFloat distance = new(0f, 200f, 18f, 30f);
    [Authored] private float longestTime = 7f;

    /// <summary>The same when it leaves for a place of its own.</summary>
    [Authored] private float longestRetreat = 30f;

    /// <summary>A sound is heard this much farther than it hurts.</summary>
    [Authored] private float hearing = 4f;
    [Authored] private GameEvent onFright = new();

    private readonly Progress progress = new();
    private Vector3 from;
    private Vector3? refuge;

    public bool Hears(Vector3 position, float radius)
    {
        return Vector3.Distance(position, Transform.Position) <= radius * hearing;
    }

    public void Initialize(Vector3 position) => (from, refuge) = (position, null);

    public void InitializeRetreat(Vector3 place) => refuge = place;

    public void StartBehaviour()
    {
        NavigationAgent? agent = Entity.Get<NavigationAgent>();
        if (agent == null)
        {
            Animal!.FinishBehaviour();
            return;
        }

        if (refuge is null)
        {
            onFright.Raise();
        }

        StartRoutine(Run(agent));
    }

    public void FinishBehaviour() => StopAllRoutines();

    private IEnumerator<Wait> Run(NavigationAgent agent)
    {
        agent.IsStopped = false;
        agent.Speed = speed;
        agent.TurningSpeed = turningSpeed;
        agent.StoppingDistance = 1f;
        agent.Destination = refuge ?? FindPlace(agent);
        progress.Begin(Transform.Position);
        double end = Time.Now + (refuge is null ? longestTime : longestRetreat);
        while (Time.Now < end && !agent.IsResting && !progress.IsStuck(Transform.Position))
        {
            yield return Wait.NextFrame;
        }

        Animal!.FinishBehaviour();
    }

    private Vector3 FindPlace(NavigationAgent agent)
    {
        Vector3 away = (Transform.Position - from) with { Y = 0f };
        float heading = MathF.Atan2(away.X, away.Z);
        for (int i = 0; i < Tries; i++)
        {
            float angle = heading + (Chance.Between(-0.4f, 0.4f) * (i + 1));
            Vector3 way = new Vector3(MathF.Sin(angle), 0f, MathF.Cos(angle)) * distance.Random;
            if (Ways.TryReach(agent, Transform.Position + way, path, out Vector3 found))
            {
                return found;
            }
        }

        return Transform.Position;
    }
}
