/*
 * Adds up what the bag holds of all listed kinds and leaves the comparison to ItemCountCondition.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>What the player carries of several kinds together.</summary>
[Phrase("has any of {items}")]
[Phrase("has {count} of {items}", Sets = "comparingType: GreaterOrEqual", Not = "comparingType: Less")]
public sealed class HasAnyItem : ItemCountCondition
{
    [Authored] private List<ItemReference> items = new();

    protected override int? Count()
    {
        if (Bag.Instance == null)
        {
            return null;
        }

        int count = 0;
        foreach (BaseItem held in Bag.Instance.Items)
        {
            foreach (ItemReference item in items)
            {
                // Whole stacks are added: 2 of one kind and 3 of another make 5. A kind listed
                // twice counts twice.
                count += held.PickUpPath == item.PrefabName ? held.Count : 0;
            }
        }

        return count;
    }
}
