using System;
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
}
