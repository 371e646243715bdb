/*
 * Draws one entry from a weighted list and gives its item to the player, with extra tags. OnEnter
 * has GetRandom choose the entry, and GivenItems makes, tags and gives the item.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>Gives one of several items, each as likely as its share of all chances.</summary>
[Phrase("give one of")]
[Phrase("give one with {tagsToSet} of")]
public sealed class AddRandomItemToInventory : Action, IOnEnterHandler
{
    [Authored] private List<ItemToAdd> items = new();
    [Authored] private List<MetaTag> tagsToSet = new();

    public void OnEnter(Transition? transition)
    {
        // The check for an empty list has to come first, as GetRandom falls back on the first
        // entry.
        if (items.Count > 0 && GivenItems.Make(GetRandom(), this) is { } given)
        {
            DialogueWindowsManager.Instance.IfExists()?.TellOfItem(given, given.Count);
            GivenItems.AddTags(given, tagsToSet);
            GivenItems.Give(given);
        }
    }

    private ItemReference GetRandom()
    {
        float sum = 0f;
        foreach (ItemToAdd candidate in items)
        {
            sum += candidate.Chance;
        }

        float drawn = Chance.Share * sum;
        float passed = 0f;
        foreach (ItemToAdd candidate in items)
        {
            passed += candidate.Chance;
            // The first entry whose running total reaches the drawn number wins. With chances 1
            // and 3 the sum is 4; a share of 0.5 draws 2, which the total 1 misses and the total 4
            // reaches, so the second wins.
            if (passed >= drawn)
            {
                return candidate.Item;
            }
        }

        return items[0].Item;
    }

    [Phrase("{Item} with chance {Chance}")]
    [Phrase("{Item}")]
    public sealed class ItemToAdd
    {
        public ItemReference Item = new();
        public float Chance = 1f;
    }
}
