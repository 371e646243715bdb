/*
 * Puts navigation behind mostly virtual methods, so that a subclass can supply its own way of
 * moving. Of what is passed in, this class keeps the speed, which SetSpeed writes to targetSpeed
 * and GetSpeed returns, and the IsStopped flag; neither is handed to the agent. The path queries
 * answer that there is no path, none pending and no arrival.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public class NavmeshInterface : Component
{
    public NavigationAgent agent = null!;
    public float targetSpeed;

    public float Offset => 0f;

    public bool IsStopped { get; set; }

    public virtual void Initialize(Entity entity) { }

    public void SetState(bool state) { }

    public virtual void SetDestination(Vector3 destination) { }

    public Vector3 GetDestination() => default;

    public virtual bool ReachedDestination() => false;

    public virtual bool PathPartial() => false;

    public virtual bool PathPending() => false;

    public virtual bool HasPath() => false;

    public virtual Vector3 GetDesiredVelocity() => default;

    public virtual void SetSpeed(float f) => targetSpeed = f;

    public virtual float GetSpeed() => targetSpeed;

    public virtual void SetAcceleration(float f) { }

    public virtual float GetAcceleration() => 0f;

    public virtual void SetStoppingDistance(float f) { }

    public virtual float GetStoppingDistance() => 0f;

    /// <summary>
    /// Zero doesn't mean arrival here, as ReachedDestination still answers false.
    /// </summary>
    public virtual float GetRemainingDistance() => 0f;

    public virtual bool OnNavmeshLink() => false;

    public virtual void CompleteOffMeshLink() { }

    public virtual bool HaveOffMeshLinkInPath() => false;

    /// <summary>The kinds of ground that he may walk on.</summary>
    public int GetAreaMask() => -1;

    /// <summary>
    /// GetAreaMask stays at -1, which has every bit set.
    /// </summary>
    public void SetAreaMask(int area) { }
}
