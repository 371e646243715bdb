using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Names a template of the catalogue. In content: "Bandage".</summary>
[UsesName("item")]
public sealed class GroupItem(string name) : IContentValue
{
    public GroupItem()
        : this("")
    {
    }

    /// <summary>Its row, −1 for what the catalogue doesn't have.</summary>
    public int Id => Template?.Id ?? -1;

    public string Table => Template?.Table ?? "";

    internal BaseItem? Template => ItemCatalogue.FindTemplate(ItemReference.GetPath(name));

    public static object ReadContent(ContentReader reader, Type type) => new GroupItem(reader.Read<string>());
}
