using Emberwold.Engine;

namespace Emberwold;

/// <summary>Beside the animator of a person: his clips tell it that the weapon is in his hand (1) or hangs (0).</summary>
public sealed class WeaponVisibilityListener : Component
{
    private GunBehaviour? gun;

    public void OnWeaponVisibilityChanged(int visibility)
    {
        if (gun != null)
        {
            gun.SetWeaponVisibility(visibility == 1);
        }
    }

    protected override void OnCreated() => gun = Entity.GetInChildren<GunBehaviour>(includeInactive: true);
}
