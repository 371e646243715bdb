using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the game asks and wants of its HUD, which comes and goes with the player.</summary>
public abstract class Hud : Singleton<Hud>
{
    /// <summary>Nobody can read what is said now: talks, other windows or pictures lie over it or have taken its place.</summary>
    public static bool IsCovered => EventManager.Instance.IsViewCovered || WindowStack.IsAnyOpen
        || Instance.IfExists() is { IsVisible: false };

    /// <summary>Whoever has hidden it shows it again in the end; it then stays hidden for what else takes its place.</summary>
    public abstract bool IsVisible { get; set; }

    public abstract GameEvent OnBecomeVisible { get; }

    public abstract GameEvent OnBecomeInvisible { get; }

    /// <summary>Also where there is no loading screen.</summary>
    public abstract bool IsSplashScreenActive { get; }

    /// <summary>The player can be asked something: he lives, and looks at nothing else, not even his things.</summary>
    public abstract bool CanPlayerBeAsked { get; }

    /// <summary>A finger holds one of the buttons that fire.</summary>
    public abstract bool IsShootButtonPushed { get; }

    /// <summary>The player has the weapon fire by itself at enemies in the middle of the screen.</summary>
    public abstract bool FiresByItself { get; }

    /// <summary>An enemy is in the middle, near enough for the weapon in hand.</summary>
    public abstract bool AimsAtEnemy { get; }

    /// <summary>Removes the text, as when a window takes its place.</summary>
    public abstract void ClearText();

    /// <summary>The back key. The dead have their own ways back.</summary>
    public abstract void CloseAndOpenOptions();

    /// <summary>The key of the backpack, which closes it, too. Over a container or below a window it does nothing.</summary>
    public abstract void OnInventoryButtonClick();

    /// <summary>The player looks through his binoculars now: shows what he sees, in place of open windows.</summary>
    public abstract void OnBinocularsOn();

    public abstract void OnBinocularsOff();

    /// <summary>Takes the rounds that are loaded, those that there is room for, and those in the backpack.</summary>
    public abstract void UpdateAmmoCount(int ammo, int ammoCount, int totalAmmo);

    /// <summary>Shows a share instead of rounds, as for a tank of fuel.</summary>
    public abstract void UpdatePrecentage(float amount);

    public abstract void RemoveAmmoCount();
}
