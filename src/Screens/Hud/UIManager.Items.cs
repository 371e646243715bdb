using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <remarks>Icons don't know which window shows them; they tell the HUD what has happened to them.</remarks>
public partial class UIManager
{
    [Authored] private UIColors colors = new();
    [Authored] private ActionPopUp popUp = null!;
    [Authored] private PopUpHowMany howManyWindow = null!;

    /// <summary>Stands before the name of what was used.</summary>
    [Authored] private LocalizedStringBundle usedString = new();

    public UIColors Colors => colors;

    public void OnItemClick(IconItem icon) => popUp.ShowActions(icon);

    public void CloseActionsPopup() => popUp.Close();

    /// <summary>Asks how many of a stack are meant.</summary>
    public void ShowSelectWindow(IconItem item, PopUpHowMany.Response action) => howManyWindow.Open(item, action);

    /// <summary>
    /// Lights up an icon where it lies, and what belongs to it: a weapon, its cartridges and what can be fitted to it.
    /// </summary>
    public void SetItemBacklight(IconItem icon)
    {
        if (icon.PlacedIn != null)
        {
            icon.PlacedIn.ChangeItemBacklight(icon, true);
        }

        if (icon.Item is WeaponItem { Ammo: { } loaded } weapon)
        {
            EventManager.Instance.ItemBacklight(loaded, true);
            foreach (WeaponAttachment place in ItemActions.GetAttachmentPlaces(weapon))
            {
                if (place.Item.Template is { } piece)
                {
                    EventManager.Instance.ItemBacklight(piece, true);
                }
            }
        }
        else if (icon.Item is AmmoItem ammo)
        {
            EventManager.Instance.HighllightWeaponForAmmo(ammo, true);
        }
    }

    private void ShowItemName(BaseItem item) => ShowText(usedString + item.LocalizedName);

    /// <summary>
    /// What carrying an item over something looks like. The plate behind it tells most: a tint is lost on brown and red things.
    /// </summary>
    public sealed class UIColors
    {
        [Authored] private Color allowedItemColor = Color.Green;
        [Authored] private Color allowedPlateColor = Color.Green;
        [Authored] private Color unallowedItemColor = Color.Red;
        [Authored] private Color unallowedPlateColor = Color.Red;

        /// <summary>Over nothing that takes anything.</summary>
        [Authored] private Color nowhereColor = new(0.5f, 0.5f, 0.5f);

        public Color AllowedItemColor => allowedItemColor;

        public Color AllowedPlateColor => allowedPlateColor;

        public Color UnallowedItemColor => unallowedItemColor;

        public Color UnallowedPlateColor => unallowedPlateColor;

        public Color NowhereColor => nowhereColor;
    }
}
