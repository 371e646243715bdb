using System.Collections.Generic;

namespace Emberwold;

/// <summary>The way of holders to the windows that show what they have. Each window is here as long as it exists.</summary>
public static class ItemWindows
{
    private static readonly List<IItemWindow> s_windows = new();

    /// <summary>In which boxes are searched, or none.</summary>
    public static IContainerWindow? Container { get; set; }

    public static void Add(IItemWindow window) => s_windows.Add(window);

    public static void Remove(IItemWindow window) => s_windows.Remove(window);

    /// <summary>Shows a box; false when there is no window for it.</summary>
    public static bool TryOpen(Box box)
    {
        Container?.Open(box);
        return Container is not null;
    }

    /// <summary>All that belongs to a holder, also what a window has taken over.</summary>
    public static List<BaseItem> GetItemsOf(ItemHolder holder)
    {
        foreach (IItemWindow window in s_windows)
        {
            if (window.GetItemsOf(holder) is { } items)
            {
                return items;
            }
        }

        return holder.Items;
    }
}
