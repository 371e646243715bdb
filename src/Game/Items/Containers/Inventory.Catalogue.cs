/*
 * Shares one list of item templates and finds one in it by exact pick-up path; while the list is
 * null, each search finds nothing.
 */
using System.Collections.Generic;

namespace Emberwold;

/// <content>The templates of all items, which everybody shares.</content>
public partial class Inventory
{
    internal static List<BaseItem>? allItems;

    public static List<BaseItem> AllItems => allItems ?? [];

    internal static BaseItem? FindTemplate(string pickUpPath)
    {
        int hash = pickUpPath.GetHashCode();
        foreach (BaseItem item in AllItems)
        {
            // The hash cheaply skips most mismatches, but different paths can share one, so the
            // string comparison decides.
            if (item.PickupPathHash == hash && item.PickUpPath == pickUpPath)
            {
                return item;
            }
        }

        return null;
    }
}
