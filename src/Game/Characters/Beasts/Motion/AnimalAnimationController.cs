using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Tells the animator how fast a creature walks. When it dies, its limbs fall, and its colliders leave the layer of the living.
/// </summary>
public sealed class AnimalAnimationController : Component, IAnimalDeathHandler
{
    [Authored] private string aliveLayer = "Enemy";
    [Authored] private string deadLayer = "Default";

    /// <summary>The speed for which the animator gets 1.</summary>
    [Authored] private float runningSpeed = 5f;
    [Authored] private AnimatorKey speedKey = new();
    [Authored] private float speedDumpTime = 0.5f;

    private readonly List<RigidBody> bodies = new();
    private readonly List<Collider> colliders = new();
    private NavigationAgent? agent;
    private Animator? animator;

    /// <summary>True for limbs that the animator moves, false for loose ones.</summary>
    public void SetPhysicsState(bool state)
    {
        foreach (RigidBody body in bodies)
        {
            body.IsKinematic = state;
        }

        int layer = Layers.Find(state ? aliveLayer : deadLayer);
        foreach (Collider collider in colliders)
        {
            collider.Entity.Layer = layer;
        }
    }

    public void OnDeath()
    {
        SetPhysicsState(false);
        if (animator != null)
        {
            animator.ComponentEnabled = false;
            Objects.Destroy(animator);
        }
    }

    protected override void OnEnabled()
    {
        agent = Entity.Get<NavigationAgent>();
        animator = Entity.GetInChildren<Animator>();
        FindLimbs();
        SetPhysicsState(true);
        UpdateManager.RegisterUpdateHandler(ShowSpeed);
    }

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(ShowSpeed);

    /// <summary>Volumes are no part of the body: they are senses.</summary>
    private void FindLimbs()
    {
        bodies.Clear();
        colliders.Clear();
        if (animator != null)
        {
            animator.Entity.GetAllInChildren(bodies);
            animator.Entity.GetAllInChildren(colliders);
            colliders.RemoveAll(static collider => collider.IsTrigger || collider.Entity.Get<IgnoreCollider>() != null);
        }
    }

    private void ShowSpeed()
    {
        if (animator != null && agent != null)
        {
            float speed = Vector3.Dot(agent.Velocity, Transform.Forward) / runningSpeed;
            animator.SetFloat(speedKey.Hash, speed, speedDumpTime, Time.Frame);
        }
    }
}
