/*
 * Moves the creature for its actions: between waypoints in Patrool, to a fixed place in
 * MoveToPoint, after a moving prey in MoveToTarget. These run as routines inside the current
 * action and simply end when there is no getting on; Act or the caller decides what comes next.
 * Both kinds of walk first wait until the pause after a hit is over. They share progress, which
 * tells them that the creature is stuck, so only one of them may run at a time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold.AI;

/// <content>How it goes from place to place.</content>
public sealed partial class MonsterAI
{
    /// <summary>
    /// Shared by all monsters: CanReach reads its status straight after the search, with no wait
    /// between, and nobody may rely on it later.
    /// </summary>
    private static readonly NavPath path = new();

    [Authored] private WaypointMovementType movementType;
    [Authored] private float minPatroolDelay = 1f;
    [Authored] private float maxPatroolDelay = 5f;

    /// <summary>How fast it strays from its way at most.</summary>
    [Authored] private float patroolingVariation = 1f;

    /// <summary>Its own; without any, it takes those of the level.</summary>
    [Authored] private List<Waypoint?> localWaypoints = new();

    private readonly Progress progress = new();
    private int currentWaypoint;
    private int indexDirection = 1;
    private double nextLook;

    public enum WaypointMovementType
    {
        Random = 0,
        Circular = 1,
        PingPong = 2,
    }

    /// <summary>None where there are no waypoints.</summary>
    public Waypoint? GetNextWaypoint()
    {
        // Waypoints that are gone must leave first, or the count and the index would include them.
        localWaypoints.RemoveAll(static waypoint => waypoint == null);
        int count = localWaypoints.Count == 0 ? Waypoint.WaypointsCount : localWaypoints.Count;
        if (count == 0)
        {
            return null;
        }

        // With 4 waypoints Circular goes from 3 to 0. The first call moves on from index 0, so the
        // round begins at 1.
        currentWaypoint = movementType switch
        {
            WaypointMovementType.Random => Chance.Below(count),
            WaypointMovementType.Circular => (currentWaypoint + 1) % count,
            _ => TurnBack(currentWaypoint + indexDirection, count),
        };
        return localWaypoints.Count == 0 ? Waypoint.GetWaypoint(currentWaypoint) : localWaypoints[currentWaypoint];
    }

    /// <summary>
    /// Steps back from an end instead of choosing it twice: with 3 waypoints the order is 1, 2, 1,
    /// 0, 1. The clamp serves a single waypoint, where count - 2 would be -1.
    /// </summary>
    private int TurnBack(int next, int count)
    {
        if (next >= 0 && next < count)
        {
            return next;
        }

        indexDirection = next < 0 ? 1 : -1;
        return Math.Clamp(next < 0 ? 1 : count - 2, 0, count - 1);
    }

    /// <summary>
    /// From waypoint to waypoint until it sees somebody; less than 0 seconds are without end. A simple one is leisurely.
    /// </summary>
    private IEnumerator<Wait> Patrool(float time, Action? onEnd, bool simplePatrool)
    {
        agent.Speed = initialSpeed + (simplePatrool ? 0f : presuitAdditionalSpeed);
        double end = Time.Now + time;
        while (time < 0f || Time.Now < end)
        {
            visualSensor.FilterTargets();
            VisualSensorDataProvider? seen = visualSensor.GetVisible(0);
            // When Attack is true it has already replaced this patrol; when it is false, as with a
            // prey out of reach, the walk goes on.
            if (!runningAway && seen != null && Attack(seen))
            {
                break;
            }

            Waypoint? next = GetNextWaypoint();
            if (next == null)
            {
                // Without this wait an endless patrol would spin within one frame for ever.
                yield return Wait.NextFrame;
                continue;
            }

            if (simplePatrool)
            {
                yield return Wait.Seconds(Chance.Between(minPatroolDelay, maxPatroolDelay));
            }

            int phase = Chance.Between(-100, 100);
            float Stray() => MathF.Sin((float)Time.Now + phase) * MathF.Min(agent.RemainingDistance * 0.1f, patroolingVariation);
            // A patrol without end passes its -1 on as no limit; a retreat of 2 seconds lets no
            // leg take longer than that.
            yield return Wait.For(MoveToPoint(next.Transform.Position, attackDistance, Stray, time, endsAtPrey: true));
            yield return Wait.NextFrame;
        }

        onEnd?.Invoke();
    }

    /// <summary>
    /// Goes to a place until it is reached, the creature gets no farther, or the time is over; 0 is without limit.
    /// </summary>
    private IEnumerator<Wait> MoveToPoint(
        Vector3 point, float stopingDistance, Func<float>? variation, float maxTime, bool endsAtPrey = false)
    {
        // A pause ends by itself; setting IsStopped to false sooner would cut it short.
        while (pause is not null)
        {
            yield return Wait.NextFrame;
        }

        agent.IsStopped = false;
        // The agent may come nearer than the loop demands, 0.8 for a distance of 1, so that it
        // doesn't halt just short of arriving.
        agent.StoppingDistance = stopingDistance * 0.8f;
        agent.Destination = point;
        progress.Begin(Transform.Position);
        double end = Time.Now + maxTime;
        while (Vector3.Distance(Transform.Position, point) > stopingDistance && (maxTime <= 0f || Time.Now < end)
            && !agent.IsResting && !progress.IsStuck(Transform.Position) && !(endsAtPrey && CanGetPrey()))
        {
            Sidestep(variation);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Asks twice a second whether a way leads to the prey, which may have come down from a crate since.</summary>
    private bool CanGetPrey()
    {
        const double Pause = 0.5;
        VisualSensorDataProvider? seen = visualSensor.GetVisible(0);
        if (runningAway || seen == null || Time.Now < nextLook)
        {
            return false;
        }

        nextLook = Time.Now + Pause;
        return visualSensor.HasTarget(seen) && CanReach(seen.Transform.Position);
    }

    private IEnumerator<Wait> MoveToTarget(
        SensorDataProvider provider, float stopingDistance, Func<float>? variation, Action onReached)
    {
        while (pause is not null)
        {
            yield return Wait.NextFrame;
        }

        progress.Begin(Transform.Position);
        agent.IsStopped = false;
        agent.StoppingDistance = stopingDistance * 0.8f;
        while (provider != null && visualSensor.HasTarget(provider))
        {
            Vector3 place = provider.Transform.Position;
            if (Vector3.Distance(Transform.Position, place) <= stopingDistance)
            {
                // Called on arrival only; a lost prey, an incomplete way or a stuck creature ends
                // the walk without it. It may start another action, so nothing follows.
                onReached();
                yield break;
            }

            // A new goal is set only after the prey has moved some 0.32, the root of 0.1, which
            // spares a search for a way in each frame.
            if (Vector3.DistanceSquared(agent.Destination, place) > 0.1f)
            {
                agent.Destination = place;
            }

            if (agent.PathStatus != PathStatus.Complete || progress.IsStuck(Transform.Position))
            {
                yield break;
            }

            Sidestep(variation);
            yield return Wait.NextFrame;
        }
    }

    private void Sidestep(Func<float>? variation)
    {
        // At a right angle to the way it goes. Below a speed of about 0.1 there is no useful side,
        // and a zero vector can't be normalized.
        Vector3 side = Vector3.Cross(Transform.Up, agent.Velocity);
        if (variation is null || side.LengthSquared() < 0.01f)
        {
            return;
        }

        Vector3 offset = Vector3.Normalize(side) * (variation() * Time.Frame);
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        // Steps aside only where the ray meets no edge of the mesh. At 4 a second and a frame of
        // 0.02 the step is 0.08.
        if (mesh is not null && !mesh.Raycast(Transform.Position + offset, agent.NextPosition, agent.AreaMask, out _, out _))
        {
            agent.Move(offset);
        }
    }

    private IEnumerator<Wait> LookAround(float speed, float time)
    {
        for (double end = Time.Now + time; Time.Now < end;)
        {
            Transform.Rotation = Angles.ToRotation(0f, Transform.EulerAngles.Y + (speed * Time.Frame), 0f);
            yield return Wait.NextFrame;
        }
    }

    private bool CanReach(Vector3 place)
    {
        NavMesh? mesh = Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);
        // A way that ends short of the place doesn't count.
        return mesh is not null && mesh.FindPath(Transform.Position, place, agent.AreaMask, path)
            && path.Status == PathStatus.Complete;
    }
}
