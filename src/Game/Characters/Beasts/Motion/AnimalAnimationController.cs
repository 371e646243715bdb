using System;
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
    private MonsterSensors? sensors;
    private float stepBack;

    /// <summary>It is spoken to: its body ends its step at once. Gives the animator.</summary>
    public Animator? Halt()
    {
        animator.IfExists()?.SetFloat(speedKey.Hash, 0f);
        return animator;
    }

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
        sensors = Entity.Get<MonsterSensors>();
        FindLimbs();
        SetPhysicsState(true);
        UpdateManager.RegisterUpdateHandler(Show);
    }

    protected override void OnDisabled() => UpdateManager.UnregisterUpdateHandler(Show);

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

    private void Show()
    {
        ShowSpeed();
        KeepHeadOutOfWalls();
    }

    /// <summary>
    /// It needs little room on its ways, and its head is farther ahead. So before a wall its body is shown farther back.
    /// </summary>
    private void KeepHeadOutOfWalls()
    {
        const float Back = 8f, Forth = 1.5f, Farthest = 1.1f;
        if (animator == null || sensors == null || animator.Entity == Entity)
        {
            return;
        }

        float depth = MathF.Min(Farthest, sensors.FindHeadDepth(stepBack));
        float next = Math.Clamp(depth, stepBack - (Forth * Time.Frame), stepBack + (Back * Time.Frame));
        if (next != stepBack)
        {
            stepBack = next;
            animator.Transform.LocalPosition = new Vector3(0f, 0f, -next);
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
