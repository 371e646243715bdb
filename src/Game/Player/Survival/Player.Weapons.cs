/*
 * Turns the player's wishes to attack, reload, zoom and change weapons into calls on weaponHolder.
 * AttachWeaponRules hooks the private methods to the activities of FPPlayer: the conditions decide
 * whether an activity may start, and the callbacks carry out its start, its stop or its refused
 * start. Changing and hiding run as routines over several frames, so ChangeWeaponNow and
 * HideWeaponNow hold off new requests meanwhile. Climbing and binoculars put the weapon away, and
 * unhideWeapon remembers whether to draw it again afterwards.
 */
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>What he does with his weapons.</content>
public partial class Player
{
    [Authored] private PlayerWeapon? weaponHolder;
    [Authored] private GameStrings strings = new();

    /// <summary>It was put away for something that will be over.</summary>
    private bool unhideWeapon;
    private HitMaker? hitMaker;

    public Weapon? UsedWeapon => weaponHolder.IfExists()?.UsedWeapon;

    public PlayerWeapon? WeaponHolder => weaponHolder;

    public GameStrings Strings => strings;

    public HitMaker HitMaker => Find(ref hitMaker);

    /// <summary>A heavy weapon in hand may forbid it.</summary>
    public bool IsAllowedToRun => UsedWeapon.IfExists() is not { CanRun: false };

    /// <inheritdoc cref="IsAllowedToRun"/>
    public bool IsAllowedToJump => UsedWeapon.IfExists() is not { CanJump: false };

    /// <summary>The weapon in hand has a sight of its own.</summary>
    private bool IsSniper => UsedWeapon.IfExists()?.Sight != null;

    /// <summary>
    /// True only if there is a used weapon, and so a weaponHolder too. That is why the conditions
    /// test it first and then use weaponHolder without a null check.
    /// </summary>
    private bool HasInHand => UsedWeapon.IfExists() is { InHideState: false };

    public void NextWeapon() => ChangeWeapon(PlayerWeapon.UpdateType.Next, 1);

    public void PreviousWeapon() => ChangeWeapon(PlayerWeapon.UpdateType.Next, -1);

    /// <summary>What he wears was made anew.</summary>
    public void RebuildWeaponIndex() => weaponHolder.IfExists()?.RestoreSelection();

    /// <summary>Takes the weapon that an icon shows.</summary>
    public void SetWeapon(IconItem item)
    {
        // Without a holder the slot is -1, which fails the test below like any other negative
        // index. A weapon already in use isn't changed for itself.
        int slot = weaponHolder.IfExists()?.GetWeaponIndex(item.Item) ?? -1;
        if (slot >= 0 && UsedWeapon.IfExists()?.Item != item.Item)
        {
            ChangeWeapon(PlayerWeapon.UpdateType.Set, slot);
        }
    }

    /// <summary>Puts the weapon away, or draws it again.</summary>
    public void SwitchWeaponHideState()
    {
        if (weaponHolder == null || UsedWeapon == null || weaponHolder.HideWeaponNow || weaponHolder.ChangeWeaponNow
            || FPPlayer.Binoculars.Active || FPPlayer.Climb.Active)
        {
            return;
        }

        if (UsedWeapon.InHideState)
        {
            weaponHolder.Unhide();
        }
        else
        {
            FPPlayer.Zoom.Stop();
            StartRoutine(weaponHolder.Hide());
        }
    }

    /// <summary>Whatever he was about to do with them: he has died, or another game goes on.</summary>
    private void LeaveWeapons()
    {
        // Ends a hide, change or redraw that is still under way, so that none of them goes on
        // after Drop.
        StopAllRoutines();
        FPPlayer.Zoom.Stop();
        FPPlayer.Attack.Stop();
        FPPlayer.Reload.Stop();
        weaponHolder.IfExists()?.Drop();
    }

    private bool CanSetWeapon(int slot) => !FPPlayer.Binoculars.Active && weaponHolder.IfExists()?.CanSetWeapon(slot) == true;

    private void WearWeapon(int slot)
    {
        ChangeWeapon(PlayerWeapon.UpdateType.Set, slot);
        // The activity ends as soon as the change is asked for, so it serves as a single request
        // and not as a lasting state.
        FPPlayer.WearWeapon.TryStop(slot);
    }

    /// <summary>
    /// With Next the index is a step, 1 or -1; with Set it is a slot. A request that comes during a
    /// change, a hide or the use of binoculars is dropped, not queued.
    /// </summary>
    private void ChangeWeapon(PlayerWeapon.UpdateType update, int index)
    {
        if (weaponHolder != null && !weaponHolder.ChangeWeaponNow && !weaponHolder.HideWeaponNow && !FPPlayer.Binoculars.Active)
        {
            FPPlayer.Reload.Stop();
            FPPlayer.Zoom.Stop();
            StartRoutine(weaponHolder.Change(update, index));
        }
    }

    /// <summary>
    /// Call it once for each FPPlayer: the handlers are added with +=, so a second call would run
    /// the callbacks twice.
    /// </summary>
    private void AttachWeaponRules()
    {
        FPPlayer.Reload.StartConditions += CanReload;
        FPPlayer.Reload.StartCallbacks += ReloadWeapon;
        FPPlayer.Reload.FailStartCallbacks += FireEmpty;
        FPPlayer.Zoom.StartConditions += CanZoomOn;
        FPPlayer.Zoom.StartCallbacks += ZoomOn;
        FPPlayer.Zoom.StopCallbacks += ZoomOff;
        FPPlayer.Attack.StartConditions += CanAttack;
        FPPlayer.Attack.StartCallbacks += FireOn;
        FPPlayer.Attack.StopCallbacks += FireOff;
        FPPlayer.Attack.FailStartCallbacks += FireEmpty;
        FPPlayer.WearWeapon.StartConditions += CanSetWeapon;
        FPPlayer.WearWeapon.StartCallbacks += WearWeapon;
        FPPlayer.Climb.StartCallbacks += HideWeapon;
        FPPlayer.Climb.StopCallbacks += UnHideWeapon;
        FPPlayer.Binoculars.StartCallbacks += HideWeapon;
        FPPlayer.Binoculars.StopCallbacks += UnHideWeapon;
        // A function and not a value, so that each question is answered for the weapon in hand at
        // that moment.
        FPPlayer.IsSniper = () => IsSniper;
    }

    private bool CanReload()
    {
        // Without a thrower nothing blocks the reload. The weapon has the last word, and one that
        // isn't an IReloadableWeapon can't reload.
        return HasInHand && !FPPlayer.Dead.Active && !EventManager.Instance.IsInputFreezed
            && (thrower == null || !thrower.IsBlockingShoots)
            && UsedWeapon.IfExists() is IReloadableWeapon weapon && weapon.CanReload();
    }

    private bool CanZoomOn()
    {
        return HasInHand && !weaponHolder!.HideWeaponNow && !FPPlayer.Reload.Active && UsedWeapon.IfExists() is IZoomableWeapon;
    }

    private bool CanAttack()
    {
        // Only a clear false from CanBeUsed forbids the attack. A weapon without
        // IConditionalUsageWeapon yields null here, which passes.
        return HasInHand && weaponHolder!.CanUnhideWeapon && !weaponHolder.ChangeWeaponNow && !weaponHolder.HideWeaponNow
            && (UsedWeapon.IfExists() as IConditionalUsageWeapon)?.CanBeUsed() != false;
    }

    private void FireOn()
    {
        FPPlayer.Run.TryStop();
        weaponHolder!.FireWeapon(true);
    }

    private void FireOff() => weaponHolder.IfExists()?.FireWeapon(false);

    /// <summary>
    /// Answers a refused reload as well as a refused attack, whatever the reason for the refusal;
    /// it checks only that a weapon is in hand and can react.
    /// </summary>
    private void FireEmpty()
    {
        if (HasInHand && UsedWeapon.IfExists() is IFireEmptyHandler weapon)
        {
            weapon.OnEmptyFire();
        }
    }

    private void ReloadWeapon()
    {
        FPPlayer.Zoom.Stop();
        weaponHolder!.Reload();
    }

    private void ZoomOn()
    {
        // The zoom is announced and the look slowed only if the holder reports that it did zoom;
        // ZoomOff applies the same test before it announces the end.
        if (weaponHolder.IfExists()?.Zoom(true) == true)
        {
            EventManager.Instance.WeaponZoom(true);
            SlowLook();
        }
    }

    private void ZoomOff()
    {
        if (weaponHolder.IfExists()?.Zoom(false) == true)
        {
            EventManager.Instance.WeaponZoom(false);
            if (IsSniper)
            {
                EventManager.Instance.SniperZoom(false);
            }
        }
    }

    /// <summary>Behind a telescope he sees nothing of his hands.</summary>
    private void HideSniper(bool enable)
    {
        bool isBehindGlass = enable && UsedWeapon.IfExists()?.Sight.IfExists() is { Type: GunSight.TYPE.Sniper };
        WeaponCamera.Instance.IfExists()?.SetWeaponRenderingState(!isBehindGlass);
    }

    /// <summary>He needs his hands for something else.</summary>
    private void HideWeapon()
    {
        // Remembers only a hide that starts here. A weapon that he had put away himself leaves the
        // flag false, and so stays away when the climb or the binoculars end.
        unhideWeapon = HasInHand && !weaponHolder!.HideWeaponNow;
        if (unhideWeapon)
        {
            FPPlayer.Zoom.Stop();
            StartRoutine(weaponHolder!.Hide());
        }
    }

    private void UnHideWeapon()
    {
        if (unhideWeapon && weaponHolder!.CanUnhideWeapon && !FPPlayer.Climb.Active && !FPPlayer.Dead.Active)
        {
            // Cleared before the routine starts, so that a further stop callback doesn't draw the
            // weapon a second time.
            unhideWeapon = false;
            StartRoutine(DrawAgain());
        }
    }

    /// <summary>It may still be on its way down.</summary>
    private IEnumerator<Wait> DrawAgain()
    {
        // A short climb can end before the hide routine does; Unhide waits frame by frame until
        // that is finished.
        while (weaponHolder!.HideWeaponNow)
        {
            yield return Wait.NextFrame;
        }

        weaponHolder.Unhide();
    }

    /// <summary>What he says to himself.</summary>
    public sealed class GameStrings
    {
        public LocalizedStringBundle weaponMisfire = new();
    }
}
