using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>One step of all agents: where each wants to go, how they make way for one another, and how they move.</summary>
internal sealed class Crowd
{
    /// <summary>Within this distance a corner may be cut if the next one is in sight.</summary>
    private const float CornerSight = 0.5f;
    private const float Arrived = 0.15f;

    /// <summary>A body that walks for its agent steps over a corner rather than on it, and would turn back for it for ever.</summary>
    private const float BodyStep = 0.3f;
    private const float SameGoal = 1f;

    private readonly VelocityChooser _chooser = new();
    private int _frame;

    public void Step(List<NavigationAgent> agents, float seconds)
    {
        _frame++;
        for (int i = 0; i < agents.Count; i++)
        {
            agents[i].Wish = agents[i].CurrentLink is null ? GetWish(agents, i) : Vector2.Zero;
        }

        foreach (NavigationAgent agent in agents)
        {
            if (!agent.FollowsBody)
            {
                agent.Heading = _chooser.Choose(agent, agents, seconds);
                if (agent.Wish == Vector2.Zero && agent.Heading != Vector2.Zero)
                {
                    agent.Heading = KeepOffWalls(agent, agent.Heading);
                }

                agent.Motion = agent.TurnsFirst ? GoAhead(agent, seconds) : Accelerate(agent, agent.Heading, seconds);
            }
        }

        foreach (NavigationAgent agent in agents)
        {
            if (agent.CurrentLink is not null)
            {
                if (agent.CrossesLinks)
                {
                    agent.CrossLink(seconds);
                }
            }
            else if (agent.UpdatesPosition && !agent.FollowsBody && agent.Motion != Vector2.Zero)
            {
                agent.Slide(agent.At + (agent.Motion * seconds / agent.Mesh!.Grid.Cell));
            }
        }

        PushApart(agents);
        foreach (NavigationAgent agent in agents)
        {
            if (agent.FollowsBody)
            {
                continue;
            }

            if (agent.CurrentLink is null)
            {
                agent.WritePosition();
            }

            Turn(agent, seconds);
        }
    }

    /// <summary>Keeps an agent that only makes way for others from walking against a wall.</summary>
    private static Vector2 KeepOffWalls(NavigationAgent agent, Vector2 velocity)
    {
        const float Ahead = 0.15f;
        for (int i = 0; i < 2; i++)
        {
            int polygon = agent.Polygon;
            Vector2 target = agent.At + (velocity * Ahead / agent.Mesh!.Grid.Cell);
            if (agent.Mesh.Walk(ref polygon, agent.At, target, agent.AreaMask, out _, out Vector2 wall))
            {
                return velocity;
            }

            velocity -= wall * Vector2.Dot(velocity, wall);
        }

        return Vector2.Zero;
    }

    private static Vector2 Accelerate(NavigationAgent agent, Vector2 velocity, float seconds)
    {
        Vector2 change = velocity - agent.Motion;
        float most = agent.Acceleration * seconds;
        return change.Length() > most ? agent.Motion + (change * (most / change.Length())) : velocity;
    }

    /// <summary>The farther it has to turn, the slower it goes; what lies behind it, it doesn't approach at all.</summary>
    private static Vector2 GoAhead(NavigationAgent agent, float seconds)
    {
        Vector2 ahead = Vector2.Normalize(ToPlane(agent.Transform.Forward));
        float wanted = MathF.Max(0f, Vector2.Dot(agent.Heading, ahead));
        wanted *= wanted / MathF.Max(agent.Heading.Length(), 1e-4f);
        float speed = Vector2.Dot(agent.Motion, ahead), most = agent.Acceleration * seconds;
        return ahead * (speed + Math.Clamp(wanted - speed, -most, most));
    }

    private static void Turn(NavigationAgent agent, float seconds)
    {
        const float Easing = 6f;
        Vector2 motion = agent.TurnsFirst ? agent.Heading : agent.Motion;
        if (!agent.UpdatesRotation || motion.LengthSquared() < 0.01f)
        {
            return;
        }

        float wanted = MathF.Atan2(motion.X, motion.Y) * Angles.ToDegrees;
        float present = agent.Transform.EulerAngles.Y, speed = agent.TurningSpeed;
        if (agent.TurnsFirst)
        {
            speed = MathF.Min(speed, MathF.Abs(Angles.Difference(present, wanted)) * Easing);
        }

        float yaw = Angles.MoveTowards(present, wanted, speed * seconds);
        agent.Transform.Rotation = Angles.ToRotation(0f, yaw, 0f);
    }

    /// <summary>Many who go to one point would push for ever: who touches a resting one with the same goal rests, too.</summary>
    private static bool IsHeldByResting(NavigationAgent agent, List<NavigationAgent> agents)
    {
        foreach (NavigationAgent other in agents)
        {
            if (other.IsResting && other != agent && !other.IsAside
                && Vector3.DistanceSquared(other.Destination, agent.Destination) < SameGoal * SameGoal
                && Vector2.Distance(other.Place, agent.Place) < other.Radius + agent.Radius + 0.2f
                && MathF.Abs(other.GroundHeight - agent.GroundHeight) < 1f)
            {
                return true;
            }
        }

        return false;
    }

    private static void PushApart(List<NavigationAgent> agents)
    {
        for (int i = 0; i < agents.Count; i++)
        {
            NavigationAgent a = agents[i];
            Vector2 place = a.Place;
            for (int j = i + 1; j < agents.Count; j++)
            {
                NavigationAgent b = agents[j];
                Vector2 between = place - b.Place;
                float reach = a.Radius + b.Radius;
                if (between.LengthSquared() >= reach * reach || MathF.Abs(a.GroundHeight - b.GroundHeight) > 1.5f
                    || a.Avoidance == AvoidanceQuality.None || b.Avoidance == AvoidanceQuality.None || a.IsAside || b.IsAside)
                {
                    continue;
                }

                float distance = between.Length();
                Vector2 push = distance > 1e-4f ? between / distance : Vector2.UnitX;
                push *= (reach - distance) * 0.25f / a.Mesh!.Grid.Cell;
                Push(a, b.FollowsBody ? push * 2f : push);
                Push(b, a.FollowsBody ? push * -2f : -push);
                place = a.Place;
            }
        }
    }

    /// <summary>Also where a body walks for the agent: it begins its next step at the agent's place.</summary>
    private static void Push(NavigationAgent agent, Vector2 push)
    {
        if (!agent.FollowsBody && agent.CurrentLink is null)
        {
            agent.Slide(agent.At + push);
        }
    }

    private Vector2 GetWish(List<NavigationAgent> agents, int index)
    {
        NavigationAgent agent = agents[index];
        if (!agent.HasPath || agent.IsStopped)
        {
            return Vector2.Zero;
        }

        if (agent.IsResting || IsHeldByResting(agent, agents))
        {
            agent.IsResting = Vector2.Distance(agent.Place, ToPlane(agent.Corners[^1])) < MathF.Max(SameGoal, agent.StoppingDistance) * 1.5f;
            if (agent.IsResting)
            {
                return Vector2.Zero;
            }
        }

        int turn = _frame + index;
        PassCorners(agent, turn);
        if (agent.CurrentLink is not null || !agent.HasPath)
        {
            return Vector2.Zero;
        }

        // Pushed away so far that the corner is out of sight: the old path is worth nothing any more.
        if (turn % 16 == 0 && !Sees(agent, agent.NextCorner) && !agent.FindPathAgain())
        {
            return Vector2.Zero;
        }

        Vector2 way = ToPlane(agent.Corners[agent.NextCorner]) - agent.Place;
        float distance = way.Length();
        bool isLast = agent.NextCorner == agent.Corners.Count - 1;
        float rest = distance - agent.StoppingDistance;
        if (isLast && rest < (agent.StoppingDistance > 0f ? 0f : Arrived))
        {
            agent.IsResting = true;
            return Vector2.Zero;
        }

        float speed = isLast ? MathF.Min(agent.Speed, MathF.Sqrt(8f * MathF.Max(rest, 0.01f))) : agent.Speed;
        return distance > 1e-4f ? way / distance * speed : Vector2.Zero;
    }

    /// <summary>Goes on to the following corner only when it is in sight, or corners would be cut through walls.</summary>
    private static void PassCorners(NavigationAgent agent, int turn)
    {
        while (agent.NextCorner < agent.Corners.Count - 1)
        {
            float distance = Vector2.Distance(agent.Place, ToPlane(agent.Corners[agent.NextCorner]));
            if (distance < Arrived && agent.BeginLink())
            {
                return;
            }

            bool isNear = distance < 0.02f || (!agent.UpdatesPosition && distance < BodyStep && Sees(agent, agent.NextCorner + 1));
            bool mayLook = distance < CornerSight || turn % 8 == 0;
            if (agent.IsLinkStart(agent.NextCorner))
            {
                return;
            }

            if (!isNear && !(mayLook && MayCut(agent)))
            {
                // In a narrow passage the next corner may be out of sight: he would turn back for one that lies behind him.
                if (!agent.UpdatesPosition && distance < BodyStep && turn % 8 == 0 && IsBehind(agent))
                {
                    agent.FindPathAgain();
                }

                return;
            }

            agent.NextCorner++;
        }
    }

    /// <summary>Whether the way on from the next corner leads back past the agent.</summary>
    private static bool IsBehind(NavigationAgent agent)
    {
        Vector2 corner = ToPlane(agent.Corners[agent.NextCorner]);
        return Vector2.Dot(corner - agent.Place, ToPlane(agent.Corners[agent.NextCorner + 1]) - corner) < 0f;
    }

    private static bool MayCut(NavigationAgent agent)
    {
        WalkGrid grid = agent.Mesh!.Grid;
        Vector2 corner = grid.ToCells(agent.Corners[agent.NextCorner]);
        Vector2 next = grid.ToCells(agent.Corners[agent.NextCorner + 1]);
        return Sees(agent, agent.NextCorner + 1)
            && agent.Mesh.IsWorthCutting(agent.Polygon, agent.At, agent.PolygonBeyondCorner, corner, next, agent.AreaMask);
    }

    private static bool Sees(NavigationAgent agent, int corner)
    {
        int polygon = agent.Polygon;
        return agent.Mesh!.Walk(ref polygon, agent.At, agent.Mesh.Grid.ToCells(agent.Corners[corner]), agent.AreaMask, out _, out _);
    }

    private static Vector2 ToPlane(Vector3 point) => new(point.X, point.Z);
}
