using System;
using Emberwold.Engine;

namespace Emberwold.MiniGames;

/// <summary>
/// A small game that is played on a screen of its own. Meanwhile the player's hands are in it: he can't walk, and the HUD is
/// hidden. Whatever ends the screen gives him both back.
/// </summary>
public abstract class MiniGameScreen : Component, IMiniGame, IInputLocker, ITopWindow
{
    public GameEvent onSuccess = new();
    public GameEvent onFailure = new();
    public GameEvent onCancel = new();

    /// <summary>The one that the player plays.</summary>
    private static MiniGameScreen? s_shown;

    private bool isDecided;
    private bool isOver;
    private bool hidHud;

    event Action? IMiniGame.OnSuccess
    {
        add => onSuccess.Add(value!);
        remove => onSuccess.Remove(value!);
    }

    event Action? IMiniGame.OnFailure
    {
        add => onFailure.Add(value!);
        remove => onFailure.Remove(value!);
    }

    event Action? IMiniGame.OnCancel
    {
        add => onCancel.Add(value!);
        remove => onCancel.Remove(value!);
    }

    public static bool IsAnyShown => s_shown != null && s_shown.IsLive && !s_shown.isOver;

    public abstract void StartGame(Entity creator);

    /// <summary>False when there was none.</summary>
    public static bool CancelShown()
    {
        if (!IsAnyShown)
        {
            return false;
        }

        s_shown!.CancelGame();
        return true;
    }

    /// <summary>Called when the player leaves the game.</summary>
    public void CancelGame()
    {
        if (isOver)
        {
            return;
        }

        End();
        if (!isDecided)
        {
            onCancel.Raise();
        }
    }

    public void GoBack() => CancelGame();

    /// <summary>Derived types that override this call it first.</summary>
    protected override void OnEnabled()
    {
        s_shown = this;
        WindowStack.Add(this);
        EventManager.Instance.LockInput(this);
        EventManager.Instance.OnPlayerDie += EndWithPlayer;
        if (Hud.Instance.IfExists() is { IsVisible: true } hud)
        {
            hidHud = true;
            hud.IsVisible = false;
            hud.ClearText();
        }
    }

    protected override void OnDisabled()
    {
        WindowStack.Remove(this);
        EventManager.Instance.UnlockInput(this);
        EventManager.Instance.OnPlayerDie -= EndWithPlayer;
        if (hidHud && Hud.Instance.IfExists() is { } hud)
        {
            hidHud = false;
            hud.IsVisible = true;
        }
    }

    /// <summary>Ends the game as won or lost. The screen may still show how.</summary>
    protected void Decide(GameEvent outcome)
    {
        isDecided = true;
        outcome.Raise();
    }

    protected void End()
    {
        isOver = true;
        Objects.Destroy(Transform.Root.Entity);
    }

    private void EndWithPlayer(Player player) => CancelGame();
}
