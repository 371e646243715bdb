using Emberwold.Engine;
using Emberwold.Link;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold;

/// <remarks>
/// How windows open over one another and close again. The back key closes the one that lies over others, see
/// <see cref="WindowStack"/>, or all that show items. When nothing is open, it opens the options, and the game stands still.
/// </remarks>
public partial class UIManager
{
    [Authored] private GameUI? mainUI;
    [Authored] private OptionsWindow? options;

    /// <summary>Asked before the way to the main menu.</summary>
    [Authored] private Entity? leaveQuestion;

    /// <summary>Shown as long as the pause lasts that the player's key has begun.</summary>
    [Authored] private Entity? pauseWindow;

    /// <summary>What the time scale goes back to after the options.</summary>
    private float timeScale;

    /// <summary>The player's hands may forbid it.</summary>
    private bool canInventoryBeOpened = true;

    /// <summary>
    /// Whether windows can open: not while something else has the player's attention. On the world map input is always frozen.
    /// </summary>
    public static bool CanWindowsOpen
    {
        get => !SceneLoadManager.SplashScreenIsVisible && !WindowStack.IsAnyOpen
            && (!EventManager.Instance.IsInputFreezed || GlobalMapController.IsGlobalMapLevel);
    }

    public override bool CanPlayerBeAsked
    {
        get => CanWindowsOpen && (Equpment.Instance == null || !Equpment.Instance.isActive)
            && (Player.Instance == null || !Player.Instance.FPPlayer.Dead.Active);
    }

    public override void OnInventoryButtonClick()
    {
        bool isOpen = Inventory.Instance!.isActive;
        if (!canInventoryBeOpened || FPPlayer.Dead.Active || !(isOpen || CanWindowsOpen)
            || WindowStack.IsAnyOpen || CraftPanel.IsAtWork || DropBag.Instance!.isActive || AreOptionsOpen)
        {
            return;
        }

        if (FPPlayer.Binoculars.Active)
        {
            FPPlayer.Binoculars.Stop();
            m_player.FPCamera.SnapZoom();
        }

        if (FPPlayer.Zoom.Active)
        {
            FPPlayer.Zoom.Stop();
            m_player.FPCamera.SnapZoom();
        }

        ChangeInventoryState(!isOpen);
    }

    /// <summary>Backpack and equipment open and close together.</summary>
    public void ChangeInventoryState(bool state)
    {
        CloseItemPopups();
        Equpment.Instance!.SetActive(state);
        Inventory.Instance!.SetActive(state);
        AudioManager.Instance.IfExists()?.PlaySound(
            state ? AudioManager.SoundName.openInventory : AudioManager.SoundName.closeInventory);
    }

    /// <summary>
    /// The way out that the equipment shows, whatever is open beside it. Traders and containers have a sound of their own.
    /// </summary>
    public void OnEqupmentExitClick()
    {
        bool isAlone = !ShopActive && !DropBag.Instance!.isActive;
        if (CloseItemWindows() && isAlone)
        {
            AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.closeInventory);
        }
    }

    public override void CloseAndOpenOptions()
    {
        if (CraftPanel.IsAtWork || WindowStack.GoBack() || FPPlayer.Dead.Active)
        {
            return;
        }

        if (FPPlayer.Binoculars.Active)
        {
            FPPlayer.Binoculars.Stop();
            return;
        }

        if (CloseItemWindows())
        {
            ShowAim(true);
            return;
        }

        // The back key doesn't end a talk; only an answer does.
        if (IsTalking)
        {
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

        if (AreOptionsOpen)
        {
            CloseOptions();
        }
        else if (CanWindowsOpen)
        {
            CloseItemWindows();
            mainUI.SetTopBar(GameUI.TopBarState.Options);
            options.TryEnable();
            ShowAim(false);

            // The key's pause ends here, or it would go on in the game that is loaded or begun next.
            FPPlayer.Pause.Set(false);
            timeScale = Time.Scale;
            Time.Scale = 0f;
            EventManager.Instance.SendOpenOptionsMenu(true);
        }
    }

    /// <summary>Ends the pause, as its key does.</summary>
    public void GoOn() => FPPlayer.Pause.Set(false);

    /// <summary>Leaves the game for the main menu. What wasn't saved is gone.</summary>
    public void ExitToMenu()
    {
        // Their lock would outlive them otherwise.
        options.IfExists()?.Disable();
        ApplicationManager.LeaveForMenu();
    }

    private static bool IsTalking
    {
        get
        {
            MainDialogueWindow? talk = DialogueWindowsManager.Instance.IfExists()?.GetDialogueWindow<MainDialogueWindow>();
            return talk != null && talk.IsVisible;
        }
    }

    private bool AreOptionsOpen => mainUI != null && mainUI.State == GameUI.TopBarState.Options;

    /// <summary>Closes whatever shows items, the topmost first; false when nothing was open.</summary>
    private bool CloseItemWindows()
    {
        bool isAnyOpen = popUp.IsActive || howManyWindow.isActive || DropBag.Instance!.isActive || Inventory.Instance!.isActive
            || Equpment.Instance!.isActive;
        HideShop();
        CloseItemPopups();
        DropBag.Instance!.SetActive(false);
        Inventory.Instance!.SetActive(false);
        Equpment.Instance!.SetActive(false);
        return isAnyOpen;
    }

    private void CloseItemPopups()
    {
        IconItem.EndAllDrags();
        ItemInspector.Instance.IfExists()?.Hide();
        popUp.Close();
        howManyWindow.Close();
    }

    private void OnInventoryOpenStateChanged(bool newState)
    {
        canInventoryBeOpened = newState;
        if (!newState && Inventory.Instance!.isActive)
        {
            ChangeInventoryState(false);
        }
    }

    private void OnLevelReloaded()
    {
        canInventoryBeOpened = true;
        DeadScreen.Instance.IfExists()?.SetActive(false);
    }

    /// <summary>Closes all windows before the player leaves the level.</summary>
    private void CloseBeforeLeaving(Transfer target) => PutAllAway();

    private void BindOptions()
    {
        mainUI.IfExists()?.openOptions.IfExists()?.onClick.Add(OpenOptions);
        mainUI.IfExists()?.closeOptions.IfExists()?.onClick.Add(OpenOptions);
        mainUI.IfExists()?.exitGame.IfExists()?.onClick.Add(() => ModalWindow.Ask(leaveQuestion, ExitToMenu));
        BindEditor();
    }

    private void CloseOptions()
    {
        mainUI!.SetTopBar(GameUI.TopBarState.Default);
        EventManager.Instance.SendOpenOptionsMenu(false);
        options!.Disable();
        Equpment.Instance!.SetQuickSelectActive(EqupmentFrameQuickSelect.STATE.None);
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
        crosshair.IfExists()?.SetImageEnabled(isShown);
    }
}
