using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The flame thrower: burns a unit of fuel with each pull of the trigger and every half second that it is held. What its flames
/// touch is told so by the <see cref="Flame"/> beside them. Its tank is what other weapons have as a magazine.
/// </summary>
public sealed class LightFlamer : Weapon, IReloadableWeapon
{
    /// <summary>Metres at which it is of use.</summary>
    [Authored] private float autoFireRange = 15f;

    /// <summary>The barrel. When something is in it, the fire comes from another place.</summary>
    [Authored] private Transform startRaycastPosition = null!;
    [Authored] private Transform endRaycastPosition = null!;

    /// <summary>Where the fire begins, and where it does when the muzzle is behind something.</summary>
    [Authored] private Transform flamePosition = null!;
    [Authored] private Transform shiftedFlamePosition = null!;
    [Authored] private AudioSource? flameSound;
    [Authored] private AudioSource? emptySound;

    /// <summary>Seconds from one unit of fuel to the next.</summary>
    [Authored] private float consumptionDelayValue = 0.5f;
    [Authored] private List<Particles> shootingSystems = new();
    [Authored] private FlamerAudio audioSound = new();

    private Vector3 initialFlamePosition;
    private Quaternion initialFlameRotation;
    private Wait consumptionDelay;
    private Routine? consumption;
    private Routine? fire;

    public override float EffectiveDistance => autoFireRange;

    protected override WeaponAudio AudioHolder => audioSound;

    private static zt_Activity ReloadActivity => Player.Instance!.FPPlayer.Reload;

    public override void Use(bool enable)
    {
        // While the tank is changed there is nothing to burn.
        bool fires = enable && Holder.Ammo > 0 && !ReloadActivity.Active;
        Animator.SetBool(WeaponAnimationParameters.Fire, fires);
        IsUsing = fires;
        SetShootState(fires);
        if (enable && Holder.Ammo < 1)
        {
            emptySound.IfExists()?.Play();
        }

        StopRoutine(fire);
        fire = fires ? StartRoutine(Fire()) : null;
    }

    public bool CanReload() => !Holder.Full && Holder.Reserve > 0;

    public void Reload()
    {
        UpdateReloadingSpeed();
        ReloadActivity.Active = true;
        Animator.SetTrigger(WeaponAnimationParameters.Reload);
    }

    protected override void OnUnload(AmmoItem unloaded)
    {
        Hud.Instance.IfExists()?.UpdatePrecentage(Holder.Ammo / (float)Item.AmmoCount);
    }

    protected override void OnEnabled()
    {
        consumptionDelay = Wait.Seconds(consumptionDelayValue);
        base.OnEnabled();
        EventManager.Instance.OnEnterFireState += OnEnterFireState;
        EventManager.Instance.OnExitFireState += OnExitFireState;
        EventManager.Instance.OnEnterReloadState += OnEnterReloadState;
        EventManager.Instance.OnExitReloadState += OnExitReloadState;
    }

    protected override void OnStarted()
    {
        initialFlamePosition = flamePosition.LocalPosition;
        initialFlameRotation = flamePosition.LocalRotation;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnEnterFireState -= OnEnterFireState;
        EventManager.Instance.OnExitFireState -= OnExitFireState;
        EventManager.Instance.OnEnterReloadState -= OnEnterReloadState;
        EventManager.Instance.OnExitReloadState -= OnExitReloadState;
        SetShootState(false);
    }

    private void OnEnterFireState(StateInfo state)
    {
        if (IsUsing)
        {
            SetShootState(true);
        }
    }

    private void OnExitFireState() => SetShootState(false);

    private void OnEnterReloadState(StateInfo state) => Use(false);

    private void OnExitReloadState()
    {
        ReloadActivity.Active = false;
        Holder.ReloadAllAmmo();
    }

    private void SetShootState(bool on)
    {
        foreach (Particles system in shootingSystems)
        {
            if (!on)
            {
                system.Stop();
            }
            else if (!system.IsPlaying)
            {
                system.Play();
            }
        }

        StopRoutine(consumption);
        consumption = on ? StartRoutine(Consume()) : null;
        if (flameSound == null)
        {
            return;
        }

        if (flameSound.IsPlaying && !on)
        {
            flameSound.Stop();
            SoundPlayer?.PlaySound(audioSound.end, 0f, 1f);
        }
        else if (on && !flameSound.IsPlaying)
        {
            flameSound.Play();
            SoundPlayer?.PlaySound(audioSound.fire, 0f, 1f);
        }
    }

    private IEnumerator<Wait> Consume()
    {
        while (true)
        {
            if (Holder.Ammo > 0)
            {
                Holder.Ammo--;
            }

            yield return consumptionDelay;
        }
    }

    /// <summary>Goes on until the tank is empty, which is then changed without being asked.</summary>
    private IEnumerator<Wait> Fire()
    {
        while (Holder.Ammo > 0)
        {
            UpdateFlamePosition();
            yield return Wait.NextFrame;
        }

        fire = null;
        Use(false);
        ReloadActivity.TryStart();
    }

    private void UpdateFlamePosition()
    {
        Vector3 barrel = endRaycastPosition.Position - startRaycastPosition.Position;
        LayerMask layers = Player.Instance!.HitMaker.HitLayers;
        if (Physics.RayCast(startRaycastPosition.Position, barrel, barrel.Length(), out _, layers, TriggerRule.Ignore))
        {
            flamePosition.SetPose(shiftedFlamePosition.Position, shiftedFlamePosition.Rotation);
        }
        else
        {
            flamePosition.SetLocalPose(initialFlamePosition, initialFlameRotation);
        }
    }

    /// <summary>What is heard as the fire begins is the shot of other weapons.</summary>
    public sealed class FlamerAudio : WeaponAudio
    {
        public AudioClip? end;
    }
}
