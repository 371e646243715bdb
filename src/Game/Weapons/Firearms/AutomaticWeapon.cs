using Emberwold.Engine;

namespace Emberwold;

/// <summary>A gun that fires as long as the trigger is held, and is reloaded the moment it is empty.</summary>
public abstract class AutomaticWeapon : Firearm
{
    private double lastShot = -1.0;

    protected override bool IsOneShoot => false;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnExitFireState += OnExitFireState;
        EventManager.Instance.OnExitReloadState += FinishReload;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnExitFireState -= OnExitFireState;
        EventManager.Instance.OnExitReloadState -= FinishReload;
    }

    /// <summary>
    /// While a burst gives way to rest the controller takes no trigger, so a quick tap would be lost. No tapping makes the gun
    /// faster than it is.
    /// </summary>
    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsUsing || !Animator.GetBool(WeaponAnimationParameters.Fire) || Player.Instance!.FPPlayer.Reload.Active)
        {
            return;
        }

        StateInfo burst = Animator.GetState(0);
        double pause = burst.Length / Animator.GetFloat(WeaponAnimationParameters.FireRate);
        bool isEnding = burst.TagHash == FireTag && Animator.GetNextState(0).TagHash != FireTag;
        if (isEnding && Time.Now + Time.Frame - lastShot >= pause)
        {
            Animator.CrossFade(burst.NameHash, 0f);
        }
    }

    protected override void OnShoot()
    {
        lastShot = Time.Now;
        base.OnShoot();
    }

    private void OnExitFireState()
    {
        if (Holder.Ammo == 0)
        {
            AutoReload();
        }
    }
}
