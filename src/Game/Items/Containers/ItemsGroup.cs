using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Things that are found together.</summary>
public class ItemsGroup
{
    [Authored] private List<GroupItem> items = new();

    public List<GroupItem> Items => items;

    /// <summary>New items; what the catalogue doesn't have is left out.</summary>
    public List<BaseItem> GetItems()
    {
        var found = new List<BaseItem>();
        foreach (GroupItem item in items)
        {
            if (item.Template is { } template)
            {
                found.Add(template.Copy());
            }
        }

        return found;
    }
}
