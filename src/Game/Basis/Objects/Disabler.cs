using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Switches off what a hidden screen would cost, and on again when it is shown.</summary>
public static class Disabler
{
    private static readonly List<ScrollView> rects = new();

    public static void SetState(Entity obj, bool state)
    {
        SetCanvas(obj, state);
        rects.Clear();
        obj.GetAllInChildren(rects, includeInactive: true);
        foreach (ScrollView rect in rects)
        {
            rect.ComponentEnabled = state;
        }
    }

    /// <summary>Only the first canvas and the first raycaster, not the lists.</summary>
    internal static void SetCanvas(Entity obj, bool state)
    {
        if (obj.GetInChildren<Canvas>(includeInactive: true) is { } canvas)
        {
            canvas.ComponentEnabled = state;
        }

        if (obj.GetInChildren<Raycaster>(includeInactive: true) is { } raycaster)
        {
            raycaster.ComponentEnabled = state;
        }
    }
}
