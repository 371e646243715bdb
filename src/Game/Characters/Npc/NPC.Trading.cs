using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <content>What he sells, what he buys, and how his money and his goods come back with time.</content>
public sealed partial class NPC
{
    /// <summary>Game seconds between two looks at the clock.</summary>
    private const float ClockPause = 10f;

    /// <summary>Classes of items that he buys. None means all, also what is worth nothing.</summary>
    [Authored] private List<string> allowedTypes = new();

    /// <summary>What he buys by its tags: see <see cref="TagLogicParser"/>.</summary>
    [Authored] [UsesName("tag", IsInFilter = true)] private string purchaseFilter = "~";
    [Authored] private bool canTrade = true;

    /// <summary>Whose goods he may have instead of his own whenever he gets new ones.</summary>
    [Authored] private List<IDKeyPair> alternatives = new();
    [Authored] private bool setRandomByDefault = true;

    /// <summary>Hours of the game's clock between two restocks.</summary>
    [Authored] private float itemsUpdateTime = 10f;

    /// <summary>Shown while he trades.</summary>
    [Authored] private Sprite? m_photo;

    /// <summary>How much dearer things are that he sells. He buys for what they are worth.</summary>
    [Authored] private float markup = 1.1f;

    /// <summary>His money until his goods are renewed for the first time.</summary>
    [Authored] private float money;
    [Authored] private float minMoney = 3000f;
    [Authored] private float maxMoney = 8000f;
    [Authored] private AudioClip? m_openSound;
    [Authored] private AudioClip? m_closeSound;

    private readonly SavedState<float> savedMoney;
    private readonly SavedState<float> savedMarkup;
    private readonly SavedState<int> savedSource;
    private readonly SavedState<double> savedUpdateTime;

    /// <summary>The number of the goods that he began with.</summary>
    private int currentID = -1;

    /// <summary>In hours since the game's start. A save has 0 for goods that are due and nobody has seen yet.</summary>
    private double? nextTimeToUpdate;
    private bool shouldUpdateItems;
    private Routine? clockWatch;
    private bool isTrading;

    public float Markup
    {
        get => markup;
        set => markup = value;
    }

    public float Money
    {
        get => money;
        set => money = MathF.Max(0f, value);
    }

    /// <summary>Who is met for the first time reckons from now, and not before the level's clock has its time.</summary>
    private double NextTimeToUpdate => nextTimeToUpdate ??= Now + itemsUpdateTime;

    private static double Now => TimeCounter.Instance.IfExists()?.HoursSinceStart ?? 0.0;

    public Sprite? GetPhoto => m_photo;

    /// <summary>Whether he buys the item. Things that a quest waits for are never for sale.</summary>
    public bool WouldBuyItem(BaseItem item)
    {
        bool isKindWanted = allowedTypes.Count == 0 || (allowedTypes.Contains(item.GetType().Name) && item.Price > 0f);
        return !item.IsQuestItem && isKindWanted && TagLogicParser.Evaluate(purchaseFilter, item.Meta.Tags);
    }

    /// <summary>Hands all goods over, which leaves him none.</summary>
    public List<BaseItem> GetItems()
    {
        var items = new List<BaseItem>(Items);
        Items.Clear();
        return items;
    }

    /// <summary>Pays for what the player sells, if he can.</summary>
    public bool TryPay(float price)
    {
        bool canPay = price <= money;
        if (canPay)
        {
            Money -= price;
        }

        return canPay;
    }

    public void StartTrading()
    {
        if (!canTrade)
        {
            return;
        }

        UpdateItems();
        Hud.Instance!.IsVisible = true;
        if (runtimeDialogue != null)
        {
            window!.IsVisible = false;
            EventManager.Instance.OnCloseShop += OnShopClosed;
        }

        OpenShop();
    }

    /// <summary>New goods and new money, if it is time for them.</summary>
    public void UpdateItems()
    {
        if (!shouldUpdateItems)
        {
            return;
        }

        shouldUpdateItems = false;
        Money = MathF.Truncate(Chance.Between(minMoney, maxMoney));
        LoadItemsImmediately(useDefault: true, PickAlternative());
    }

    private void OpenShop()
    {
        EventManager.Instance.OnCloseShop += UnsubscribeFromShop;
        isTrading = true;
        EventManager.Instance.OpenShop(this);
        PlaySound(m_openSound);
    }

    /// <summary>Draws the container with his next goods from the alternatives; without any it is his own.</summary>
    private IDKeyPair? PickAlternative()
    {
        List<IDKeyPair> others = alternatives.FindAll(static other => other != null);
        return others.Count == 0 ? id : others[Chance.Below(others.Count)];
    }

    private void ChooseSource()
    {
        IDKeyPair? source = setRandomByDefault ? PickAlternative() : id;
        currentID = source == null ? -1 : source.Id;
    }

    /// <summary>The goods themselves change when the player next looks at them.</summary>
    private IEnumerator<Wait> WatchClock()
    {
        while (TimeCounter.Instance.IfExists() is not { IsReady: true } || !savedUpdateTime.IsLoaded)
        {
            yield return Wait.NextFrame;
        }

        // Not all traders of a level in the same frame.
        yield return Wait.RealSeconds(Chance.Effects.Share);
        Wait pause = Wait.Seconds(ClockPause);
        while (true)
        {
            if (Now >= NextTimeToUpdate)
            {
                shouldUpdateItems = true;
                nextTimeToUpdate = Now + itemsUpdateTime;
            }

            yield return pause;
        }
    }

    /// <summary>The talk goes on where it was.</summary>
    private void OnShopClosed()
    {
        EventManager.Instance.OnCloseShop -= OnShopClosed;
        if (runtimeDialogue != null)
        {
            runtimeDialogue.Trades++;
            window!.IsVisible = true;
            Hud.Instance!.IsVisible = false;
        }
    }

    private void UnsubscribeFromShop()
    {
        LeaveShop();
        PlaySound(m_closeSound);
        if (runtimeDialogue == null)
        {
            EventManager.Instance.UnlockInput(this);
        }
    }

    private void LeaveShop()
    {
        EventManager.Instance.OnCloseShop -= UnsubscribeFromShop;
        EventManager.Instance.OnCloseShop -= OnShopClosed;
        isTrading = false;
    }

    private void PlaySound(AudioClip? clip) => AudioManager.Instance.IfExists()?.PlaySound(Transform, clip);
}
