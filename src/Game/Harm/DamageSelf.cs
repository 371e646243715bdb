using Emberwold.Engine;

namespace Emberwold;

/// <summary>Notes what a thing does to whoever has it. It hurts nobody by itself. For makers of levels: see Range.</summary>
public sealed class DamageSelf : Component
{
    [Authored] private float damage = 10f;

    /// <summary>The player's.</summary>
    [Authored] private DamageHandler? m_damageHandler;

    public float Damage => damage;

    public DamageHandler? DamageHandler => m_damageHandler;
}
