using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The open windows that lie over others: questions, messages, the palmtop, small games. The back key closes the topmost of them
/// alone, and nothing opens behind them. On top is what the player sees on top, whichever was opened first.
/// </summary>
public static class WindowStack
{
    /// <summary>In the order in which they have opened.</summary>
    private static readonly List<ITopWindow> s_open = new();

    public static bool IsAnyOpen => FindTop() is not null;

    public static bool IsOnTop(ITopWindow window) => ReferenceEquals(FindTop(), window);

    public static void Add(ITopWindow window)
    {
        Remove(window);
        s_open.Add(window);
    }

    public static void Remove(ITopWindow window) => s_open.Remove(window);

    public static void Set(ITopWindow window, bool isOpen)
    {
        if (isOpen)
        {
            Add(window);
        }
        else
        {
            Remove(window);
        }
    }

    /// <summary>What the back key does; false when no such window is open.</summary>
    public static bool GoBack()
    {
        ITopWindow? top = FindTop();
        top?.GoBack();
        return top is not null;
    }

    private static ITopWindow? FindTop()
    {
        s_open.RemoveAll(static window => !window.Exists());
        ITopWindow? top = null;
        int order = int.MinValue;
        foreach (ITopWindow window in s_open)
        {
            int own = GetOrder(window.Entity);
            if (own >= order)
            {
                (top, order) = (window, own);
            }
        }

        return top;
    }

    /// <summary>That of the outermost canvas, which draws all below it.</summary>
    private static int GetOrder(Entity? entity)
    {
        int order = 0;
        for (; entity != null; entity = entity!.Parent)
        {
            order = entity!.Get<Canvas>() is { } canvas ? canvas.Order : order;
        }

        return order;
    }
}
