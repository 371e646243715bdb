using System.Numerics;
using Emberwold.Engine;
using Emberwold.SFX;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// A loosed arrow or bolt. It keeps its heading and looks ahead of itself, for the limbs of beasts are met by casts only. Whoever
/// can be hurt takes it; in all else it sticks until its time is over, or falls down from what is too hard.
/// </summary>
public sealed class Arrow : Component
{
    /// <summary>Of its speed, when it falls off something.</summary>
    private const float Rebound = 0.06f;

    [Authored] private float damage = 80f;

    /// <summary>Seconds until it is gone.</summary>
    [Authored] private float lifeTime = 30f;

    /// <summary>Metres a second along its own axes.</summary>
    [Authored] private Vector3 arrowSpeed = new(0f, 0f, 30f);

    /// <summary>What it can hit. Whoever shoots it is none of that.</summary>
    [Authored] private LayerMask hitMask;

    /// <summary>From the nock to the tip.</summary>
    [Authored] private float length = 0.7f;

    /// <summary>How much of that goes in.</summary>
    [Authored] private float depth = 0.07f;
    [Authored] private GameEvent onStuck = new();

    private RigidBody body = null!;
    private Transform? source;
    private TargetScript? shooter;

    /// <summary>Its bow may be gone when it arrives.</summary>
    public void Shoot(Bow parent)
    {
        source = parent.Transform;
        shooter = parent.Entity.GetInParents<TargetScript>();
        body.Velocity = Vector3.Transform(arrowSpeed, Transform.Rotation);
        Objects.Destroy(Entity, lifeTime);
    }

    protected override void OnCreated() => body = Entity.Get<RigidBody>()!;

    protected override void OnStep()
    {
        // From the nock on: who stands right before the bow has the tip behind him.
        float way = length + (body.Velocity.Length() * Time.StepLength);
        if (Physics.RayCast(Transform.Position, Transform.Forward, way, out CastHit hit, hitMask, TriggerRule.Ignore))
        {
            // It goes at the end of the frame, which may have more steps.
            ComponentEnabled = false;
            Strike(hit);
        }
    }

    private void Strike(in CastHit hit)
    {
        Entity struck = hit.Collider.Entity;
        SFXHitManager? surface = struck.Get<SFXHitManager>();
        surface.IfExists()?.OnHit(hit);
        bool isHard = struck.Get<NotPenetratable>() != null;
        if (!isHard && struck.Get<IDamagable>() is { } somebody)
        {
            somebody.Damage(damage, source.IfExists(), DamageInfo.DamageType.Physical, shooter.IfExists());
            Objects.Destroy(Entity);
            return;
        }

        if (isHard || surface.IfExists()?.Matter.IfExists()?.Get<NotPenetratable>() != null)
        {
            Fall(hit);
        }
        else
        {
            Stick(hit);
        }

        Objects.Destroy(this);
    }

    private void Stick(in CastHit hit)
    {
        body.IsKinematic = true;
        Transform.Position = hit.Point - (Transform.Forward * (length - depth));
        if (!hit.Collider.Entity.IsStatic)
        {
            Objects.Destroy(body);
            Transform.SetParent(hit.Collider.Transform);
        }

        onStuck.Raise();
    }

    /// <summary>Its collider was off as long as it flew.</summary>
    private void Fall(in CastHit hit)
    {
        Transform.Position = hit.Point - (Transform.Forward * length * 1.02f);
        body.Frozen = FrozenAxes.None;
        body.Velocity = Vector3.Reflect(body.Velocity, hit.Normal) * Rebound;
        body.AngularVelocity = Chance.Effects.InSphere * 8f;
        Entity.Get<Collider>()!.ComponentEnabled = true;
    }
}
