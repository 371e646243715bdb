using Emberwold.Engine;

namespace Emberwold;

/// <summary>A list as a place to drop things: they move into it.</summary>
public sealed class WindowDropHandler : Component, IDropHandler
{
    /// <summary>What lies in the list.</summary>
    [Authored] private WearState state;

    public bool IsAllowed(IconItem item, bool fromFastSlot)
    {
        WearState from = item.Item.wearState;
        return state switch
        {
            // What lies in a quick slot is in the backpack all the while.
            WearState.Inventory => from == WearState.Bag
                || (from == WearState.Player && (fromFastSlot || item.Item is not UsedItem)),
            WearState.Bag => from is WearState.Player or WearState.Inventory && !item.Item.IsQuestItem,
            _ => false,
        };
    }

    public void OnItemDrop(IconItem item, bool fromFastSlot)
    {
        if (!IsAllowed(item, fromFastSlot))
        {
            return;
        }

        if (state == WearState.Bag)
        {
            ItemActions.MoveFromInventoryToDropBag(item);
        }
        else if (item.Item.wearState == WearState.Bag)
        {
            ItemActions.BagTake(item, takeAll: false);
        }
        else
        {
            ItemActions.EqupmentTakeOff(item, updatePositions: true, playSound: true);
        }
    }
}
