namespace Emberwold;

/// <summary>A gun that fires as long as the trigger is held, and is reloaded the moment it is empty.</summary>
public abstract class AutomaticWeapon : Firearm
{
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

    private void OnExitFireState()
    {
        if (Holder.Ammo == 0)
        {
            AutoReload();
        }
    }
}
