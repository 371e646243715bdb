using Emberwold.Engine;

namespace Emberwold;

/// <summary>A gun that fires once for each pull of the trigger, and is filled at once when it is reloaded.</summary>
public abstract class SemiAutomaticWeapon : Firearm
{
    /// <summary>Seconds from the last shot to the change of the magazine.</summary>
    [Authored] private float autoReloadDelay = 0.8f;

    protected override bool IsOneShoot => true;

    /// <summary>The controller has to know the last shot beforehand.</summary>
    public override void Use(bool enable)
    {
        Animator.SetInt(WeaponAnimationParameters.Loaded, Holder.Ammo);
        base.Use(enable);
    }

    public override void Reload()
    {
        Animator.SetBool(WeaponAnimationParameters.IsEmpty, Holder.Ammo == 0);
        base.Reload();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnExitFireState += OnExitFireState;
        EventManager.Instance.OnExitReloadState += OnExitReloadState;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnExitFireState -= OnExitFireState;
        EventManager.Instance.OnExitReloadState -= OnExitReloadState;
        CancelCalls(nameof(AutoReload));
    }

    protected virtual void OnExitFireState()
    {
        if (Holder.Ammo == 0)
        {
            Animator.SetBool(WeaponAnimationParameters.Fire, false);
            CallLater(nameof(AutoReload), autoReloadDelay);
        }
    }

    protected virtual void OnExitReloadState() => FinishReload();
}
