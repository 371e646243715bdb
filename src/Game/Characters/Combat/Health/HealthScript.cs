/*
 * Keeps a character's health, rigid bodies and colliders. The damage and kill methods have empty
 * bodies: health stays as it is, IsDead stays false and the callbacks passed in aren't invoked.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed partial class HealthScript : Component
{
    public float health = 100f;
    public RigidBody[] rigidbodies = [];

    public readonly List<Collider> collidersToEnable = new();

    public bool IsDead => false;

    public bool CanRemove => true;

    public void Damage(float damage) { }

    public void Damage(float damage, Action? onDeath) { }

    public void RegisterDamage(TargetScript target, float amount, Action? onBecomeEnemy) { }

    public void TryKillAI(bool loading) { }
}
