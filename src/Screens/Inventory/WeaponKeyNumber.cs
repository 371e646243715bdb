using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// In the corner of a frame for weapons: the number key that draws the one worn there, which depends on what was taken on first.
/// </summary>
public sealed class WeaponKeyNumber : Component
{
    [Authored] private EqupmentFrame frame = null!;
    [Authored] private KeyMark mark = null!;
    [Authored] private Graphic plate = null!;

    protected override void OnFrame()
    {
        var weapon = frame.Full ? frame.IconItem!.Item as WeaponItem : null;
        (string number, string button) = weapon == null ? ("", "") : FPInputMobile.GetWeaponKeys(weapon.currentSlot);
        mark.Name(number, button);
        plate.ComponentEnabled = number.Length > 0;
    }
}
