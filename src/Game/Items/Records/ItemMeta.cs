using System.Collections.Generic;

namespace Emberwold;

/// <summary>An item's tags. Stored as <c>{"tags":["quest_item"]}</c>; see <see cref="MetaSerializer"/>.</summary>
public sealed class ItemMeta
{
    private readonly HashSet<string> _tags;

    public ItemMeta()
    {
        _tags = new HashSet<string>();
    }

    private ItemMeta(HashSet<string> tags)
    {
        _tags = new HashSet<string>(tags);
    }

    public HashSet<string> Tags => _tags;

    public bool HasTag(string tag) => _tags.Contains(tag);

    public void AddTag(string tag) => _tags.Add(tag);

    public void RemoveTag(string tag) => _tags.Remove(tag);

    public ItemMeta Clone() => new(_tags);
}
