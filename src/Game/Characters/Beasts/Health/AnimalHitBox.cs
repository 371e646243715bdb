using System.Numerics;
using Emberwold.Decorations;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// On a limb that can be hit: hands what it takes to the creature's health, more for a head than for a leg. That is an
/// <see cref="AnimalHealth"/>, or the <see cref="Destructable"/> of a monster that lives by its senses.
/// </summary>
public sealed class AnimalHitBox : Component, IDamagable, IFlameInteractionHandler, ITargetProvider
{
    /// <summary>What a touch of flame does, over its degrees.</summary>
    [Authored] private Curve damageOverTemperature = Curve.Linear(0f, 0f, 1000f, 5f);

    /// <summary>A blast hurts each limb that it reaches.</summary>
    [Authored] private float explosionDamageScaler = 15f;
    [Authored] private float damageScaller = 1f;

    /// <summary>What throws a body over when it dies, in newton seconds.</summary>
    [Authored] private float lastPush = 90f;

    private IDamagable? health;
    private TargetScript? target;

    public float DamageScaller => damageScaller;

    public bool IsDead => !health.Exists() || health.IsDead;

    public TargetScript? Target => target == null ? target = Entity.GetInParents<TargetScript>() : target;

    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        if (!health.Exists())
        {
            return;
        }

        bool wasDead = health.IsDead;
        float share = type == DamageInfo.DamageType.Explosion ? explosionDamageScaler * damageScaller : damageScaller;
        health.Damage(amount * share, source, type, provider);
        if (health.IsDead && !wasDead && source != null && type != DamageInfo.DamageType.Heat)
        {
            Push(source.Position);
        }
    }

    public void Interact(Flame flame, DamageSensorDataProvider? dataProvider)
    {
        float damage = damageOverTemperature.Evaluate(flame.Temperature);
        TargetScript? burner = dataProvider == null ? null : dataProvider.Entity.Get<TargetScript>();
        Damage(damage, dataProvider == null ? null : dataProvider.Transform, DamageInfo.DamageType.Heat, burner);
    }

    protected override void OnEnabled()
    {
        AnimalHealth? ofAnimal = Entity.GetInParents<AnimalHealth>();
        health = ofAnimal == null ? Entity.GetInParents<Destructable>() : ofAnimal;
    }

    /// <summary>Pushes the limb away from the blow; without that a body would fold straight down.</summary>
    private void Push(Vector3 from)
    {
        Vector3 way = Transform.Position - from;
        if (Entity.GetInParents<RigidBody>() is { } limb && way.LengthSquared() > 0.01f)
        {
            limb.AddImpulse(Vector3.Normalize(way) * lastPush);
        }
    }
}
