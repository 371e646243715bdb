using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Weaponry;

namespace Emberwold.Vantrel;

/// <summary>
/// A blast that happens as soon as it is there: hurts all in its reach that nothing shields, and throws them in the next
/// frame, when the dead have become free to fall.
/// </summary>
public sealed class ExplosionScript : Component
{
    private static Collider[] s_reached = new Collider[256];

    [Authored] private string damageMethodName = "Damage";
    [Authored] private float explosionRadius = 5f;

    /// <summary>In newton seconds, and how far below its middle the push seems to come from.</summary>
    [Authored] private float explosionPower = 10f;
    [Authored] private float upwardsPower = 10f;

    /// <summary>The damage in the middle of the blast.</summary>
    [Authored] private float damage = 200f;

    /// <summary>Layers of what shields others from the blast.</summary>
    [Authored] private LayerMask layerMask;

    /// <summary>Seconds after which nothing of it is seen any more.</summary>
    [Authored] private float explosionTime = 5f;

    /// <summary>Less and less up to its radius, where it does nothing.</summary>
    [Authored] private bool scaleDamageByDistance = true;

    /// <summary>Hurts people once and not by each limb.</summary>
    [Authored] private bool shouldDoSingleHitboxDamage;

    protected override void OnStarted() => StartRoutine(Explode());

    private IEnumerator<Wait> Explode()
    {
        List<RigidBody> bodies = HurtAll();
        yield return Wait.NextFrame;
        foreach (RigidBody body in bodies)
        {
            if (body != null)
            {
                float push = Explosive.LimitPush(body, explosionPower);
                body.AddExplosion(push, Transform.Position, explosionRadius, upwardsPower);
            }
        }

        Objects.Destroy(Entity, explosionTime);
    }

    private List<RigidBody> HurtAll()
    {
        var bodies = new List<RigidBody>();
        var hurt = new HashSet<Entity>();
        int count = Physics.OverlapSphere(Transform.Position, explosionRadius, s_reached, triggers: TriggerRule.Ignore);
        Collider[] reached = s_reached[..count];
        Array.Clear(s_reached);
        foreach (Collider collider in reached)
        {
            if (collider == null || IsShielded(collider))
            {
                continue;
            }

            // The player has one form that walks and one that can be hit.
            DamageHandler? handler = DamageHandler.GetDamageHandlerOfCollider(collider);
            if (hurt.Add(handler == null ? collider.Entity : handler.Entity))
            {
                Hurt(collider.Entity, GetDamage(collider));
            }

            if (collider.Entity.Get<RigidBody>() is { } body)
            {
                bodies.Add(body);
            }
        }

        return bodies;
    }

    /// <summary>People and barrels are told by a message. Beasts and things know none, and feel it as any other blast.</summary>
    private void Hurt(Entity entity, float amount)
    {
        if ((shouldDoSingleHitboxDamage && entity.SendMessage("SingleHitBoxDamage", amount))
            || entity.SendMessage(damageMethodName, amount))
        {
            return;
        }

        entity.Get<IDestroyable>()?.GetDamage(amount, Vector3.Zero, null);
        entity.Get<IDamagable>()?.Damage(amount, Transform, DamageInfo.DamageType.Explosion, null);
    }

    private float GetDamage(Collider collider)
    {
        float share = Vector3.Distance(Transform.Position, collider.Bounds.Center) / explosionRadius;
        return scaleDamageByDistance ? damage * MathF.Max(0f, 1f - share) : damage;
    }

    /// <summary>
    /// Asks for the collider's middle: the origin of most things is at their foot, which the ground would always shield.
    /// </summary>
    private bool IsShielded(Collider collider)
    {
        return Physics.LineCast(Transform.Position, collider.Bounds.Center, out CastHit hit, layerMask, TriggerRule.Ignore)
            && hit.Collider != collider;
    }
}
