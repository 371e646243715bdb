/*
 * Empties the player's bag on entering the node, and then gives him the authored items in order,
 * each made by GivenItems.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Takes all that the player has, and gives him other things up to the first that doesn't exist.</summary>
[Phrase("have only")]
public sealed class ReplaceInventory : Action, IOnEnterHandler
{
    [Authored] private List<ItemToBeAdd> items = new();

    public void OnEnter(Transition? transition)
    {
        Bag bag = Bag.Instance!;
        // The loop walks a copy, because each removal changes the bag's own list.
        foreach (BaseItem item in bag.Items.ToArray())
        {
            bag.RemoveItemFromInventory(item);
        }

        bag.RemoveEmptyItems();
        foreach (ItemToBeAdd wanted in items)
        {
            if (GivenItems.Make(wanted.reference, this) is not { } item)
            {
                // This ends the whole action: if the second of three can't be made, only the first
                // is given, and the former things are gone already.
                return;
            }

            item.Count = wanted.count;
            GivenItems.Give(item);
        }
    }

    [Phrase("{count} {reference}")]
    [Phrase("{reference}")]
    public sealed class ItemToBeAdd
    {
        public ItemReference reference = new();
        public int count = 1;
    }
}
