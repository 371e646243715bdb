using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What may be found in a kind of container: one of its groups.</summary>
public sealed class ItemsGroupSet : DataAsset
{
    [Authored] private List<WeighedItemsGroup> groups = new();

    /// <summary>Draws a group by weight. None if there are no groups, and rarely by chance.</summary>
    public ItemsGroup? GetRandomGroup()
    {
        float total = 0f;
        foreach (WeighedItemsGroup group in groups)
        {
            total += group.Weight;
        }

        float drawn = Chance.Between(0f, total), sum = 0f;
        foreach (WeighedItemsGroup group in groups)
        {
            sum += group.Weight;
            if (sum > drawn)
            {
                return group;
            }
        }

        return null;
    }
}
