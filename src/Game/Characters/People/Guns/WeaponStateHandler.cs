using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Beside the animator of a person: shows his weapon only while he doesn't pretend to have none, and says whether he has one
/// at all.
/// </summary>
public sealed class WeaponStateHandler : Component
{
    private Entity? weapon;
    private GunScript? gunScript;
    private HealthScript? health;

    public bool HasWeapon => weapon != null && weapon.IsActive;

    /// <summary>
    /// Clips call it, too: 0 goes by whether the weapon is away just now, anything else by what he himself wants.
    /// </summary>
    public void UpdateWeaponState(int raw)
    {
        if (gunScript != null && weapon != null && (health == null || !health.IsDead))
        {
            weapon.SetActive(!(raw != 0 ? gunScript.IsRawIdle : gunScript.IsIdle));
        }
    }

    protected override void OnCreated()
    {
        weapon = Entity.GetInChildren<GunBehaviour>(includeInactive: true).IfExists()?.Entity;
        gunScript = Entity.GetInParents<GunScript>(includeInactive: true);
        health = Entity.GetInParents<HealthScript>(includeInactive: true);
        UpdateWeaponState(1);
    }
}
