/*
 * Acts as a drop target that stands for one WearState. IsAllowed weighs where the thing lies now
 * against that state, and OnItemDrop asks it again before choosing a move. The moving itself is
 * left to ItemActions.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A list as a place to drop things: they move into it.</summary>
public sealed class WindowDropHandler : Component, IDropHandler
{
    /// <summary>What lies in the list.</summary>
    [Authored] private WearState state;

    /// <summary>
    /// A worn UsedItem is refused by Inventory and AllSaleItems unless it is dragged from a fast
    /// slot; other worn things are let in either way.
    /// </summary>
    public bool IsAllowed(IconItem item, bool fromFastSlot)
    {
        WearState from = item.Item.wearState;
        return state switch
        {
            // What lies in a quick slot is in the backpack all the while.
            WearState.Inventory => from == WearState.Bag
                || (from == WearState.Player && (fromFastSlot || item.Item is not UsedItem)),
            WearState.Bag => from is WearState.Player or WearState.Inventory && !item.Item.IsQuestItem,
            WearState.AllBuyItems => from == WearState.ItemsForBuy,
            WearState.ItemsForBuy => from == WearState.AllBuyItems,
            WearState.AllSaleItems => from == WearState.ItemsForSale
                || (from == WearState.Player && (fromFastSlot || item.Item is not UsedItem)),
            WearState.ItemsForSale => ItemActions.CanSell(item),
            _ => false,
        };
    }

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        if (!IsAllowed(item, fromFastSlot))
        {
            return;
        }

        // The source is matched first, and the list's own state counts only where no source case
        // fits. A worn thing dropped on Bag is thus moved to the drop bag.
        switch (item.Item.wearState)
        {
            case WearState.AllBuyItems:
                ItemActions.MoveForBuy(item);
                break;
            case WearState.ItemsForBuy:
                ItemActions.RemoveFromBuy(item);
                break;
            case WearState.ItemsForSale:
                ItemActions.RemoveFromSale(item, forceAll: false);
                break;
            case WearState.Bag:
                ItemActions.BagTake(item, takeAll: false);
                break;
            case var _ when state == WearState.ItemsForSale:
                ItemActions.MoveForSale(item);
                break;
            case var _ when state == WearState.Bag:
                ItemActions.MoveFromInventoryToDropBag(item);
                break;
            default:
                // After the check above only worn things get here, dropped on Inventory or
                // AllSaleItems.
                ItemActions.EqupmentTakeOff(item, updatePositions: true, playSound: true);
                break;
        }
    }
}
