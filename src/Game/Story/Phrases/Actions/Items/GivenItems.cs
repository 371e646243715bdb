using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>What the actions that give items have in common.</summary>
internal static class GivenItems
{
    /// <summary>A new item, counted as the catalogue has it; none, with an error, where there is no such thing.</summary>
    public static BaseItem? Make(ItemReference reference, object asker)
    {
        if (!reference.IsSet)
        {
            Log.Error("No prefab name was set", asker);
            return null;
        }

        BaseItem? template = ItemCatalogue.FindTemplate(reference.PrefabName);
        if (template is null)
        {
            Log.Error($"No item with name {reference.PrefabName} was found", asker);
        }

        return template?.Copy();
    }

    public static void Give(BaseItem item) => Bag.Instance!.AddItem(item);

    public static void AddTags(BaseItem item, List<MetaTag> tags)
    {
        foreach (MetaTag tag in tags)
        {
            if (tag != null)
            {
                item.Meta.AddTag(tag.Name);
            }
        }
    }

    public static void RemoveTags(BaseItem item, List<MetaTag> tags)
    {
        foreach (MetaTag tag in tags)
        {
            if (tag != null)
            {
                item.Meta.RemoveTag(tag.Name);
            }
        }
    }
}
