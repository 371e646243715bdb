using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>
/// The player hands in what he has of several kinds, until a fact has counted as many as are wanted.
/// </summary>
[Phrase("hand in {itemsToRemove} until {variableToAdd} is {targetCount}")]
public sealed class RemoveAnyItemFromInventory : Action, IOnEnterHandler
{
    [Authored] private List<ItemReference> itemsToRemove = new();
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variableToAdd;
    [Authored] private int targetCount = 1;

    public void OnEnter(Transition? transition)
    {
        if (variableToAdd is not { IsSet: true })
        {
            Log.Error("Variable should be set!", this);
            return;
        }

        if (variableToAdd.Variable is not IntegerDatabaseVariable counted)
        {
            return;
        }

        foreach (ItemReference item in itemsToRemove)
        {
            counted.value += RemoveItem(item, Math.Max(0, targetCount - counted.value));
        }

        Bag.Instance!.RemoveEmptyItems();
    }

    /// <summary>Takes from the first of the kind only, and says how many.</summary>
    private static int RemoveItem(ItemReference wanted, int count)
    {
        Bag bag = Bag.Instance!;
        if (count < 1 || bag.GetItem(wanted.PrefabName) is not { } item)
        {
            return 0;
        }

        if (!item.IsStackable)
        {
            bag.RemoveItemFromInventory(item);
            return 1;
        }

        int taken = Math.Min(count, item.Count);
        item.Count -= taken;
        if (item.Count == 0)
        {
            bag.RemoveItemFromInventory(item);
        }

        bag.Weigh();
        return taken;
    }
}
