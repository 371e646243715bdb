using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>The buttons that are on the screen, by their names.</summary>
internal static class Buttons
{
    public static void Click(string name)
    {
        Entity button = Objects.FindByName(name) ?? throw new InvalidOperationException($"There is no button '{name}'.");
        button.Get<Button>()!.Click();
    }

    /// <summary>The pixel on which a pointer meets the middle of it.</summary>
    public static Vector2 FindMiddle(Entity part)
    {
        var area = (RectTransform)part.Transform;
        Vector3 middle = area.PointToWorld(new Vector3(area.Rect.Center, 0f));
        return new Vector2(middle.X, middle.Y);
    }

    /// <inheritdoc cref="FindMiddle(Entity)"/>
    public static Vector2 FindMiddle(Component part) => FindMiddle(part.Entity);
}
