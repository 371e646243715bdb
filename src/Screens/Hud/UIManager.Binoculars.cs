using Emberwold.Engine;

namespace Emberwold;

/// <content>What the HUD makes of the player's binoculars.</content>
public partial class UIManager
{
    [Authored] private Binoculars? binoculars;

    /// <summary>Toggles them, for fingers.</summary>
    [Authored] private Button? binocularsButton;

    public Binoculars? Binoculars => binoculars;

    public void OnBinocularsClick() => FPPlayer.Binoculars.PingPong();

    public override void OnBinocularsOn()
    {
        if (CloseItemWindows())
        {
            AudioManager.Instance.IfExists()?.PlaySound(AudioManager.SoundName.closeInventory);
        }

        ShowAim(false);
        binoculars.IfExists()?.Open();
        ShowPlayControls(false);
    }

    public override void OnBinocularsOff()
    {
        binoculars.IfExists()?.Close();
        ShowAim(true);
        ShowPlayControls(true);
    }

    /// <summary>
    /// Whether the binoculars can be raised, on the world map never. An open backpack closes for them; other windows forbid it.
    /// </summary>
    private bool CanRaiseBinoculars()
    {
        return !GlobalMapController.IsGlobalMapLevel
            && (CanWindowsOpen || (Inventory.Instance!.isActive && !DropBag.Instance!.isActive && !WindowStack.IsAnyOpen));
    }

    private void ShowPlayControls(bool isShown)
    {
        mainUI.IfExists()?.SetActive(isShown);
        moveStateButton.SetShown(isShown);
        jumpTrigger.SetShown(isShown);
        AutoShootButton.Instance.IfExists()?.ChangeVisibilityState(isShown);
        flashlight.IfExists()?.Entity.SetActive(isShown);
    }
}
