/*
 * Ties reloading to the animation states. When a shot leaves no bolt loaded but some in reserve,
 * the end of the fire state stops the zoom and sets the Reload trigger. The reload state then
 * starts the inherited routine, which asks the holder for one bolt after a delay. Handlers on
 * EventManager last from OnEnabled to OnDisabled; Initialize adds those on the item and its
 * holder.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shows its bolt only while one is loaded, takes the next one by itself after a shot, and can be aimed.</summary>
public sealed class Crossbow : Bow, IReloadableWeapon, IZoomableWeapon
{
    [field: RunTimeOnly]
    public bool IsZoomed { get; private set; }

    protected override bool IsArrowShown => Holder.Ammo > 0;

    public override void Initialize(WeaponItem item, FPCamera camera)
    {
        base.Initialize(item, camera);
        Holder.OnAmmoAmountChanged += (_, _) => UpdateArrow();
        item.OnUnload += NoteUnloaded;
    }

    public bool CanReload() => Holder.Ammo == 0 && Holder.Reserve > 0;

    public void Reload()
    {
        UpdateReloadingSpeed();
        // With Ammo 1 and Reserve 5 nothing is triggered: only an empty crossbow reloads.
        if (CanReload())
        {
            Animator.SetTrigger(WeaponAnimationParameters.Reload);
        }
    }

    public void Zoom(bool state)
    {
        SetAimState(state);
        IsZoomed = state;
        Animator.SetTrigger(state ? WeaponAnimationParameters.ZoomOn : WeaponAnimationParameters.ZoomOff);
        // An opposite trigger not yet used up would play later: after a quick on and off, only
        // ZoomOff may remain.
        Animator.ResetTrigger(state ? WeaponAnimationParameters.ZoomOff : WeaponAnimationParameters.ZoomOn);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnExitReloadState += OnExitReloadState;
        EventManager.Instance.OnExitFireState += OnExitFireState;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsZoomed = false;
        EventManager.Instance.OnExitReloadState -= OnExitReloadState;
        EventManager.Instance.OnExitFireState -= OnExitFireState;
    }

    protected override void OnEnterReloadState(StateInfo state)
    {
        base.OnEnterReloadState(state);
        Player.Instance!.FPPlayer.Reload.Active = true;

        // A reload may have been asked for already.
        Animator.ResetTrigger(WeaponAnimationParameters.Reload);
    }

    protected override void OnEnterFireState(StateInfo state)
    {
        base.OnEnterFireState(state);
        Animator.ResetTrigger(WeaponAnimationParameters.Reload);
    }

    private void OnExitReloadState() => Player.Instance!.FPPlayer.Reload.Active = false;

    /// <summary>Lowers the crossbow after a shot to reload it: it can't be spanned before the eye.</summary>
    private void OnExitFireState()
    {
        if (CanReload())
        {
            Player.Instance!.FPPlayer.Zoom.Stop();
            Reload();
        }
        else
        {
            // Still loaded, or nothing in reserve: a Reload trigger left waiting would start a
            // reload with nothing to do.
            Animator.ResetTrigger(WeaponAnimationParameters.Reload);
        }
    }

    private void NoteUnloaded(AmmoItem unloaded)
    {
        // Only the engine's own comparison can make this equal null, as for a destroyed component,
        // whose animator must not be touched.
        if (this != null)
        {
            Animator.ResetTrigger(WeaponAnimationParameters.Reload);
            UpdateArrow();
        }
    }
}
