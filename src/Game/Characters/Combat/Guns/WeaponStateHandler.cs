/*
 * Answers that there is no weapon, and ignores the raw state passed in.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Skeleton.</summary>
public sealed class WeaponStateHandler : Component
{
    public bool HasWeapon => false;

    public void UpdateWeaponState(int raw) { }
}
