using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// A gamepad points at nothing: its stick leads the figure, which slides along banks and walls. Nobody wants to steer round each
/// corner, so where that holds it, it goes round by itself, if the way is short.
/// </content>
public partial class GlobalMapCharacter
{
    /// <summary>Who has come less far than this share of his way is held by something.</summary>
    private const float LeastWay = 0.3f;

    private readonly NavPath detour = new();

    /// <summary>Where it goes on beyond what has held it.</summary>
    private Vector3? beyond;
    private bool wasLed;

    private void FollowStick(NavigationAgent agent, bool hasMoved)
    {
        Vector2 stick = zt_Input.LeftStick;
        bool isHeldUp = wasLed && !hasMoved;
        wasLed = stick != Vector2.Zero;
        if (!wasLed || GlobalMapCamera.Instance.IfExists() is not { } eye
            || Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind) is not { } mesh)
        {
            beyond = null;
            return;
        }

        Vector3 ahead = Vector3.Normalize(Vector3.Cross(eye.Transform.Right, Vector3.UnitY));
        Vector3 way = (eye.Transform.Right * stick.X) + (ahead * stick.Y);
        float speed = agent.Speed * MathF.Min(1f, way.Length());
        way = Vector3.Normalize(way);
        if (isHeldUp)
        {
            beyond = FindBeyond(mesh, agent.AreaMask, way);
        }

        agent.ResetPath();
        agent.Velocity = (FindWayRound(mesh, agent.AreaMask, way) ?? way) * speed;
    }

    /// <summary>The nearest place ahead, or a little aside, that a short way leads to.</summary>
    private Vector3? FindBeyond(NavMesh mesh, int areas, Vector3 way)
    {
        const float Sight = 1.5f, LongestWay = 2.3f;
        foreach (float angle in (ReadOnlySpan<float>)[0f, 30f, 60f])
        {
            Vector3? best = null;
            float shortest = LongestWay;
            foreach (float side in (ReadOnlySpan<float>)[angle, -angle])
            {
                Vector3 goal = Transform.Position + (Vector3.Transform(way, Angles.ToRotation(0f, side, 0f)) * Sight);
                if (mesh.FindNearest(goal, 0.5f, areas, out goal) && mesh.FindPath(Transform.Position, goal, areas, detour)
                    && detour.Length < shortest && Vector3.Distance(goal, Transform.Position) > Sight * 0.8f)
                {
                    (best, shortest) = (goal, detour.Length);
                }
            }

            if (best is not null)
            {
                return best;
            }
        }

        return null;
    }

    /// <summary>None once it is there, or the stick leads elsewhere.</summary>
    private Vector3? FindWayRound(NavMesh mesh, int areas, Vector3 way)
    {
        const float Near = 0.1f;
        if (beyond is { } goal && Vector3.Dot(goal - Transform.Position, way) > Near
            && mesh.FindPath(Transform.Position, goal, areas, detour))
        {
            int next = detour.Corners.FindIndex(corner => Vector3.Distance(corner, Transform.Position) > Near);
            if (next >= 0)
            {
                return Vector3.Normalize((detour.Corners[next] - Transform.Position) with { Y = 0f });
            }
        }

        beyond = null;
        return null;
    }
}
