using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Names an item of the catalogue in content and saves. Whoever asks for the item gets a copy; the template stays untouched.
/// </summary>
[SavedAs("ItemReference")]
public sealed class ItemReference
{
    /// <summary>The item's pick-up path.</summary>
    [UsesName("item")] public string prefabName = "";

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
                _template = Inventory.FindTemplate(prefabName);
            }

            return _template;
        }
    }
}
