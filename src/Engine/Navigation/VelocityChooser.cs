using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Finds the velocity nearest to the wish that touches nobody within the next two seconds. Each neighbour forbids a half
/// plane of velocities; both sides do half of the change, so that they don't dance in front of one another.
/// </summary>
internal sealed class VelocityChooser
{
    private const float Horizon = 2f;
    private const float Sight = 6f;
    private const float SameStorey = 1.5f;

    /// <summary>A touch to the right resolves meetings head on.</summary>
    private const float RightHand = 0.03f;

    /// <summary>
    /// Two who both want to be where the other one stands, as at the corner of a house, stand there for good. So who has been
    /// held for some seconds goes round to his right, for some more.
    /// </summary>
    private const float LongestHeld = 0.5f;
    private const float Detour = 1.5f;
    private const float DetourSide = 3f;

    private readonly List<Line> _lines = new();
    private readonly List<Line> _projected = new();

    public Vector2 Choose(NavigationAgent agent, List<NavigationAgent> agents, float seconds)
    {
        if (agent.Avoidance == AvoidanceQuality.None || agent.CurrentLink is not null)
        {
            return agent.Wish;
        }

        _lines.Clear();
        Vector2 place = agent.Place;
        foreach (NavigationAgent other in agents)
        {
            Vector2 between = other.Place - place;
            if (between.LengthSquared() < Sight * Sight && other != agent && !other.IsAside
                && other.Avoidance != AvoidanceQuality.None
                && MathF.Abs(other.GroundHeight - agent.GroundHeight) < SameStorey && !StopsBefore(agent, other))
            {
                Forbid(agent, other, between, seconds);
            }
        }

        if (_lines.Count == 0)
        {
            agent.HeldFor = 0f;
            return agent.Wish;
        }

        Vector2 chosen = ChooseAmong(agent, agent.HeldFor < 0f ? DetourSide : RightHand);
        NoteHeld(agent, chosen, seconds);
        return chosen;
    }

    /// <summary>
    /// Who runs up to somebody, and stops before him, doesn't go round him. Once he stands there, he makes way.
    /// </summary>
    private static bool StopsBefore(NavigationAgent agent, NavigationAgent other)
    {
        const float Near = 0.8f;
        return other.FollowsBody && agent.Wish != Vector2.Zero && agent.StoppingDistance > agent.Radius + other.Radius
            && Vector3.DistanceSquared(agent.Destination, other.Transform.Position) < Near * Near;
    }

    /// <summary>Below 0 it counts the seconds of the detour that are left.</summary>
    private static void NoteHeld(NavigationAgent agent, Vector2 chosen, float seconds)
    {
        const float Share = 0.2f;
        if (agent.HeldFor < 0f)
        {
            agent.HeldFor = MathF.Min(0f, agent.HeldFor + seconds);
            return;
        }

        bool isHeld = chosen.LengthSquared() < agent.Wish.LengthSquared() * Share * Share;
        agent.HeldFor = isHeld ? agent.HeldFor + seconds : 0f;
        agent.HeldFor = agent.HeldFor > LongestHeld ? -Detour : agent.HeldFor;
    }

    private Vector2 ChooseAmong(NavigationAgent agent, float side)
    {
        Vector2 wish = (agent.Wish + (new Vector2(agent.Wish.Y, -agent.Wish.X) * side)) / MathF.Sqrt(1f + (side * side));
        float speed = agent.Speed;
        Vector2 best = wish.Length() > speed ? wish * (speed / wish.Length()) : wish;
        for (int i = 0; i < _lines.Count; i++)
        {
            if (_lines[i].Forbids(best) > 0f && !FindOnLine(_lines, i, speed, wish, isDirection: false, ref best))
            {
                return FindLeastBad(i, speed, best);
            }
        }

        return best;
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);

    /// <summary>The best point on one line within the speed and all lines before it. False when there is none.</summary>
    private static bool FindOnLine(List<Line> lines, int index, float speed, Vector2 wish, bool isDirection, ref Vector2 result)
    {
        Line line = lines[index];
        float along = Vector2.Dot(line.Point, line.Direction);
        float inside = (along * along) + (speed * speed) - line.Point.LengthSquared();
        if (inside < 0f)
        {
            return false;
        }

        float low = -along - MathF.Sqrt(inside);
        float high = -along + MathF.Sqrt(inside);
        for (int i = 0; i < index; i++)
        {
            float divisor = Cross(line.Direction, lines[i].Direction);
            float value = Cross(lines[i].Direction, line.Point - lines[i].Point);
            if (MathF.Abs(divisor) < 1e-5f)
            {
                if (value < 0f)
                {
                    return false;
                }

                continue;
            }

            if (divisor >= 0f)
            {
                high = MathF.Min(high, value / divisor);
            }
            else
            {
                low = MathF.Max(low, value / divisor);
            }

            if (low > high)
            {
                return false;
            }
        }

        float place = isDirection
            ? (Vector2.Dot(wish, line.Direction) > 0f ? high : low)
            : Math.Clamp(Vector2.Dot(line.Direction, wish - line.Point), low, high);
        result = line.Point + (line.Direction * place);
        return true;
    }

    private void Forbid(NavigationAgent agent, NavigationAgent other, Vector2 between, float seconds)
    {
        Vector2 relative = agent.Motion - other.Motion;
        float reach = agent.Radius + other.Radius + 0.02f;
        float squared = between.LengthSquared();
        Vector2 change, direction;
        if (squared > reach * reach)
        {
            // Velocities that lead into the other within the horizon fill a cone with a round tip.
            Vector2 fromTip = relative - (between / Horizon);
            float along = Vector2.Dot(fromTip, between);
            if (along < 0f && along * along > reach * reach * fromTip.LengthSquared())
            {
                float length = fromTip.Length();
                Vector2 normal = fromTip / length;
                direction = new Vector2(normal.Y, -normal.X);
                change = normal * ((reach / Horizon) - length);
            }
            else
            {
                float leg = MathF.Sqrt(squared - (reach * reach));
                direction = Cross(between, fromTip) > 0f
                    ? new Vector2((between.X * leg) - (between.Y * reach), (between.X * reach) + (between.Y * leg)) / squared
                    : new Vector2((between.X * leg) + (between.Y * reach), (between.Y * leg) - (between.X * reach)) / -squared;
                change = (direction * Vector2.Dot(relative, direction)) - relative;
            }
        }
        else
        {
            // They overlap: get apart soon, but not in a single frame.
            float time = MathF.Max(seconds, 0.001f) * 4f;
            Vector2 fromTip = relative - (between / time);
            float length = fromTip.Length();
            Vector2 normal = length > 1e-5f ? fromTip / length : Vector2.UnitX;
            direction = new Vector2(normal.Y, -normal.X);
            change = normal * ((reach / time) - length);
        }

        _lines.Add(new Line(agent.Motion + (change * (other.IsResting || other.FollowsBody ? 1f : 0.5f)), direction));
    }

    /// <summary>Where no velocity is allowed, the one that breaks the worst rule the least.</summary>
    private Vector2 FindLeastBad(int first, float speed, Vector2 result)
    {
        float worst = 0f;
        for (int i = first; i < _lines.Count; i++)
        {
            Line line = _lines[i];
            if (line.Forbids(result) <= worst)
            {
                continue;
            }

            _projected.Clear();
            for (int j = 0; j < i; j++)
            {
                Line other = _lines[j];
                float divisor = Cross(line.Direction, other.Direction);
                if (MathF.Abs(divisor) < 1e-5f && Vector2.Dot(line.Direction, other.Direction) > 0f)
                {
                    continue;
                }

                Vector2 point = MathF.Abs(divisor) < 1e-5f
                    ? (line.Point + other.Point) / 2f
                    : line.Point + (line.Direction * (Cross(other.Direction, line.Point - other.Point) / divisor));
                _projected.Add(new Line(point, Vector2.Normalize(other.Direction - line.Direction)));
            }

            var inward = new Vector2(-line.Direction.Y, line.Direction.X);
            Vector2 candidate = inward * speed;
            bool isFound = true;
            for (int j = 0; j < _projected.Count && isFound; j++)
            {
                isFound = _projected[j].Forbids(candidate) <= 0f
                    || FindOnLine(_projected, j, speed, inward, isDirection: true, ref candidate);
            }

            result = isFound ? candidate : result;
            worst = line.Forbids(result);
        }

        return result;
    }

    /// <summary>Allowed velocities lie to the left of the line.</summary>
    private readonly record struct Line(Vector2 Point, Vector2 Direction)
    {
        /// <summary>How far a velocity lies on the forbidden side.</summary>
        public float Forbids(Vector2 velocity) => Cross(Direction, Point - velocity);
    }
}
