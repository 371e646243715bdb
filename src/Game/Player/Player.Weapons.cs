using System;
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <content>What he does with his weapons.</content>
public partial class Player
{
    [Authored] private PlayerWeapon? weaponHolder;
    [Authored] private GameStrings strings = new();
    private HitMaker? hitMaker;

    /// <summary>Raised when a weapon comes to hand or goes, with whether he may run now.</summary>
    public event Action<bool>? OnCanRunStateChanged;

    /// <inheritdoc cref="OnCanRunStateChanged"/>
    public event Action<bool>? OnCanJumpStateChanged;

    public Weapon? UsedWeapon => weaponHolder.IfExists()?.UsedWeapon;

    public PlayerWeapon? WeaponHolder => weaponHolder;

    public GameStrings Strings => strings;

    public HitMaker HitMaker => Find(ref hitMaker);

    /// <summary>A heavy weapon in hand may forbid it.</summary>
    public bool IsAllowedToRun => UsedWeapon.IfExists() is not { CanRun: false };

    /// <inheritdoc cref="IsAllowedToRun"/>
    public bool IsAllowedToJump => UsedWeapon.IfExists() is not { CanJump: false };

    /// <summary>
    /// Whether a trigger that he has let go may still have its shot. Help that pulls it for him means only the enemy before him.
    /// </summary>
    public bool StillMeansToShoot => IsAtWeapon && !FPPlayer.Reload.Active && !FPPlayer.Pause.Get()
        && Hud.Instance.IfExists() is not { FiresByItself: true, AimsAtEnemy: false };

    /// <summary>He has it ready, and neither a window nor a throw before it.</summary>
    private bool IsAtWeapon => IsWeaponReady && !EventManager.Instance.IsInputFreezed
        && (thrower == null || !thrower.IsBlockingShoots);

    /// <summary>The weapon in hand has a sight of its own.</summary>
    private bool IsSniper => UsedWeapon.IfExists()?.Sight != null;

    public void NextWeapon() => ChangeWeapon(PlayerWeapon.UpdateType.Next, 1);

    public void PreviousWeapon() => ChangeWeapon(PlayerWeapon.UpdateType.Next, -1);

    /// <summary>Called when the items that he wears were made anew, as by a load.</summary>
    private void RebuildWeaponIndex() => weaponHolder.IfExists()?.RestoreSelection();

    /// <summary>Takes one of the weapons that he wears.</summary>
    public void SetWeapon(WeaponItem item)
    {
        int slot = weaponHolder.IfExists()?.GetWeaponIndex(item) ?? -1;
        if (slot >= 0 && UsedWeapon.IfExists()?.Item != item)
        {
            ChangeWeapon(PlayerWeapon.UpdateType.Set, slot);
        }
    }

    /// <summary>Says whether he may run and jump. If he may no longer run, he stops running at once.</summary>
    public void SendRunAndWalkState(bool canRun, bool canJump)
    {
        if (!canRun)
        {
            FPPlayer.Run.Stop();
        }

        OnCanRunStateChanged?.Invoke(canRun);
        OnCanJumpStateChanged?.Invoke(canJump);
    }

    private void FollowWeapon(Weapon weapon) => SendRunAndWalkState(IsAllowedToRun, IsAllowedToJump);

    private bool CanSetWeapon(int slot) => CanChangeWeapon && weaponHolder.IfExists()?.CanSetWeapon(slot) == true;

    private void WearWeapon(int slot)
    {
        ChangeWeapon(PlayerWeapon.UpdateType.Set, slot);
        FPPlayer.WearWeapon.TryStop(slot);
    }

    private void ChangeWeapon(PlayerWeapon.UpdateType update, int index)
    {
        if (weaponHolder != null && CanChangeWeapon)
        {
            StartRoutine(weaponHolder.Change(update, index));
        }
    }

    private void AttachWeaponRules()
    {
        FPPlayer.Run.StartCallbacks += () => weaponHolder.IfExists()?.Run(true);
        FPPlayer.Run.StopCallbacks += () => weaponHolder.IfExists()?.Run(false);
        FPPlayer.Reload.StartConditions += CanReload;
        FPPlayer.Reload.StartCallbacks += ReloadWeapon;
        FPPlayer.Reload.FailStartCallbacks += FireEmpty;
        FPPlayer.Zoom.StartConditions += CanZoomOn;
        FPPlayer.Zoom.StopConditions += CanZoomOff;
        FPPlayer.Zoom.StartCallbacks += ZoomOn;
        FPPlayer.Zoom.StopCallbacks += ZoomOff;
        FPPlayer.Attack.StartConditions += CanAttack;
        FPPlayer.Attack.StartCallbacks += FireOn;
        FPPlayer.Attack.StopCallbacks += FireOff;
        FPPlayer.Attack.FailStartCallbacks += FireEmpty;
        FPPlayer.WearWeapon.StartConditions += CanSetWeapon;
        FPPlayer.WearWeapon.StartCallbacks += WearWeapon;
        FPPlayer.IsSniper = () => IsSniper;
    }

    private bool CanReload()
    {
        return IsAtWeapon && UsedWeapon.IfExists() is IReloadableWeapon weapon && weapon.CanReload();
    }

    private bool CanZoomOn()
    {
        return IsWeaponReady && !IsFrozen && !FPPlayer.Reload.Active && UsedWeapon.IfExists() is IZoomableWeapon;
    }

    private bool CanZoomOff() => !IsFrozen && UsedWeapon.IfExists() is not SniperRifle { FireNow: true };

    private bool CanAttack()
    {
        return IsWeaponReady && !IsFrozen && (UsedWeapon.IfExists() as IConditionalUsageWeapon)?.CanBeUsed() != false;
    }

    private void FireOn()
    {
        FPPlayer.Run.TryStop();
        weaponHolder!.FireWeapon(true);
        FPCamera.SnapZoom();
    }

    private void FireOff() => weaponHolder.IfExists()?.FireWeapon(false);

    private void FireEmpty()
    {
        if (IsWeaponReady && UsedWeapon.IfExists() is IFireEmptyHandler weapon)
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

    /// <summary>Texts of what the player says to himself.</summary>
    public sealed class GameStrings
    {
        public LocalizedStringBundle weaponMisfire = new();
    }
}
