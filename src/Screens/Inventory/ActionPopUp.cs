using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The card of an item: what it is, and what can be done with it where it lies. It follows the item: once that has gone
/// elsewhere, the actions are those of the new place.
/// </summary>
public sealed partial class ActionPopUp : Component
{
    [Authored] private CanvasGroup view = null!;
    [Authored] private ItemProperties properties = null!;
    [Authored] private Button close = null!;
    [Authored] private RectTransform card = null!;

    /// <summary>The card's place while the middle is free, and while a container or a trader needs it.</summary>
    [Authored] private float middle;
    [Authored] private float side;

    private IconItem? currentIcon;
    private WearState previousWearState;
    private CellHolder? grid;
    private ItemSize place;

    /// <summary>Opened by keys or a gamepad, whose focus goes back to the icon in the end, or beside where it was.</summary>
    private bool hasFocus;

    public bool IsActive => view.Interactable;

    public void ShowActions(IconItem icon)
    {
        if (currentIcon != icon)
        {
            AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.onShowItemProperties);
        }

        currentIcon = icon;
        previousWearState = icon.Item.wearState;
        grid = icon.PlacedIn.IfExists() ?? Inventory.Instance!.Grid; // what is worn lies in none
        place = icon.position;
        ItemActions.ChangeItemBacklight(icon, true);
        properties.Show(icon.Item);
        bool isMiddleTaken = DropBag.Instance!.isActive || UIManager.Instance!.ShopActive;
        card.AnchoredPosition = card.AnchoredPosition with { X = isMiddleTaken ? side : middle };
        FillButtons(icon);
        SetActive(true);
        hasFocus = IconItem.IsChosenByKeys;
        if (hasFocus)
        {
            FocusFirstButton();
        }
    }

    public void Close()
    {
        if (IsActive)
        {
            Hide();
            AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.actionPopUp_onCloseClick);
        }
    }

    protected override void OnCreated() => close.onClick.Add(Close);

    protected override void OnStarted() => SetActive(false);

    protected override void OnFrame()
    {
        if (!IsActive)
        {
            return;
        }

        if (currentIcon == null || currentIcon.IsSpent)
        {
            Close();
        }
        else if (currentIcon.Item.wearState != previousWearState)
        {
            ShowActions(currentIcon);
        }
    }

    private void Hide()
    {
        CellHolder.HideAllHighlights();
        if (hasFocus && currentIcon != null && !currentIcon.IsSpent)
        {
            currentIcon.Focus();
        }
        else if (hasFocus)
        {
            grid.IfExists()?.FocusNear(place);
        }

        currentIcon = null;
        properties.Close();
        SetActive(false);
    }

    private void SetActive(bool enable)
    {
        if (enable != IsActive)
        {
            view.Show(enable);
            Disabler.SetCanvas(Entity, enable);
            EventManager.Instance.SendOnPropertiesPopupStateChanged(enable);
        }
    }
}
