using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Names an item of the catalogue. In content: "Bandage", or "2 Bandage". Whoever asks for the item gets a copy; the template
/// stays untouched.
/// </summary>
[SavedAs("ItemReference"), UsesName("item", IsCounted = true)]
public sealed class ItemReference : IContentValue, ICloneable
{
    internal const string Folder = "Items/Pickups/";

    /// <summary>The item's pick-up path, which saves hold.</summary>
    public string prefabName = "";

    /// <summary>How many of the item the owner means.</summary>
    public int count = 1;

    [RunTimeOnly] private BaseItem? _template;

    public string PrefabName
    {
        get => prefabName;
        set => prefabName = value;
    }

    public int Count => count;

    public bool IsSet => !string.IsNullOrEmpty(prefabName);

    /// <summary>A new item, one unit of it, or none when the catalogue has no such thing.</summary>
    public BaseItem? Item
    {
        get => Template?.Copy(1);
        set => prefabName = value?.PickUpPath ?? "";
    }

    /// <summary>The catalogue's own record, for looking only.</summary>
    internal BaseItem? Template
    {
        get
        {
            if (_template is null || _template.PickUpPath != prefabName)
            {
                _template = ItemCatalogue.FindTemplate(prefabName);
            }

            return _template;
        }
    }

    public static object ReadContent(ContentReader reader, Type type)
    {
        return reader.TryReadText(out string text) && TryParse(text, out ItemReference item) ? item
            : throw reader.Wrong("here should be the name of an item, such as \"Bandage\" or \"2 Bandage\"");
    }

    public object Clone() => new ItemReference { prefabName = prefabName, count = count };

    /// <summary>Whether there is such an item is for others to say.</summary>
    internal static bool TryParse(string text, out ItemReference item)
    {
        int space = text.IndexOf(' ');
        int count = 1;
        bool isRight = space < 0 || int.TryParse(text.AsSpan(0, space), CultureInfo.InvariantCulture, out count);
        item = new ItemReference { prefabName = GetPath(text[(space + 1)..]), count = Math.Max(1, count) };
        return isRight;
    }

    /// <summary>"Bandage" is kept as the path of the template that lies in the world.</summary>
    internal static string GetPath(string name)
    {
        return name.Length == 0 ? "" : $"{Assets.PathPrefix}{Folder}{name}{Assets.TemplateExtension}";
    }
}
