using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>The window, and what it says of the weight.</content>
public partial class Inventory : IInputLocker
{
    [Authored] private CanvasGroup view = null!;
    [Authored] private Text weight = null!;
    [Authored] private Text money = null!;
    [Authored] private ScrollView m_ScrollRect = null!;

    /// <summary>The player's picture; may be missing.</summary>
    [Authored] private Image? photo;

    /// <summary>With {0} for the weight and {1} for the most that the player can carry.</summary>
    [Authored] private LocalizedStringBundle bottomString = new();

    /// <summary>With {0} for the coins.</summary>
    [Authored] private LocalizedStringBundle moneyString = new();

    private bool canBeOpened = true;

    public bool isActive => view.Interactable;

    /// <summary>While the player's hands forbid it, it neither opens nor closes.</summary>
    public void SetActive(bool enable)
    {
        if (enable == isActive || !canBeOpened)
        {
            return;
        }

        view.Show(enable);
        Disabler.SetState(Entity, enable);
        if (enable)
        {
            TryBegin();
            Photo.Show(photo, Player.Instance!.Photo);
            money.Content = string.Format(CultureInfo.InvariantCulture, moneyString, Player.Instance.Money);
            Weigh();
            cellHolder.UpdateItemsPosition();
            m_ScrollRect.VerticalPosition = 1f;
            cellHolder.TakeFocus();
            EventManager.Instance.LockInput(this);
        }
        else
        {
            EventManager.Instance.UnlockInput(this);
        }
    }

    /// <summary>Colours the weight like the warning on the HUD.</summary>
    public void SetWeightColor(Color color) => weight.Color = color;

    public void SetVisible(bool enable) => view.Alpha = enable ? 1f : 0f;

    private void Allow(bool isAllowed) => canBeOpened = isAllowed;

    private void AllowAgain() => canBeOpened = true;

    /// <summary>An item is looked at closely, over all windows.</summary>
    private void MakeWay(bool isPreviewShown)
    {
        if (isActive)
        {
            SetVisible(!isPreviewShown);
        }
    }

    private void ShowWeight(float kilograms)
    {
        if (isActive)
        {
            weight.Content = string.Format(CultureInfo.InvariantCulture, bottomString, kilograms, MaxWeight);
        }
    }
}
