using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Something that can be hurt. Whoever hurts looks for it on the collider's own object.</summary>
public interface IDamagable
{
    bool IsDead { get; }

    /// <summary>Whether an object is there, and no body that only lies about.</summary>
    static bool IsLiving(Entity somebody) => somebody != null && somebody.Get<IDamagable>() is not { IsDead: true };

    /// <summary>The provider is the attacker, where there is one: a mine has none.</summary>
    void Damage(float amount, Transform? source, DamageInfo.DamageType type, TargetScript? provider);
}
