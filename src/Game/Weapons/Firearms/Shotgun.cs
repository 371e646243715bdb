/*
 * A shot takes shells from the holder and sends out the same pellet several times, while the
 * animator's Reload flag drives the loading. Reload only sets that flag and the counts; the shells
 * themselves arrive through OnReload, or in OnExitReloadState for the Clip type. Entering the fire
 * state clears the flag. The handlers are attached only while the weapon is enabled.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Fires many pellets at once. It is loaded shell by shell, which a shot interrupts, or all at once; its controller goes on as
/// long as "Reload" is set.
/// </summary>
public sealed class Shotgun : Firearm, IZoomableWeapon, IReloadBulletsListener
{
    [Authored] private ShotgunAudio audioSound = new();
    [Authored] private bool pumpAfterShoot = true;
    [Authored] private ShotgunReloadType reloadType = ShotgunReloadType.Basic;

    /// <summary>Pellets of a shot.</summary>
    [Authored] private int roundsCount = 1;

    /// <summary>By which the shells taken are divided for the damage.</summary>
    [Authored] private int shootsCount = 1;

    /// <summary>Shells taken by a shot.</summary>
    [Authored] private int bulletsPerShoot = 1;

    public enum ShotgunReloadType
    {
        /// <summary>Shell by shell.</summary>
        Basic = 0,

        /// <summary>All at once.</summary>
        Clip = 1,
    }

    protected override WeaponAudio AudioHolder => audioSound;

    protected override bool IsOneShoot => true;

    protected override bool UsingAccuracyPerk => false;

    public override void Use(bool enable)
    {
        Animator.SetInt(WeaponAnimationParameters.Loaded, Holder.Ammo);
        base.Use(enable);
    }

    public override void Reload()
    {
        UpdateReloadingSpeed();
        Animator.SetInt(WeaponAnimationParameters.Loaded, Holder.Ammo);
        // After a misfire the animation runs even with an empty reserve, and is then told of 0
        // shells.
        if (Holder.Reserve > 0 || HadMissfire)
        {
            Animator.SetInt(WeaponAnimationParameters.AmmoToReload, Holder.ReloadPossibility);
            Animator.SetBool(WeaponAnimationParameters.Reload, true);
        }
    }

    public void OnReload(int count)
    {
        Holder.ReloadAmmo(count);
        Animator.SetInt(WeaponAnimationParameters.AmmoToReload, Holder.ReloadPossibility);
        // Counted anew after the shells went in: with 5 of 6 loaded and 3 in reserve, one more
        // shell leaves 0 possible, which ends the loop.
        Animator.SetBool(WeaponAnimationParameters.Reload, Holder.ReloadPossibility != 0);
    }

    protected override void OnShoot()
    {
        int taken = Math.Min(Holder.Ammo, bulletsPerShoot);
        if (taken > 0)
        {
            Holder.Ammo -= taken;
            // The cast keeps fractions: if a shot takes 2 shells, shootsCount is 2 and only one is
            // left, each pellet carries half its usual damage.
            Bullet pellet = MakeBullet((float)taken / shootsCount * (Item.Damage / roundsCount), Dispersion);
            for (int i = 0; i < roundsCount; i++)
            {
                Use(pellet);
            }

            ShowShot(audioSound.Shot);
        }

        // Stands outside the condition, so a shot that finds no shells asks for a reload too.
        CheckAutoReload();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnEnterFireState += InterruptReload;
        EventManager.Instance.OnExitFireState += CheckAutoReload;
        EventManager.Instance.OnExitReloadState += OnExitReloadState;
        if (pumpAfterShoot)
        {
            Animator.SetBool(WeaponAnimationParameters.PumpAfterShoot, true);
        }
    }

    /// <summary>
    /// The event manager is shared, so a gun put away but still attached would answer the states of
    /// another weapon.
    /// </summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnEnterFireState -= InterruptReload;
        EventManager.Instance.OnExitFireState -= CheckAutoReload;
        EventManager.Instance.OnExitReloadState -= OnExitReloadState;
    }

    /// <summary>
    /// Shells that OnReload has already counted stay loaded.
    /// </summary>
    private void InterruptReload(StateInfo state)
    {
        Animator.SetBool(WeaponAnimationParameters.Reload, false);
        Player.Instance!.FPPlayer.Reload.Active = false;
    }

    private void CheckAutoReload()
    {
        if (Holder.Ammo < 1)
        {
            AutoReload();
        }
    }

    private void OnExitReloadState()
    {
        // Only Clip fills up here. Basic has counted its shells one by one, and filling it here
        // would complete a reload that a shot had cut short.
        if (reloadType == ShotgunReloadType.Clip)
        {
            Holder.ReloadAllAmmo();
        }

        Animator.SetBool(WeaponAnimationParameters.Reload, false);
        Player.Instance!.FPPlayer.Reload.Active = false;
        Entity.Get<AmmoVisibilityListener>().IfExists()?.HideAmmo();
    }

    public sealed class ShotgunAudio : WeaponAudio;
}
