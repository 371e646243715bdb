using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the world asks of the player's inventory. Filters are those of <see cref="TagLogicParser"/>.</summary>
public static class ItemUtility
{
    private static List<BaseItem> Carried => Bag.Instance == null ? [] : Bag.Instance.Items;

    /// <summary>Puts all that the player has into an empty list: while he trades, his goods lie in the shop's window.</summary>
    public static void FillCarried(List<BaseItem> items)
    {
        items.Clear();
        items.AddRange(Bag.Instance == null ? [] : ItemWindows.GetItemsOf(Bag.Instance));
    }

    /// <summary>The count of the first stack, or the number of single items.</summary>
    public static int GetItemCount(ItemReference item)
    {
        if (!item.IsSet || Find(item, filter: null) is not { } found)
        {
            return 0;
        }

        if (found.IsStackable)
        {
            return found.Count;
        }

        int count = 0;
        foreach (BaseItem held in Carried)
        {
            count += held.PickUpPath == item.PrefabName ? 1 : 0;
        }

        return count;
    }

    /// <summary>
    /// Takes items from the player: up to so many of the first stack that satisfies the filter, all of it below 1, or so many
    /// single items. False when there is none, but not when there are too few.
    /// </summary>
    public static bool TryRemoveItem(ItemReference item, int count, string filter)
    {
        if (!item.IsSet)
        {
            Log.Error("No prefab name was set");
            return false;
        }

        if (Find(item, filter) is not { } found)
        {
            return false;
        }

        if (!found.IsStackable)
        {
            RemoveNonStackableItems(item, count, filter);
        }
        else if (count < 1 || count >= found.Count)
        {
            found.Count = 0;
            Bag.Instance!.RemoveItemFromInventory(found);
        }
        else
        {
            found.Count -= count;
            Bag.Instance!.Weigh();
        }

        return true;
    }

    /// <summary>Takes single items; a negative count means one.</summary>
    public static void RemoveNonStackableItems(ItemReference item, int count, string filter)
    {
        for (int left = count < 0 ? 1 : count; left > 0 && Find(item, filter) is { } found; left--)
        {
            Bag.Instance!.Remove(found, filter);
        }
    }

    private static BaseItem? Find(ItemReference item, string? filter)
    {
        foreach (BaseItem held in Carried)
        {
            if (held.PickUpPath == item.PrefabName && (filter is null || TagLogicParser.Evaluate(filter, held.Meta.Tags)))
            {
                return held;
            }
        }

        return null;
    }
}
