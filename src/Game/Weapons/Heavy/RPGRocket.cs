using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Weaponry;

namespace Emberwold;

/// <summary>
/// A rocket, in its launcher or in flight. The one in the launcher stays there: a copy of it flies, and explodes at whatever it
/// meets. It looks ahead of itself, for the limbs of beasts are met by casts only. The <see cref="Explosive"/> and the body
/// beside it are its charge.
/// </summary>
public sealed class RPGRocket : Component
{
    private const float Radius = 0.06f;

    /// <summary>For what is seen and heard of it.</summary>
    [Authored] private GameEvent onBang = new();

    /// <summary>That of one in flight, which mustn't meet whoever fires it.</summary>
    [Authored] private string layerForWeapon = "Debris";

    /// <summary>Seconds after which one that has met nothing is gone.</summary>
    [Authored] private float maxLifeTime = 10f;
    [Authored] private float lifeTimeAfterBang = 5f;

    /// <summary>On an object of its own, which is active only in flight. So fire and smoke can hang there.</summary>
    [Authored] private Collider trigger = null!;

    /// <summary>What it looks for. Whoever fires it is none of that.</summary>
    [Authored] private LayerMask hitMask;

    /// <summary>Metres a second.</summary>
    [Authored] private float speed = 5f;

    private DamageSensorDataProvider? provider;

    private bool IsFlying => trigger.Entity.IsActive && trigger.ComponentEnabled;

    /// <summary>One that gets no farther than the tube explodes at a place that is given for that.</summary>
    public void Shoot(bool explodeFromStart, Vector3 startExplosionPosition)
    {
        RPGRocket copy = Entity.Copy(Transform.Position, Transform.Rotation).Get<RPGRocket>()!;
        copy.provider = Entity.GetInParents<DamageSensorDataProvider>(includeInactive: true);
        Entity.SetActive(false);
        copy.Launch();
        if (explodeFromStart)
        {
            copy.Explode(startExplosionPosition);
        }
    }

    public void Explode(Vector3 explosionPosition)
    {
        // Upright, as fire and smoke rise.
        Transform.SetPose(explosionPosition, Quaternion.Identity);
        trigger.ComponentEnabled = false;
        Entity.Get<RigidBody>()!.IsKinematic = true;
        Player? player = Player.Instance;
        Entity.Get<Explosive>()!.Explode(provider, player == null ? null : player.TargetScript);
        Objects.Destroy(Entity, lifeTimeAfterBang);
        onBang.Raise();
    }

    protected override void OnStep()
    {
        if (!IsFlying)
        {
            return;
        }

        Vector3 way = Entity.Get<RigidBody>()!.Velocity * Time.StepLength;
        if (Physics.SphereCast(Transform.Position, Radius, way, way.Length(), out CastHit hit, hitMask, TriggerRule.Ignore))
        {
            Explode(Transform.Position + (Vector3.Normalize(way) * hit.Distance));
        }
    }

    protected override void OnContact(in Contact contact)
    {
        if (IsFlying)
        {
            Explode(Transform.Position);
        }
    }

    /// <summary>Whether the one in the launcher was seen or not, this one is.</summary>
    private void Launch()
    {
        Entity.SetActive(true);
        Entity.Layer = Layers.Find(layerForWeapon);
        trigger.Entity.SetActive(true);
        RigidBody body = Entity.Get<RigidBody>()!;
        body.IsKinematic = false;
        body.Velocity = Transform.Forward * speed;
        StartRoutine(Expire());
    }

    private IEnumerator<Wait> Expire()
    {
        yield return Wait.Seconds(maxLifeTime);
        if (IsFlying)
        {
            Objects.Destroy(Entity);
        }
    }
}
