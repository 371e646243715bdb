/*
 * Turns the names of animator parameters into integer hashes once, when the class is initialised,
 * so that code such as MelleWeapon.Use can hand Animator.SetBool a ready number instead of a
 * string.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the game tells a weapon's controller. The controller picks the clips.</summary>
public static class WeaponAnimationParameters
{
    public static readonly int Fire = AnimatorController.Hash("Fire");
    public static readonly int Reload = AnimatorController.Hash("Reload");
    public static readonly int ZoomOn = AnimatorController.Hash("ZoomOn");
    public static readonly int ZoomOff = AnimatorController.Hash("ZoomOff");
    public static readonly int PutAway = AnimatorController.Hash("PutAway");

    /// <summary>Spelled as the controllers have it.</summary>
    public static readonly int Retrive = AnimatorController.Hash("Retrive");
    public static readonly int MoveSpeed = AnimatorController.Hash("MoveSpeed");
    public static readonly int Run = AnimatorController.Hash("Run");
    /// <summary>
    /// The text in quotes has to match the controller's parameter, whereas the field's name is free
    /// to differ, as here. Changing a letter or a space of the text gives another hash, and the
    /// compiler can't notice it.
    /// </summary>
    public static readonly int IsOneShot = AnimatorController.Hash("Is one shot weapon");
    public static readonly int ReloadSpeed = AnimatorController.Hash("reload_speed");
    public static readonly int FireRate = AnimatorController.Hash("FireRate");
    public static readonly int AmmoToReload = AnimatorController.Hash("Ammo to reload");
    public static readonly int Loaded = AnimatorController.Hash("Loaded");
    public static readonly int IsEmpty = AnimatorController.Hash("Is empty");
    public static readonly int PumpAfterShoot = AnimatorController.Hash("Pump after shoot");
}
