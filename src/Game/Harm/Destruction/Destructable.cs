using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold.Decorations;

/// <summary>
/// A thing with health: a crate, a barrel, a monster's body. What it looks like when it is hurt or destroyed hangs on its
/// events. A shot or a blast hurts it twice, as a thing and as somebody, so its health is authored for that.
/// </summary>
public sealed class Destructable : SavedComponent<DestructableSaveInfo>, IDestroyable, IFlameInteractionHandler, IDamagable,
    INPCStateSaver
{
    /// <summary>In percent. What has no more than this is destroyed.</summary>
    private const float DestroyedPercent = 0.01f;

    /// <summary>What a touch of flame does for each degree.</summary>
    [Authored] private float temperatureDamageScaler = 0.01f;

    /// <summary>Without it, it is whole again whenever the level begins.</summary>
    [Authored] private bool savable = true;
    [Authored] private float maxHealth = 100f;
    [Authored] private float currentHealthPercent = 100f;
    [Authored] private GameEvent<DecorationDamage> onDamage = new();
    [Authored] private GameEvent<DecorationDamage> onDestroyed = new();

    /// <summary>A save has it destroyed: it has to look so, but nothing bursts.</summary>
    [Authored] private GameEvent onLoadedAsDestroyed = new();
    [Authored] private GameEvent onRespawn = new();

    public GameEvent<DecorationDamage> OnDamage => onDamage;

    public GameEvent<DecorationDamage> OnDestroyed => onDestroyed;

    public float HealthAmount
    {
        get => maxHealth * currentHealthPercent / 100f;
        set => currentHealthPercent = Math.Clamp(value / maxHealth * 100f, 0f, 100f);
    }

    public bool IsDestroyed => currentHealthPercent <= DestroyedPercent;

    public bool IsDead => IsDestroyed;

    /// <summary>What lives has no place in its level: an <see cref="NPCSaver"/> beside it remembers its health.</summary>
    string INPCStateSaver.Tag => "Health";

    object INPCStateSaver.SaveInfo => Capture();

    protected override string? StateKey => savable ? GetObjectKey(" destructable data") : null;

    public void GetDamage(float damage, Vector3 position, DamageSensorDataProvider? dataProvider)
    {
        if (IsDestroyed)
        {
            return;
        }

        HealthAmount -= damage;
        var done = new DecorationDamage(damage, position, dataProvider);
        onDamage.Raise(done);
        if (IsDestroyed)
        {
            onDestroyed.Raise(done);
        }
    }

    public void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider)
    {
        Vector3 position = source == null ? Vector3.Zero : source.Position;
        GetDamage(amount, position, provider == null ? null : provider.Entity.Get<DamageSensorDataProvider>());
    }

    public void Interact(Flame flame, DamageSensorDataProvider? dataProvider)
    {
        GetDamage(temperatureDamageScaler * flame.Temperature, flame.Transform.Position, dataProvider);
    }

    /// <summary>Makes it whole again, also from nothing.</summary>
    public void Restore()
    {
        currentHealthPercent = 100f;
        onRespawn.Raise();
    }

    void INPCStateSaver.Restore(object obj)
    {
        if (obj is DestructableSaveInfo state)
        {
            Restore(state);
        }
    }

    protected override DestructableSaveInfo Capture()
    {
        return new DestructableSaveInfo { maxHealth = maxHealth, currentHealthPercent = currentHealthPercent };
    }

    protected override void Restore(DestructableSaveInfo state)
    {
        maxHealth = state.maxHealth;
        currentHealthPercent = state.currentHealthPercent;
        if (IsDestroyed)
        {
            onLoadedAsDestroyed.Raise();
        }
    }
}
