using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Clicks the button or turns the switch beside it when one of its keys goes down, unless somebody is typing, something lies over
/// it, or the key has pressed what is marked.
/// </summary>
public sealed class ShortcutButton : Component
{
    [Authored] private List<Key> keys = new();

    /// <summary>A gamepad's, of "Input/Controls".</summary>
    [Authored, UsesName("control")] private string button = "";

    /// <summary>The key also closes what the button has opened over itself.</summary>
    [Authored] private bool worksCovered;

    /// <summary>
    /// Seconds until the keys count. In a question that opens by itself, whoever presses one earlier can't have seen it and means
    /// something else.
    /// </summary>
    [Authored] private float rest;

    private double restsUntil;

    protected override void OnEnabled() => restsUntil = Time.RealNow + rest;

    protected override void OnFrame()
    {
        InputState input = Entity.World.Input;
        if (Time.RealNow < restsUntil || input.IsTyping || Entity.World.GetSystem<InterfaceSystem>().Focus.HasPressed)
        {
            return;
        }

        bool isPressed = button.Length > 0 && input.ButtonWentDown(button);
        foreach (Key key in keys)
        {
            isPressed |= input.WentDown(key);
        }

        if (isPressed && (worksCovered || Entity.Get<Control>() is { IsInReach: true }))
        {
            Use();
        }
    }

    private void Use()
    {
        Entity.Get<Button>()?.Click();
        if (Entity.Get<Toggle>() is { } toggle)
        {
            toggle.IsOn = !toggle.IsOn;
        }
    }
}
