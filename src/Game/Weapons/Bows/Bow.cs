using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Looses an arrow when its controller begins to fire, and takes the next one out of the backpack while it plays a reload.
/// </summary>
public class Bow : Weapon
{
    private static readonly int HasArrow = AnimatorController.Hash("Has arrow");

    [Authored] private WeaponAudio audioSound = new();

    /// <summary>Seconds from the beginning of a reload until the next arrow is there.</summary>
    [Authored] private float showArrowDelay = 0.25f;

    /// <summary>The one on the string. It is only shown; what flies is a thing of its own.</summary>
    [Authored] private Transform arrow = null!;
    [Authored] private Entity arrowPrefab = null!;

    public override float EffectiveDistance => 15f;

    protected override WeaponAudio AudioHolder => audioSound;

    /// <summary>The last arrow may lie on the string already.</summary>
    protected virtual bool IsArrowShown => Holder.Ammo > 0 || Holder.Reserve > 0;

    public override void Initialize(WeaponItem item, FPCamera camera)
    {
        base.Initialize(item, camera);
        UpdateArrow();
    }

    public override void Use(bool enable)
    {
        UpdateArrow();
        Animator.SetBool(WeaponAnimationParameters.Fire, enable && (Holder.Ammo > 0 || Holder.Reserve > 0));
        IsUsing = enable;
    }

    public virtual void DoReload() => Holder.ReloadAmmo(1);

    public void UpdateArrow()
    {
        arrow.Entity.SetActive(IsArrowShown);
        Animator.SetBool(HasArrow, IsArrowShown);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnEnterFireState += OnEnterFireState;
        EventManager.Instance.OnEnterReloadState += OnEnterReloadState;

        // The bow is switched on for the first time before it has an item.
        if (Holder is not null)
        {
            UpdateArrow();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnEnterFireState -= OnEnterFireState;
        EventManager.Instance.OnEnterReloadState -= OnEnterReloadState;
    }

    protected virtual void OnEnterReloadState(StateInfo state) => StartRoutine(DoUpdateArrow());

    protected virtual void OnEnterFireState(StateInfo state)
    {
        if (Holder.Ammo < 1 && Holder.ReloadAmmo(1) < 1)
        {
            return;
        }

        Vector3 place = WeaponCamera.Instance.IfExists()?.FindInWorld(arrow.Position) ?? arrow.Position;
        arrowPrefab.Copy(place, arrow.Rotation).Get<Arrow>()!.Shoot(this);
        SoundPlayer?.PlaySound(audioSound.fire, 0f, 1f);
        Holder.Ammo--;
        UpdateArrow(); // the hand fetches another only if there is one
        arrow.Entity.SetActive(false);
    }

    private IEnumerator<Wait> DoUpdateArrow()
    {
        yield return Wait.Seconds(showArrowDelay);
        DoReload();
        UpdateArrow();
    }
}
