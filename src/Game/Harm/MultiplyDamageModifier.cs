using Emberwold.Engine;

namespace Emberwold;

/// <summary>Multiplies the blows that land on its collider. With 0 they do nothing. For makers of levels: see Range.</summary>
public sealed class MultiplyDamageModifier : Component, IDamageModifier
{
    [Authored] private WeaponType type;
    [Authored] private float multiplier;

    public WeaponType Type => type;

    public float ModifyDamage(float initialDamage) => multiplier * initialDamage;
}
