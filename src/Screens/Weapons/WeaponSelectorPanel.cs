using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One weapon in the list of the selector. A press takes it.</summary>
public sealed class WeaponSelectorPanel : Component, IPointerDown
{
    [Authored] private Image image = null!;
    [Authored] private Text text = null!;

    /// <summary>Shown at the one in hand.</summary>
    [Authored] private Entity mark = null!;

    /// <summary>Of a weapon that was put away.</summary>
    [Authored] private Color hiddenColor = Color.Black;

    private WeaponSelector selector = null!;
    private WeaponItem item = null!;

    public void Init(WeaponItem weapon, WeaponSelector parentSelector)
    {
        selector = parentSelector;
        text.Content = string.Create(CultureInfo.InvariantCulture, $"{weapon.Ammo?.Count ?? 0}/{weapon.AmmoCount}");
        item = weapon;
        PlayerWeapon holder = Player.Instance!.WeaponHolder!;
        bool isHidden = holder.GetWeapon(holder.GetWeaponIndex(weapon)).IfExists() is { InHideState: true };
        image.Sprite = ItemPictures.Find(weapon.PickUpPath);
        image.Color = isHidden ? hiddenColor : Color.White;
        mark.SetActive(Player.Instance.UsedWeapon.IfExists()?.Item == weapon);
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        Player.Instance!.SetWeapon(item);
        selector.SetState(false);
    }
}
