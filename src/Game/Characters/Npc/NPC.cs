using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>A character who trades. His goods are those of an <see cref="ItemHolder"/>.</summary>
public sealed class NPC : ItemHolder, InteractionObject, IAdditionalTextProvider
{
    [Authored] private LocalizedStringBundle m_name = new();

    /// <summary>Stands below the name.</summary>
    [Authored] private LocalizedStringBundle additionalText = new();
    [Authored] private Color additionalTextColor = new(1f, 0.92f, 0.016f);
    [Authored] private Sprite? m_icon;

    /// <summary>Shown while he trades.</summary>
    [Authored] private Sprite? m_photo;

    /// <summary>How much dearer things are that he sells. He buys for what they are worth.</summary>
    [Authored] private float markup = 1.1f;
    [Authored] private float money;
    [Authored] private AudioClip? m_openSound;
    [Authored] private AudioClip? m_closeSound;

    private readonly SavedState<float> savedMoney;

    public NPC()
    {
        savedMoney = new SavedState<float>(
            this, () => SaveKey is { } key ? key + " money" : null, () => money, saved => Money = saved);
    }

    public float Markup => markup;

    public float Money
    {
        get => money;
        set => money = MathF.Max(0f, value);
    }

    public Sprite? GetSprite => m_icon;

    public Sprite? GetPhoto => m_photo;

    public string GetName => m_name;

    public string AdditionalText => additionalText;

    public Color AdditionalTextColor => additionalTextColor;

    public bool CanInteract(Player player) => ComponentEnabled && Entity.IsActive;

    public void OnSeenByPlayer()
    {
    }

    public void OnUse(Player player) => StartTrading();

    /// <summary>What somebody waits for is never for sale.</summary>
    public bool WouldBuyItem(BaseItem item) => !item.IsQuestItem;

    /// <summary>Hands all goods over, which leaves him none.</summary>
    public List<BaseItem> GetItems()
    {
        var items = new List<BaseItem>(Items);
        Items.Clear();
        return items;
    }

    public void StartTrading()
    {
        EventManager.Instance.OnCloseShop += UnsubscribeFromShop;
        Window.OnShopAction += Window_OnShopAction;
        UIManager.Instance!.ShowShop(this);
        PlaySound(m_openSound);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        savedMoney.Attach(loadAtOnce: true);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        savedMoney.Detach();
        LeaveShop();
    }

    /// <summary>Pays for what the player sells, if he can.</summary>
    private void Window_OnShopAction(object sender, ShopArgs shopAction)
    {
        if (shopAction.type != Window.Type.Sell)
        {
            return;
        }

        bool canPay = shopAction.price <= money;
        if (canPay)
        {
            Money -= shopAction.price;
        }

        shopAction.success(canPay);
    }

    private void UnsubscribeFromShop()
    {
        LeaveShop();
        PlaySound(m_closeSound);
    }

    private void LeaveShop()
    {
        EventManager.Instance.OnCloseShop -= UnsubscribeFromShop;
        Window.OnShopAction -= Window_OnShopAction;
    }

    private void PlaySound(AudioClip? clip) => AudioManager.Instance.IfExists()?.PlaySound(Transform, clip);
}
