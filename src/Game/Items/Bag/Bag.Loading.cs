using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <content>Where its items come from: at the first use, and again when a save is loaded from inside the game.</content>
public partial class Bag
{
    private bool hasBegun;

    /// <summary>A saved item is back.</summary>
    public static event EventManager.ItemAction? OnItemLoaded;

    /// <summary>All saved items are back, and what was worn is worn again.</summary>
    public static event Action? OnLoaded;

    /// <summary>Loads what was carried, once, and puts on what was worn of it; false while the items can't be read.</summary>
    protected bool TryBegin(string complaint = "Error loading icon")
    {
        if (hasBegun)
        {
            return true;
        }

        List<BaseItem> items = Items;
        hasBegun = isLoaded || id == null;
        if (!hasBegun)
        {
            return false;
        }

        JoinStacks();
        List<BaseItem> worn = items.FindAll(static item => item.wearState == WearState.Player);
        items.ForEach(static item => item.wearState = WearState.Inventory);
        TellChange();
        foreach (BaseItem item in worn)
        {
            try
            {
                Outfit.Instance!.CreateItem(item);
            }
            catch (Exception error)
            {
                Log.Error($"{complaint} {error.Message}: {item.PrefabName} can't be put on again", this);
            }
        }

        Array.ForEach(items.ToArray(), static item => OnItemLoaded?.Invoke(item));
        Weigh();
        OnLoaded?.Invoke();
        return true;
    }

    private IEnumerator<Wait> LoadWhenReady()
    {
        yield return Wait.For(LoadItems(useDefault: false, exactKey: null));
        TryBegin();
    }

    /// <summary>A new player's item database may still be on its way, where he begins in the middle of a level.</summary>
    private IEnumerator<Wait> AddWhenReady(BaseItem item)
    {
        yield return Wait.NextFrame;
        yield return Wait.For(WaitForDatabaseIsReady());
        AddItem(item);
    }

    private void Empty()
    {
        if (hasBegun)
        {
            foreach (BaseItem item in Items.FindAll(static item => item.IsWeared))
            {
                Outfit.Instance!.TakeOffItem(item, playSound: false);
            }

            Items = new List<BaseItem>();
            TellChange();
            hasBegun = false;
        }

        Unload();
    }

    /// <summary>A save was loaded from inside the game: what it says replaces what was carried.</summary>
    private void BeginAgain()
    {
        Empty();
        TryBegin("Error loading items");
    }
}
