using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>
/// Hides the window beside it some time after it was shown or had a new line. That stands still with the game, and while talks,
/// other windows or pictures lie over the HUD or have taken its place: until they are gone, its lines wait out of sight.
/// </summary>
public sealed class DelayedWindowHider : Component
{
    [Authored] private bool clearOnHide = true;
    [Authored] private float delay = 3f;

    /// <summary>With the lines in it.</summary>
    [Authored] private CanvasGroup lines = null!;

    private DialogueWindow window = null!;
    private Tween? hiding;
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
    }

    protected override void OnRemoved()
    {
        hiding?.Kill();
        EventManager.Instance.OnLevelReloadStart -= Hide;
    }

    protected override void OnLate()
    {
        bool isCovered = EventManager.Instance.IsViewCovered || WindowStack.IsAnyOpen
            || Hud.Instance.IfExists() is { IsVisible: false };
        if (isWaiting != isCovered)
        {
            isWaiting = isCovered;
            lines.Alpha = isCovered ? 0f : 1f;
            Restart();
        }
    }

    private void Restart()
    {
        hiding?.Kill();
        hiding = isWaiting || !window.IsVisible ? null : Tweens.Call(this, delay, Hide);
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
