using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// What his hands are at, and so what may begin with them: everything that needs them asks here. Whoever takes them without
/// asking, as a ladder, death and a loaded game do, ends what they did.
/// </content>
public partial class Player
{
    /// <summary>Whether his hands are taken by something else than a weapon. No weapon is seen until that is over.</summary>
    public bool AreHandsTaken => FPPlayer.Dead.Active || FPPlayer.Climb.Active || FPPlayer.Binoculars.Active;

    /// <summary>Whether his hands can take something new. A weapon that is still being put away takes them, too.</summary>
    private bool AreHandsFree => !AreHandsTaken && weaponHolder.IfExists() is not { IsOnItsWay: true };

    /// <summary>The weapon that they hold is there to be used, and stays.</summary>
    private bool IsWeaponReady => AreHandsFree && weaponHolder.IfExists() is { IsInHand: true, CanUnhideWeapon: true };

    /// <summary>Whether he can take another weapon, which he can't while he looks through a telescope.</summary>
    private bool CanChangeWeapon => AreHandsFree && !(FPPlayer.Zoom.Active && IsSniper);

    private bool IsThrowing => thrower.IfExists() is { IsThrowing: true };

    /// <summary>Puts the weapon away until he draws it again, or draws it.</summary>
    public void SwitchWeaponHideState()
    {
        if (!AreHandsFree || UsedWeapon == null)
        {
            return;
        }

        if (weaponHolder!.IsInHand)
        {
            PutWeaponAway();
        }
        else
        {
            weaponHolder.Unhide();
        }
    }

    internal void PutWeaponAway() => StartRoutine(weaponHolder!.Hide(keepsAway: true));

    /// <summary>The weapon leaves his hand, and with it the clips that would end all this.</summary>
    internal void StopUsingWeapon()
    {
        FPPlayer.Zoom.Stop();
        FPPlayer.Attack.Stop();
        FPPlayer.Reload.Stop();
    }

    private void AttachHandRules()
    {
        FPPlayer.Climb.StartConditions += CanClimb;
        FPPlayer.Climb.StartCallbacks += HideWeapon;
        FPPlayer.Climb.StopCallbacks += UnHideWeapon;
        FPPlayer.Binoculars.StartConditions += CanUseBinoculars;
        FPPlayer.Binoculars.StartCallbacks += OnBinocularsOn;
        FPPlayer.Binoculars.StopCallbacks += OnBinocularsOff;
    }

    private bool CanClimb() => AreHandsFree && !FPPlayer.Zoom.Active && !FPPlayer.Reload.Active;

    private bool CanUseBinoculars() => AreHandsFree && !FPPlayer.Zoom.Active && !IsThrowing;

    /// <summary>Puts the weapon away, because he needs his hands for something else.</summary>
    private void HideWeapon() => StartRoutine(FreeHands());

    private void UnHideWeapon() => weaponHolder.IfExists()?.Draw(playSound: true);

    private IEnumerator<Wait> FreeHands()
    {
        thrower.IfExists()?.CancelThrow();
        if (weaponHolder != null)
        {
            yield return Wait.For(weaponHolder.Hide(keepsAway: false));
        }
    }

    private void OnBinocularsOn() => StartRoutine(RaiseBinoculars());

    /// <summary>First the weapon goes down. He may have thought better of it by then.</summary>
    private IEnumerator<Wait> RaiseBinoculars()
    {
        yield return Wait.For(FreeHands());
        if (FPPlayer.Binoculars.Active)
        {
            Hud.Instance.IfExists()?.OnBinocularsOn();
            SetLooking(true);
        }
    }

    private void OnBinocularsOff()
    {
        UnHideWeapon();
        SetLooking(false);
        Hud.Instance.IfExists()?.OnBinocularsOff();
    }

    private void SetLooking(bool isLooking)
    {
        FPCamera.SetState(PlayerStates.Binocular, isLooking);
        FPController.SetState("Zoom", isLooking);
    }

    /// <summary>Whatever he was about to do with them: he has died, or another game goes on.</summary>
    private void LeaveWeapons()
    {
        StopAllRoutines();
        StopUsingWeapon();
        thrower.IfExists()?.CancelThrow();
        weaponHolder.IfExists()?.Drop();
    }
}
