/*
 * Wraps a case-sensitive set of tags, in which adding a tag twice or removing an absent one
 * changes nothing.
 */
using System.Collections.Generic;

namespace Emberwold;

/// <summary>An item's tags. Stored as <c>{"tags":["quest_item"]}</c>; see <see cref="MetaSerializer"/>.</summary>
public sealed class ItemMeta
{
    public HashSet<string> Tags { get; } = new();

    public bool HasTag(string tag) => Tags.Contains(tag);

    public void AddTag(string tag) => Tags.Add(tag);

    public void RemoveTag(string tag) => Tags.Remove(tag);

    public ItemMeta Clone()
    {
        // The copy gets a set of its own, so tagging it leaves this item's tags alone.
        var copy = new ItemMeta();
        copy.Tags.UnionWith(Tags);
        return copy;
    }
}
