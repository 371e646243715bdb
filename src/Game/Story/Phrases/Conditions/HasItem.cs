using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>What the player carries of a kind, the goods that he has laid out in a trade included.</summary>
[Phrase("has {item} [tagged {filter}]", Not = "comparingType: Less, count: 1")]
[Phrase("has {count} {item} [tagged {filter}]", Sets = "comparingType: GreaterOrEqual", Not = "comparingType: Less")]
public sealed class HasItem : ItemCountCondition
{
    private static readonly List<BaseItem> itemsToCheck = new();

    /// <summary>Only items with such tags count: see <see cref="TagLogicParser"/>.</summary>
    [Authored] private string filter = "~";
    [Authored] private ItemReference item = new();

    protected override int? Count()
    {
        if (!item.IsSet)
        {
            Log.Error("Prefab name should not be empty or null ", this);
            return null;
        }

        if (Bag.Instance == null)
        {
            return null;
        }

        ItemUtility.FillCarried(itemsToCheck);
        int count = 0;
        foreach (BaseItem held in itemsToCheck)
        {
            count += held.PickUpPath == item.PrefabName && TagLogicParser.Evaluate(filter, held.Meta.Tags) ? held.Count : 0;
        }

        return count;
    }
}
