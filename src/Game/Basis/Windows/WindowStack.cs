using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The open windows that lie over others: questions, messages, the palmtop, small games. The back key closes the topmost of them
/// alone, and nothing opens behind them. On top is what the player sees on top, whichever was opened first. When one closes, keys
/// and gamepad go on where they were before.
/// </summary>
public static class WindowStack
{
    /// <summary>In the order in which they have opened.</summary>
    private static readonly List<(ITopWindow Window, Control? Former)> s_open = new();

    public static bool IsAnyOpen => FindTop() is not null;

    public static bool IsOnTop(ITopWindow window) => ReferenceEquals(FindTop(), window);

    public static void Add(ITopWindow window)
    {
        int index = Find(window);
        Control? former = index < 0 ? GetFocus(window).Current : s_open[index].Former;
        if (index >= 0)
        {
            s_open.RemoveAt(index);
        }

        s_open.Add((window, former));
    }

    public static void Remove(ITopWindow window)
    {
        int index = Find(window);
        if (index < 0)
        {
            return;
        }

        Control? former = s_open[index].Former;
        s_open.RemoveAt(index);
        Focus focus = GetFocus(window);
        bool hasMovedOn = focus.Current != null && !focus.Current.Transform.IsChildOf(window.Entity.Transform);
        if (!hasMovedOn && former != null && former.Reacts)
        {
            former.InheritFocus();
        }
    }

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

    /// <summary>What the back key does; false when no such window is open. A list that hangs open goes first, alone.</summary>
    public static bool GoBack()
    {
        if (Dropdown.Opened.IfExists() is { } list)
        {
            list.Close();
            list.InheritFocus();
            return true;
        }

        ITopWindow? top = FindTop();
        top?.GoBack();
        return top is not null;
    }

    private static int Find(ITopWindow window) => s_open.FindIndex(open => ReferenceEquals(open.Window, window));

    private static Focus GetFocus(ITopWindow window) => window.Entity.World.GetSystem<InterfaceSystem>().Focus;

    private static ITopWindow? FindTop()
    {
        s_open.RemoveAll(static open => !open.Window.Exists());
        ITopWindow? top = null;
        int order = int.MinValue;
        foreach ((ITopWindow window, _) in s_open)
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
