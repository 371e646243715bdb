using System.Collections.Generic;

namespace Emberwold;

/// <summary>The templates of all items. Everybody shares them: they are copied, and never changed or handed out.</summary>
public static class ItemCatalogue
{
    internal static List<BaseItem>? allItems;

    /// <summary>Read at the first use and kept, unless there was nothing to read yet.</summary>
    public static List<BaseItem> AllItems
    {
        get
        {
            if (allItems is null || allItems.Count == 0)
            {
                allItems = SQLite.GetAllItems(fromTemp: false);
            }

            return allItems;
        }
    }

    /// <summary>All items of the game in progress, read anew each time.</summary>
    public static List<BaseItem> AllTempItems => SQLite.GetAllItems(fromTemp: true);

    /// <summary>The first template with a pick-up path, of a certain table if one is given, or none.</summary>
    public static BaseItem? FindTemplate(string pickUpPath, string? table = null)
    {
        int hash = pickUpPath.GetHashCode();
        foreach (BaseItem item in AllItems)
        {
            if (item.PickupPathHash == hash && item.PickUpPath == pickUpPath && (table is null || item.Table == table))
            {
                return item;
            }
        }

        return null;
    }
}
