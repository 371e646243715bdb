using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The weapon in hand and its rounds.</content>
public partial class UIManager
{
    [Authored] private Entity? weaponPanel;
    [Authored] private Image? weaponSkin;
    [Authored] private Text? ammoText;

    private (int Loaded, int Reserve) shownAmmo = (-1, -1);

    /// <summary>Without one, his hands are free.</summary>
    public void ShowWeapon(WeaponItem? weapon)
    {
        weaponPanel.IfExists()?.SetActive(weapon is not null);
        if (weapon is not null && weaponSkin != null && Equpment.Instance != null)
        {
            weaponSkin.Sprite = Equpment.Instance.GetSprite(weapon);
        }
    }

    public void UpdateAmmoCount(int loaded, int magazine, int reserve)
    {
        if (shownAmmo != (loaded, reserve))
        {
            shownAmmo = (loaded, reserve);
            Write(ammoText, string.Create(CultureInfo.InvariantCulture, $"{loaded}/{reserve}"));
        }
    }
}
