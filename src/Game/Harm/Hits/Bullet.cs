using Emberwold.Engine;

namespace Emberwold;

/// <summary>One shot. Its curves take the share of <see cref="fireRange"/> that it has flown, and copies share them.</summary>
public record struct Bullet
{
    /// <summary>At full strength.</summary>
    public float damage;

    /// <summary>Metres that it flies before it meets something, and again after each hit that it goes on from.</summary>
    public float fireRange;

    /// <summary>How far it strays to each side at most, for each metre ahead.</summary>
    public float dispersion;
    public Curve damageFalloff;

    /// <summary>How many hits it can go on from.</summary>
    public int penetrationsCount;

    /// <summary>See <see cref="Decorations.BallisticObject"/>.</summary>
    public float penetrationPower;
    public Curve penetrationPowerOverDistance;

    /// <summary>The impulse that a body gets from it.</summary>
    public Curve forceOverDistance;

    public Bullet(
        float damage, float fireRange, float dispersion, Curve damageFalloff, int penetrationsCount, float penetrationPower,
        Curve penetrationPowerOverDistance, Curve forceOverDistance)
    {
        this.damage = damage;
        this.fireRange = fireRange;
        this.dispersion = dispersion;
        this.damageFalloff = damageFalloff;
        this.penetrationsCount = penetrationsCount;
        this.penetrationPower = penetrationPower;
        this.penetrationPowerOverDistance = penetrationPowerOverDistance;
        this.forceOverDistance = forceOverDistance;
    }
}
