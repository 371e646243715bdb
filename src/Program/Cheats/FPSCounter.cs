/*
 * Keeps a smoothed frame rate and writes it to a text while its canvas group is visible. OnStarted
 * hides the group and listens for cheats, OnCheat switches its alpha, and OnFrame does no work
 * while it is hidden.
 */
using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold.Utility;

/// <summary>Shows how many frames a second are drawn, smoothed. A cheat shows and hides it.</summary>
public sealed class FPSCounter : Component
{
    private const float LeastAlpha = 0.1f;

    [Authored] private Text? text;
    [Authored] private float fps = 30f;

    /// <summary>How fast the figure follows a change.</summary>
    [Authored] private float amortizationSpeed = 5f;

    private CanvasGroup? group;
    private float shown;

    protected override void OnStarted()
    {
        group = Entity.Get<CanvasGroup>() ?? Entity.Add<CanvasGroup>();
        group.Alpha = 0f;
        Cheats.OnCheatEntered.Add(OnCheat);
    }

    protected override void OnRemoved() => Cheats.OnCheatEntered.Remove(OnCheat);

    protected override void OnFrame()
    {
        // A frame of zero length would divide by zero below.
        if (text == null || group!.Alpha < LeastAlpha || Time.RealFrame <= 0f)
        {
            return;
        }

        // From 30, with a speed of 5 and a frame of 1/60 s, the step is 30 times 0.083, which
        // gives 32.5. The cap of 1 keeps long frames from overshooting the measured rate.
        fps += ((1f / Time.RealFrame) - fps) * Math.Min(Time.RealFrame * amortizationSpeed, 1f);
        float rounded = MathF.Round(fps, 1);
        if (rounded != shown)
        {
            shown = rounded;
            text.Content = rounded.ToString("0.0", CultureInfo.InvariantCulture);
        }
    }

    private void OnCheat(string[] parts, Action<string> reply)
    {
        if (parts is [Cheats.FPSCheat, "on" or "off"])
        {
            group!.Alpha = parts[1] == "on" ? 1f : 0f;
            reply("FPS counter " + (parts[1] == "on" ? " is on" : " is off"));
        }
    }
}
