using System;
using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.SFX;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Where a shot goes, and what it does there. All of it happens within the call.</summary>
public static class HitHelper
{
    /// <summary>Half the width of a shot in metres, which forgives a little.</summary>
    private const float Radius = 0.1f;

    /// <summary>Shoots along the origin's forward axis.</summary>
    public static void MakeShoot(in Bullet bullet, Transform origin, Shooter shooter)
    {
        float x = Chance.Between(-bullet.dispersion, bullet.dispersion);
        float y = Chance.Between(-bullet.dispersion, bullet.dispersion);
        Vector3 direction = Vector3.Transform(new Vector3(x, y, 1f), origin.Rotation);
        DoShoot(bullet, origin, origin.Position, direction, shooter);
    }

    /// <summary>A piece of a shot's way, and all that follow from it. Receivers see the origin as the source.</summary>
    public static void DoShoot(
        in Bullet bullet, Transform origin, Vector3 start, Vector3 direction, Shooter shooter, bool isSecondary = false)
    {
        if (!Meets(start, direction, bullet.fireRange, shooter, out CastHit hit))
        {
            shooter.Listener?.Invoke(new ShotSegment(start, direction, bullet.fireRange, isSecondary));
            return;
        }

        shooter.Listener?.Invoke(new ShotSegment(start, direction, hit.Distance, isSecondary));
        float share = hit.Distance / bullet.fireRange;
        Strike(bullet, origin, start, direction, shooter, hit, share);
        ControllerScript.CurrentController.IfExists()?.CreateAlert(hit.Point, shooter.SoundRadius);
        if (bullet.penetrationsCount < 1 || hit.Collider.Entity.Get<BallisticObject>() is not { } material)
        {
            return;
        }

        Vector3 way = Vector3.Normalize(direction);
        float power = Math.Clamp(bullet.penetrationPowerOverDistance.Evaluate(share), 0f, 1f) * bullet.penetrationPower;
        InterationType type = material.GetInterationType(power, MathF.Abs(Vector3.Dot(hit.Normal, way)));
        if (type == InterationType.None)
        {
            return;
        }

        Vector3 newWay = material.GetNewDirection(way, hit.Normal, type);
        Bullet rest = material.ModifyBullet(bullet with { penetrationsCount = bullet.penetrationsCount - 1 }, type);
        Vector3 newStart = material.GetModifiedPosition(hit.Point, hit.Normal, type);
        DoShoot(rest, origin, newStart, newWay, shooter, isSecondary: true);
    }

    /// <summary>Between rails it is no wider than its middle: it would hardly get through.</summary>
    private static bool Meets(Vector3 start, Vector3 direction, float length, Shooter shooter, out CastHit hit)
    {
        LayerMask rails = LayerMask.Of(zt_Layer.TransparentFX);
        bool isHit = Physics.SphereCast(start, Radius, direction, length, out hit, shooter.Layers & ~rails, shooter.Triggers);
        length = isHit ? hit.Distance : length;
        if (!Physics.RayCast(start, direction, length, out CastHit rail, shooter.Layers & rails, shooter.Triggers))
        {
            return isHit;
        }

        hit = rail;
        return true;
    }

    /// <summary>All receivers are looked for on the collider's own object.</summary>
    private static void Strike(
        in Bullet bullet, Transform origin, Vector3 start, Vector3 direction, Shooter shooter, in CastHit hit, float share)
    {
        float damage = Math.Clamp(bullet.damageFalloff.Evaluate(share), 0f, 1f) * bullet.damage;
        Entity struck = hit.Collider.Entity;
        struck.Get<IDestroyable>()?.GetDamage(damage, direction, shooter.DataProvider);
        hit.Collider.Body.IfExists()?.AddImpulse(hit.Normal * -bullet.forceOverDistance.Evaluate(share), hit.Point);
        if (!WaterSurface.Splash(start, hit))
        {
            struck.Get<SFXHitManager>()?.OnHit(hit);
        }

        if (struck.Get<IDamagable>() is { } somebody)
        {
            float dealt = shooter.ModifyDamage is { } modify ? modify(somebody, damage) : damage;
            somebody.Damage(dealt, origin, DamageInfo.DamageType.Bullet, shooter.Target);
        }
    }
}
