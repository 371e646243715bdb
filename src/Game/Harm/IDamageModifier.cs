namespace Emberwold;

/// <summary>Beside what can be hurt: makes more or less of a blow before it is dealt.</summary>
public interface IDamageModifier
{
    WeaponType Type { get; }

    float ModifyDamage(float initialDamage);
}
