using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Decorations;

/// <summary>
/// On the collider of something solid: whether a bullet passes through it or off it, and what it has left afterwards. Angles are
/// in degrees; where there are two scalers, chance takes a value between them.
/// </summary>
public sealed class BallisticObject : Component
{
    /// <summary>Metres behind the surface at which a shot comes out.</summary>
    [Authored] private float additionalDepth = 0.5f;

    /// <summary>The share of glancing shots that fly off.</summary>
    [Authored] private float ricochetChange = 0.3f;

    /// <summary>Only shots whose angle to the normal has a smaller cosine than this are glancing.</summary>
    [Authored] private float minRicochetAngle = 0.9f;

    /// <summary>How much more power a slanting shot needs, over the cosine of that angle.</summary>
    [Authored] private Curve penetrationPowerOverAngle = Curve.Linear(0f, 10f, 1f, 1f);
    [Authored] private float minPenetrationPower = 10f;
    [Authored] private float penetraionMinDistanceScaler = 0.2f;
    [Authored] private float penetrationMaxDistanceScaler = 0.5f;
    [Authored] private float penetrationMinPowerScaler = 0.1f;
    [Authored] private float penetrationMaxPowerScaler = 0.5f;
    [Authored] private float ricochetMinDistanceScaler = 0.2f;
    [Authored] private float ricochetMaxDistanceScaler = 0.5f;
    [Authored] private float ricochetMinPowerScaler = 0.1f;
    [Authored] private float ricochetMaxPowerScaler = 0.5f;
    [Authored] private float penetrationMinDamageScaler = 0.2f;
    [Authored] private float penetrationMaxDamageScaler = 0.5f;
    [Authored] private float ricochetMinDamageScaler = 0.2f;
    [Authored] private float ricochetMaxDamageScaler = 0.5f;

    /// <summary>How far a shot strays from its way at most.</summary>
    [Authored] private float penetrationAngleVariation = 10f;
    [Authored] private float ricochetAngleVariation = 10f;

    /// <summary>Takes the shot's power and the size of the cosine between its direction and the normal: 1 is head-on.</summary>
    public InterationType GetInterationType(float power, float dotProduct)
    {
        if (power >= penetrationPowerOverAngle.Evaluate(dotProduct) * minPenetrationPower)
        {
            return InterationType.Penetration;
        }

        return dotProduct < minRicochetAngle && Chance.Share <= ricochetChange ? InterationType.Ricochet : InterationType.None;
    }

    /// <summary>Takes and gives a direction of length 1.</summary>
    public Vector3 GetNewDirection(Vector3 direction, Vector3 normal, InterationType type)
    {
        return type switch
        {
            InterationType.Ricochet => CalculateRicochet(direction, normal),
            InterationType.Penetration => ModifyDirection(direction, penetrationAngleVariation),
            _ => Vector3.Zero,
        };
    }

    public Vector3 GetModifiedPosition(Vector3 position, Vector3 normal, InterationType type)
    {
        return type == InterationType.Penetration ? position - (normal * additionalDepth) : position;
    }

    /// <summary>What is left of a bullet.</summary>
    public Bullet ModifyBullet(Bullet bullet, InterationType type)
    {
        return type switch
        {
            InterationType.Ricochet => bullet with
            {
                damage = bullet.damage * Chance.Between(ricochetMinDamageScaler, ricochetMaxDamageScaler),
                fireRange = bullet.fireRange * Chance.Between(ricochetMinDistanceScaler, ricochetMaxDistanceScaler),
                penetrationPower = bullet.penetrationPower * Chance.Between(ricochetMinPowerScaler, ricochetMaxPowerScaler),
            },
            InterationType.Penetration => bullet with
            {
                damage = bullet.damage * Chance.Between(penetrationMinDamageScaler, penetrationMaxDamageScaler),
                fireRange = bullet.fireRange * Chance.Between(penetraionMinDistanceScaler, penetrationMaxDistanceScaler),
                penetrationPower = bullet.penetrationPower * Chance.Between(penetrationMinPowerScaler, penetrationMaxPowerScaler),
            },
            _ => bullet,
        };
    }

    public Vector3 CalculateRicochet(Vector3 direction, Vector3 normal)
    {
        return ModifyDirection(Vector3.Reflect(direction, normal), ricochetAngleVariation);
    }

    /// <summary>Turns a direction by up to so many degrees, to any side.</summary>
    public static Vector3 ModifyDirection(Vector3 direction, float conusAngle)
    {
        const float LeastSide = 0.1f;
        Vector3 axis = Vector3.Cross(direction, Vector3.UnitY);
        if (axis.LengthSquared() < LeastSide)
        {
            axis = Vector3.Cross(direction, Vector3.UnitZ);
        }

        float away = Chance.Between(-conusAngle, conusAngle) * Angles.ToRadians;
        Vector3 turned = Vector3.Transform(direction, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), away));
        float round = Chance.Below(360) * Angles.ToRadians;
        return Vector3.Transform(turned, Quaternion.CreateFromAxisAngle(Vector3.Normalize(direction), round));
    }
}
