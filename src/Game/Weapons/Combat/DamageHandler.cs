using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something with health that can be hurt.</summary>
public class DamageHandler : Component
{
    public float MaxHealth = 1f;

    [RunTimeOnly] public float CurrentHealth;

    /// <summary>The handler on the collider's object or the nearest one above it, or none.</summary>
    public static DamageHandler? GetDamageHandlerOfCollider(Collider? col)
    {
        return col == null ? null : col.Entity.GetInParents<DamageHandler>(includeInactive: true);
    }

    /// <summary>Negative damage heals, never above the maximum.</summary>
    public virtual void Damage(DamageInfo damageInfo)
    {
        if (IsLive && !SceneLoadManager.Instance.LevelLoading && CurrentHealth > 0f)
        {
            CurrentHealth = MathF.Min(CurrentHealth - damageInfo.Damage, MaxHealth);
        }
    }

    protected override void OnCreated() => CurrentHealth = MaxHealth;
}
