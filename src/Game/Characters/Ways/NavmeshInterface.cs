using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>
/// Between a mind and its agent. The agent only plans: the speed that is set here is for whoever moves the body, and the agent
/// goes where the body is.
/// </summary>
public class NavmeshInterface : Component
{
    public NavigationAgent agent = null!;
    public float targetSpeed;

    /// <summary>Squared metres. A destination that is nearer to the last one is the same.</summary>
    private const float SamePlace = 0.1f;

    /// <summary>How far beside a place that nobody can stand on he goes.</summary>
    private const float Reach = 3f;

    private static readonly List<Vector3> vertices = new();
    private static NavMesh? mesh;

    /// <summary>What was asked last: a place that the agent refuses would be looked for again in every cycle.</summary>
    private Vector3? asked;

    /// <summary>Where he may walk in a fight, whatever keeps him at home in peace.</summary>
    private int battleArea;

    public float Offset => agent.BaseOffset;

    public bool IsStopped
    {
        get => agent.IsStopped;
        set => agent.IsStopped = value;
    }

    /// <summary>He wants to go nowhere, and moves only because others come near.</summary>
    public bool OnlyMakesWay => agent.DesiredVelocity == Vector3.Zero;

    private NavMesh? Mesh => Entity.World.GetSystem<NavigationSystem>().GetMesh(agent.Kind);

    public virtual void Initialize(Entity entity)
    {
        agent = entity.Get<NavigationAgent>()
            ?? throw new InvalidOperationException($"No Agent Found! {entity} has a mind, but no NavigationAgent.");
        agent.UpdatesRotation = false;
        battleArea = agent.AreaMask;
    }

    public void SetState(bool state) => agent.ComponentEnabled = state;

    public virtual void SetDestination(Vector3 destination)
    {
        if (!agent.IsLive || (asked is { } last && Vector3.DistanceSquared(last, destination) <= SamePlace) || !agent.IsOnMesh)
        {
            return;
        }

        asked = destination;
        if (!agent.SetDestination(destination) && Mesh!.FindNearest(destination, Reach, agent.AreaMask, out Vector3 near))
        {
            agent.SetDestination(near);
        }
    }

    /// <summary>After a leap the agent has no way any more, and has to be told again where to go.</summary>
    public void Forget() => asked = null;

    public Vector3 GetDestination() => agent.IsLive ? agent.Destination : Vector3.Zero;

    /// <summary>Also when others stand there already and he has come as near as they let him.</summary>
    public virtual bool ReachedDestination()
    {
        return agent.IsLive && agent.IsOnMesh && agent.HasPath
            && (agent.IsResting || GetRemainingDistance() <= MathF.Max(0.2f, 1.1f * agent.StoppingDistance));
    }

    public virtual bool PathPartial() => agent.HasPath && agent.PathStatus == PathStatus.Partial;

    /// <summary>Never: a path is found in the call that asks for it.</summary>
    public virtual bool PathPending() => false;

    public virtual bool HasPath() => agent.HasPath;

    /// <summary>With regard to others who are in the way, or people would walk through one another.</summary>
    public virtual Vector3 GetDesiredVelocity() => agent.Velocity;

    /// <summary>The corners of all ground that one can walk on. One list for all.</summary>
    public virtual List<Vector3> GetNavmeshVertices()
    {
        if (!ReferenceEquals(mesh, Mesh))
        {
            mesh = Mesh;
            vertices.Clear();
            mesh?.GetVertices(vertices);
        }

        return vertices;
    }

    public virtual void SetSpeed(float f) => targetSpeed = f;

    public virtual float GetSpeed() => targetSpeed;

    public virtual void SetAcceleration(float f) => agent.Acceleration = f;

    public virtual float GetAcceleration() => agent.Acceleration;

    public virtual void SetStoppingDistance(float f) => agent.StoppingDistance = f;

    public virtual float GetStoppingDistance() => agent.StoppingDistance;

    /// <summary>Along the way. Infinite where none leads, and the greatest number for who isn't on any ground.</summary>
    public virtual float GetRemainingDistance()
    {
        if (agent.HasPath && agent.PathStatus == PathStatus.Invalid)
        {
            return float.PositiveInfinity;
        }

        return agent.IsLive && agent.IsOnMesh ? agent.RemainingDistance : float.MaxValue;
    }

    public virtual bool OnNavmeshLink() => agent.IsOnLink;

    public virtual void CompleteOffMeshLink() => agent.CompleteLink();

    public virtual bool HaveOffMeshLinkInPath() => agent.NextLink != null;

    /// <summary>The kinds of ground that he may walk on.</summary>
    public int GetAreaMask() => agent.AreaMask;

    public void SetAreaMask(int area) => agent.AreaMask = area;

    public void UseBattleArea() => SetAreaMask(battleArea);

    /// <summary>Brings the agent to where the body was thrown.</summary>
    public void Follow(Transform body)
    {
        if (body == null)
        {
            return;
        }

        agent.NextPosition = body.Position;
        Transform.SetPose(agent.NextPosition, body.Rotation);
        asked = null;
    }
}
