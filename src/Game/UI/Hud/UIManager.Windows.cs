using Emberwold.Engine;

namespace Emberwold;

/// <remarks>
/// The back key first closes what is open; when nothing is, it opens the options, for which the game stands still.
/// </remarks>
public partial class UIManager
{
    [Authored] private GameUI? mainUI;
    [Authored] private OptionsWindow? options;

    /// <summary>Opens over the options.</summary>
    [Authored] private SaveLoadWindow? saves;

    /// <summary>What the time scale goes back to after the options.</summary>
    private float timeScale;

    /// <summary>The options open (true) or close.</summary>
    public event System.Action<bool>? OnOpenOptionsMenu;

    /// <summary>The back key.</summary>
    public void CloseAndOpenOptions()
    {
        if (saves != null && saves.IsLive)
        {
            saves.Entity.SetActive(false);
            return;
        }

        mainUI.IfExists()?.SetActive(true);
        OpenOptions();
    }

    /// <summary>
    /// Opens the options, or closes them. While input is frozen they stay closed, but on the world map; behind a loading screen
    /// always, because they stop the time.
    /// </summary>
    public void OpenOptions()
    {
        if (mainUI == null || options == null)
        {
            return;
        }

        if (mainUI.State == GameUI.TopBarState.Options)
        {
            CloseOptions();
        }
        else if (!SceneLoadManager.SplashScreenIsVisible
            && (!EventManager.Instance.IsInputFreezed || GlobalMapController.IsGlobalMapLevel))
        {
            mainUI.SetTopBar(GameUI.TopBarState.Options);
            options.TryEnable();
            ShowAim(false);

            // The key's pause ends here, or it would go on in the game that is loaded or begun next.
            FPPlayer.Pause.Set(false);
            timeScale = Time.Scale;
            Time.Scale = 0f;
            OnOpenOptionsMenu?.Invoke(true);
        }
    }

    /// <summary>Leaves the game for the main menu. What wasn't saved is gone.</summary>
    public void ExitToMenu()
    {
        // Their lock would outlive them otherwise.
        options.IfExists()?.Disable();
        ApplicationManager.LeaveForMenu();
    }

    private void BindOptions()
    {
        mainUI.IfExists()?.openOptions.IfExists()?.onClick.Add(OpenOptions);
        mainUI.IfExists()?.closeOptions.IfExists()?.onClick.Add(OpenOptions);
        mainUI.IfExists()?.exitGame.IfExists()?.onClick.Add(ExitToMenu);
    }

    private void CloseOptions()
    {
        mainUI!.SetTopBar(GameUI.TopBarState.Default);
        OnOpenOptionsMenu?.Invoke(false);
        options!.Disable();
        ShowAim(true);
        Time.Scale = timeScale;
        if (FPPlayer.Zoom.Active)
        {
            FPPlayer.Zoom.Active = false;
        }
    }

    private void ShowAim(bool isShown)
    {
        lookButton.IfExists()?.SetTextEnabled(isShown);
        if (crosshair != null)
        {
            crosshair.ComponentEnabled = isShown;
        }
    }
}
