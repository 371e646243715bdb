using System;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The deal. The window only proposes it: whoever has to pay says whether he has.</content>
public sealed partial class Window
{
    /// <summary>A deal is proposed by one of the windows.</summary>
    public static event Action<object, ShopArgs>? OnShopAction;

    /// <summary>Raised when the money of the player or the trader has changed.</summary>
    public static event Action? OnUpdateTotalMoney;

    /// <summary>The factor on all prices: the trader adds his markup, the player doesn't.</summary>
    private float Factor => type == Type.Buy ? curNPC!.Markup * BaseItem.CharismaFactor : 1f;

    private void OnButtonClick()
    {
        RecalculatePriceAndWeight();
        if (TotalPrice > 0f)
        {
            OnShopAction?.Invoke(this, new ShopArgs(type, TotalPrice, type == Type.Buy ? Buy : Sell));
        }
    }

    private void Buy(bool success)
    {
        if (!success)
        {
            EventManager.Instance.ShowNotEnoughMoneyMessage();
            return;
        }

        curNPC!.Money += TotalPrice;
        HandOver(UIManager.Instance!.SellWindow, AudioManager.SoundName.onBuyClick);
    }

    private void Sell(bool success)
    {
        if (!success)
        {
            EventManager.Instance.TryForceSell(ForceSell, curNPC!.Money);
            return;
        }

        Player.Instance!.Money += (int)TotalPrice;
        HandOver(UIManager.Instance!.BuyWindow, AudioManager.SoundName.onSellClick);
    }

    /// <summary>The player lets the trader have it for all that he has left.</summary>
    private void ForceSell()
    {
        if (!isActive)
        {
            return;
        }

        Player.Instance!.Money += (int)curNPC!.Money;
        curNPC.Money = 0f;
        HandOver(UIManager.Instance!.BuyWindow, AudioManager.SoundName.onSellClick);
    }

    private void HandOver(Window other, string sound)
    {
        foreach (IconItem icon in selectedItems.Icons.ToArray())
        {
            selectedItems.ReleaseIcon(icon);
            other.allItems.AddIcon(icon, countWeight: false);
        }

        selectedItems.RecalculateWeight();
        other.allItems.RecalculateWeight();
        RecalculatePriceAndWeight();
        OnUpdateTotalMoney?.Invoke();
        AudioManager.Instance.IfExists()?.PlaySound(sound);
        EventManager.Instance.RefreshIconsHighlight(curNPC!);
    }
}
