using Emberwold.Engine;

namespace Emberwold;

/// <summary>Puts the weapon away, or draws it again, for fingers.</summary>
public sealed class WeaponHideButton : Component, IPointerDown
{
    [Authored] private WeaponSelector selector = null!;

    public void OnPointerDown(PointerEvent pointer)
    {
        UIManager.Instance!.OnHideWeaponClick();
        selector.SetState(false);
    }
}
