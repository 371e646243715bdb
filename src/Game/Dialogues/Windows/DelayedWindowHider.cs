using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Hides the window beside it some time after it was shown or had a new line. That stands still with the game.</summary>
public sealed class DelayedWindowHider : Component
{
    [Authored] private bool clearOnHide = true;
    [Authored] private float delay = 3f;

    private DialogueWindow window = null!;
    private Tween? hiding;

    protected override void OnStarted()
    {
        window = Entity.Get<DialogueWindow>()!;
        window.OnShow.Add(Restart);
        if (Entity.Get<MessageWindow>() is { } messages)
        {
            messages.OnLine += Restart;
        }
    }

    protected override void OnRemoved() => hiding?.Kill();

    private void Restart()
    {
        hiding?.Kill();
        hiding = Tweens.Call(this, delay, Hide);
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
