/*
 * The Type of an IDamageModifier; Melee, being zero, is also the default.
 */
namespace Emberwold;

public enum WeaponType
{
    Melee = 0,
}
