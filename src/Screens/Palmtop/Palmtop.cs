using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The little computer that the player holds before his eyes. It is made anew each time, so its pages remember nothing. The
/// game goes on behind it, without the player.
/// </summary>
public sealed class Palmtop : Singleton<Palmtop>, IInputLocker, ITopWindow
{
    [Authored] private GameEvent onClose = new();

    /// <summary>Game seconds that it stays after closing, for what still has to end on its pages.</summary>
    [Authored] private float destroyDelay = 3f;

    private bool isClosed;
    private bool hasTakenOver;

    public static bool IsOpen => Instance.IfExists() is { isClosed: false };

    /// <summary>Works once.</summary>
    public void Close()
    {
        if (isClosed)
        {
            return;
        }

        isClosed = true;
        WindowStack.Remove(this);
        EventManager.Instance.OnPlayerDie -= CloseForDead;
        Entity.Get<CanvasGroup>()!.Show(false);
        Disabler.SetCanvas(Entity, false);
        if (hasTakenOver)
        {
            UIManager.Instance!.IsVisible = true;
            EventManager.Instance.UnlockInput(this);
        }

        Objects.Destroy(Entity, destroyDelay);
        Entity.GetAllInChildren<IClosePalmtopHandler>().ForEach(static handler => handler.OnClose());
        if (hasTakenOver)
        {
            EventManager.Instance.SetCameraRenderingState(false);
        }

        onClose.Raise();
    }

    /// <summary>Back to the first page, or out.</summary>
    public void GoBack() => Entity.GetInChildren<PalmtopCloseButton>(includeInactive: true)!.GoBack();

    /// <summary>The former one is closed and lives its last seconds.</summary>
    protected override void OnSecond() => TakePlace();

    protected override void OnEnabled()
    {
        if (UIManager.Instance!.FPPlayer.Zoom is { Active: true } zoom)
        {
            zoom.Stop();
        }

        UIManager.Instance.FPPlayer.Binoculars.Stop(); // they may still be on their way up
        EventManager.Instance.OnPlayerDie += CloseForDead;
        WindowStack.Set(this, !isClosed);
    }

    protected override void OnStarted()
    {
        if (isClosed)
        {
            return;
        }

        hasTakenOver = true;
        UIManager.Instance!.IsVisible = false;
        EventManager.Instance.SetCameraRenderingState(true);
        UIManager.Instance.CloseActionsPopup();
        EventManager.Instance.LockInput(this);
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnPlayerDie -= CloseForDead;
        WindowStack.Remove(this);
    }

    private void CloseForDead(Player player) => Close();
}
