/*
 * Damage wears down health; once it is below zero, the barrel leaves a copy of the explosion where
 * it stood and is destroyed.
 */
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Goes up when it has taken more than it can bear.</summary>
public sealed class ExplosiveBarrelScript : Component
{
    [Authored] private float health = 50f;

    /// <summary>Takes its place.</summary>
    [Authored] private Entity? explosion;

    private bool exploded;

    public void Damage(float damage)
    {
        health -= damage;
        // Exactly zero still holds: 50 damage on 50 health isn't enough.
        if (health < 0f && !exploded)
        {
            Detonate();
        }
    }

    public void SingleHitBoxDamage(float damage) => Damage(damage);

    private void Detonate()
    {
        // Set first, so damage dealt meanwhile can't detonate it again.
        exploded = true;
        if (explosion != null)
        {
            explosion.Copy(Transform.Position, Transform.Rotation);
        }

        Objects.Destroy(Entity);
    }
}
