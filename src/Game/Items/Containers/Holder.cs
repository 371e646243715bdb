using System.Collections.Generic;

namespace Emberwold;

/// <summary>What one container holds, as it is saved.</summary>
[SavedAs("Holder")]
public sealed class Holder
{
    public List<SerializedItem> items = new();

    /// <summary>New items. What the catalogue no longer has is left out.</summary>
    public List<BaseItem> Items
    {
        get
        {
            var made = new List<BaseItem>(items.Count);
            foreach (SerializedItem saved in items)
            {
                if (saved.Item is { } item)
                {
                    made.Add(item);
                }
            }

            return made;
        }
    }

    public void UpdateItems(List<BaseItem> held)
    {
        items.Clear();
        foreach (BaseItem item in held)
        {
            items.Add(new SerializedItem(item));
        }
    }
}
