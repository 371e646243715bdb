using System.Collections.Generic;
using System.Globalization;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>What the window shows. Texts are written when their numbers change.</content>
public sealed partial class Window
{
    [Authored] private CanvasGroup view = null!;

    /// <summary>With the weight of all goods as {0} and the most that their owner can carry as {1}.</summary>
    [Authored] private LocalizedStringBundle weightText = new();

    /// <summary>With the price of what is chosen as {0} and its weight as {1}.</summary>
    [Authored] private LocalizedStringBundle topText = new();

    /// <summary>With the owner's money as {0}.</summary>
    [Authored] private LocalizedStringBundle moneyText = new();
    [Authored] private Text nameText = null!;
    [Authored] private Image photo = null!;

    /// <summary>May be missing.</summary>
    [Authored] private Text? bottomText;
    [Authored] private Button button = null!;
    [Authored] private Text discription = null!;
    [Authored] private Text totalMoney = null!;
    [Authored] private List<ScrollView> m_ScrollViewArray = new();

    /// <summary>Of a price that the other side can't pay.</summary>
    [Authored] private Color dearColor = Color.Red;

    private Color usualColor;
    private bool isCardOpen;
    private (float Price, float Weight, float Money) shown;

    /// <summary>Who has to pay for what is chosen here.</summary>
    private float BuyersMoney => type == Type.Buy ? Player.Instance!.Money : curNPC!.Money;

    public void SetNameText(string name) => nameText.Content = name;

    public void SetPhoto(Sprite? sprite) => Photo.Show(photo, sprite);

    /// <summary>Opens only after its goods have come: see <see cref="UIManager.ShowShop"/>.</summary>
    public void SetActive(bool enable)
    {
        if (enable == isActive)
        {
            return;
        }

        view.Show(enable);
        Disabler.SetState(Entity, enable);
        if (enable)
        {
            shown.Price = float.NaN; // the language may have changed
            RecalculatePriceAndWeight();
            UpdateMoneyText();
            UpdateBottomTextLabel();
            m_ScrollViewArray.ForEach(static list => list.VerticalPosition = 1f);
            EventManager.Instance.LockInput(this);
        }
        else
        {
            EventManager.Instance.UnlockInput(this);
        }
    }

    protected override void OnCreated()
    {
        usualColor = discription.Color;
        button.onClick.Add(OnButtonClick);
        allItems.OnUpdateWeight = UpdateBottomTextLabel;
    }

    protected override void OnEnabled()
    {
        ItemWindows.Add(this);
        OnUpdateTotalMoney += UpdateMoneyText;
        EventManager.Instance.OnUseItem += NoteUse;
        EventManager.Instance.OnPropertiesPopupStateChanged += BlockDeal;
        EventManager.Instance.OnPreviewStateChanged += MakeWay;
        EventManager.Instance.OnRefreshIconsHighlight += DimUnwanted;
    }

    protected override void OnStarted() => SetActive(false);

    protected override void OnFrame()
    {
        if (isActive)
        {
            RecalculatePriceAndWeight();
        }
    }

    protected override void OnDisabled()
    {
        ItemWindows.Remove(this);
        OnUpdateTotalMoney -= UpdateMoneyText;
        EventManager.Instance.OnUseItem -= NoteUse;
        EventManager.Instance.OnPropertiesPopupStateChanged -= BlockDeal;
        EventManager.Instance.OnPreviewStateChanged -= MakeWay;
        EventManager.Instance.OnRefreshIconsHighlight -= DimUnwanted;
    }

    /// <summary>Markup, charisma and the chosen things themselves may change at any time.</summary>
    private void RecalculatePriceAndWeight()
    {
        float price = 0f;
        foreach (IconItem icon in selectedItems.Icons)
        {
            price += icon.Item.TotalPrice * Factor;
        }

        TotalPrice = price;
        button.Interactable = price > 0f && !isCardOpen;
        (float, float, float) now = (price, selectedItems.TotalWeight, BuyersMoney);
        if (shown != now)
        {
            shown = now;
            discription.Content = string.Format(CultureInfo.InvariantCulture, topText, price, selectedItems.TotalWeight);
            discription.Color = price > BuyersMoney ? dearColor : usualColor;
        }
    }

    private void UpdateMoneyText()
    {
        if (isActive)
        {
            float money = type == Type.Buy ? curNPC!.Money : Player.Instance!.Money;
            totalMoney.Content = string.Format(CultureInfo.InvariantCulture, moneyText, money);
        }
    }

    private void UpdateBottomTextLabel()
    {
        if (isActive && bottomText != null)
        {
            int most = type == Type.Buy ? Config.maxNPCWeight : Inventory.Instance!.MaxWeight;
            bottomText.Content = string.Format(CultureInfo.InvariantCulture, weightText, allItems.TotalWeight, most);
        }
    }

    private void NoteUse(BaseItem item)
    {
        if (isActive)
        {
            allItems.RecalculateWeight();
            selectedItems.RecalculateWeight();
        }
    }

    private void BlockDeal(bool isOpen) => isCardOpen = isOpen;

    /// <summary>An item is looked at closely, over all windows.</summary>
    private void MakeWay(bool isPreviewShown)
    {
        if (isActive)
        {
            view.Alpha = isPreviewShown ? 0f : 1f;
        }
    }

    /// <summary>The player sees which of his things the trader won't have.</summary>
    private void DimUnwanted(NPC npc)
    {
        if (type == Type.Sell)
        {
            allItems.Icons.ForEach(icon => icon.SetItemColor(npc.WouldBuyItem(icon.Item)));
        }
    }
}
