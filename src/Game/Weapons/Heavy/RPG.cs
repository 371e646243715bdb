using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The rocket launcher. The rocket that sticks out of its tube shows that it is loaded; a copy of that flies.</summary>
public sealed class RPG : Weapon, IZoomableWeapon, IReloadableWeapon, IOnActivateBulletHandler
{
    /// <summary>The tube. When something is in it, the rocket gets no farther than the next place.</summary>
    [Authored] private Transform raycastStart = null!;
    [Authored] private Transform raycastEnd = null!;
    [Authored] private Transform failExplosionPosition = null!;
    [Authored] private WeaponAudio audioSound = new();

    private RPGRocket? rocket;

    /// <summary>At distance 0 automatic fire never uses it.</summary>
    public override float EffectiveDistance => 0f;

    public bool IsZoomed { get; private set; }

    protected override WeaponAudio AudioHolder => audioSound;

    public override void Initialize(WeaponItem item, FPCamera camera)
    {
        base.Initialize(item, camera);
        rocket = Entity.GetInChildren<RPGRocket>(includeInactive: true);
        ShowRocket(Holder.Ammo > 0);
    }

    /// <summary>Shows or hides the rocket: the weapon may have been loaded or unloaded while it was away.</summary>
    public override void Retrieve(bool playSound)
    {
        base.Retrieve(playSound);
        ShowRocket(Holder.Ammo > 0);
    }

    public void Zoom(bool state)
    {
        Animator.SetTrigger(state ? WeaponAnimationParameters.ZoomOn : WeaponAnimationParameters.ZoomOff);
        Animator.ResetTrigger(state ? WeaponAnimationParameters.ZoomOff : WeaponAnimationParameters.ZoomOn);
        SetAimState(state);
        IsZoomed = state;
    }

    public bool CanReload() => CanTakeRounds(IsZoomed);

    /// <summary>The rocket counts at once. It is seen when the hand brings it.</summary>
    public void Reload()
    {
        UpdateReloadingSpeed();
        Player.Instance!.FPPlayer.Reload.Active = true;
        Animator.SetTrigger(WeaponAnimationParameters.Reload);
        Holder.ReloadAmmo(1);
        Player.Instance.FPPlayer.Reload.Active = false;
    }

    public void Activate(int index, float delay) => StartRoutine(ShowLater(delay));

    protected override void OnUnload(AmmoItem unloaded)
    {
        base.OnUnload(unloaded);
        ShowRocket(false);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnEnterFireState += Launch;
        EventManager.Instance.OnUpdatePlayerItemsWeight += ShowLoadedInBag;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnEnterFireState -= Launch;
        EventManager.Instance.OnUpdatePlayerItemsWeight -= ShowLoadedInBag;
        IsZoomed = false;
    }

    private void Launch(StateInfo state)
    {
        if (rocket == null || Holder.Ammo < 1)
        {
            return;
        }

        Holder.Ammo--;
        Animator.SetBool(WeaponAnimationParameters.Fire, false);
        Vector3 tube = raycastEnd.Position - raycastStart.Position;
        bool isObstructed = Physics.RayCast(
            raycastStart.Position, tube, tube.Length(), out _, Player.Instance!.HitMaker.HitLayers, TriggerRule.Ignore);
        rocket.Shoot(isObstructed, failExplosionPosition.Position);
    }

    /// <summary>A rocket that the hand brings changes the weight, too, but never while a window is open.</summary>
    private void ShowLoadedInBag(float weight)
    {
        if (EventManager.Instance.IsInputFreezed)
        {
            ShowRocket(Holder.Ammo > 0);
        }
    }

    private IEnumerator<Wait> ShowLater(float delay)
    {
        yield return Wait.Seconds(delay);
        ShowRocket(Holder.Ammo > 0);
    }

    private void ShowRocket(bool isShown)
    {
        if (rocket != null)
        {
            rocket.Entity.SetActive(isShown);
        }
    }
}
