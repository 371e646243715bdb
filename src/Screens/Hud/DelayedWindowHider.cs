using System;
using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// Hides the window beside it some time after it was shown or had a new line. That stands still with the game, and while talks,
/// other windows or pictures lie over the HUD or have taken its place: until they are gone, its lines wait out of sight. Then
/// they have the rest of their time. What was mostly read in one level doesn't come along to the next.
/// </summary>
public sealed class DelayedWindowHider : Component
{
    /// <summary>Seconds that are left to read them once they are seen again.</summary>
    private const float LeastRest = 3f;

    [Authored] private bool clearOnHide = true;
    [Authored] private float delay = 3f;

    /// <summary>With the lines in it.</summary>
    [Authored] private CanvasGroup lines = null!;

    private DialogueWindow window = null!;
    private float rest;
    private bool isWaiting;

    protected override void OnStarted()
    {
        window = Entity.Get<DialogueWindow>()!;
        window.OnShow.Add(Restart);
        if (Entity.Get<MessageWindow>() is { } messages)
        {
            messages.OnLine += Restart;
        }

        EventManager.Instance.OnLevelReloadStart += Hide; // another game's news
        EventManager.Instance.OnBeforeSceneChanged += HideRead;
    }

    protected override void OnRemoved()
    {
        EventManager.Instance.OnLevelReloadStart -= Hide;
        EventManager.Instance.OnBeforeSceneChanged -= HideRead;
    }

    protected override void OnLate()
    {
        bool isCovered = Hud.IsCovered;
        if (isWaiting != isCovered)
        {
            isWaiting = isCovered;
            lines.Alpha = isCovered ? 0f : 1f;
            rest = MathF.Max(rest, LeastRest);
        }

        rest -= isCovered ? 0f : Time.Frame;
        if (rest <= 0f && window.IsVisible)
        {
            Hide();
        }
    }

    private void Restart() => rest = delay;

    private void HideRead(Transfer way)
    {
        if (rest < delay * 0.5f)
        {
            Hide();
        }
    }

    private void Hide()
    {
        window.IsVisible = false;
        if (clearOnHide)
        {
            window.Clear();
        }
    }
}
