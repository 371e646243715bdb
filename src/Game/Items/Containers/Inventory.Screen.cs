using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>The window, and the weight that it shows.</content>
public partial class Inventory : IInputLocker
{
    private const int defaultMaxWeight = 70;

    /// <summary>From this share of the greatest load on, the player feels its weight.</summary>
    private const float OverloadShare = 0.8f;

    [Authored] private CanvasGroup view = null!;
    [Authored] private Text weight = null!;
    [Authored] private Text money = null!;
    [Authored] private ScrollView m_ScrollRect = null!;

    /// <summary>With {0} for the weight and {1} for the most that the player can carry.</summary>
    [Authored] private LocalizedStringBundle bottomString = new();

    [Authored] private int maxWeight = defaultMaxWeight;

    private bool canBeOpened = true;

    public static int DefaultMaxWeight => defaultMaxWeight;

    public bool isActive => view.Interactable;

    /// <summary>Of all that is carried, in kilograms.</summary>
    public float Weight => cellHolder.TotalWeight;

    /// <summary>The weight in kilograms with which the player can't walk any more.</summary>
    public int MaxWeight
    {
        get => maxWeight;
        set
        {
            maxWeight = value;
            UpdateWeight();
        }
    }

    public int OverloadWeight => (int)(maxWeight * OverloadShare);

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
            LoadIcons();
            money.Content = Player.Instance!.Money.ToString(CultureInfo.InvariantCulture);
            cellHolder.RecalculateWeight();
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

    private void OnInventoryAccessStateChanged(bool newState) => canBeOpened = newState;

    /// <summary>An item is looked at closely, over all windows.</summary>
    private void OnPreviewStateChanged(bool state)
    {
        if (isActive)
        {
            SetVisible(!state);
        }
    }

    private void UpdateWeight()
    {
        EventManager.Instance.UpdatePlayerItemsWeight(Weight);
        if (isActive)
        {
            weight.Content = string.Format(CultureInfo.InvariantCulture, bottomString, Weight, maxWeight);
        }
    }
}
