using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A gun. Its item says how hard and how straight it shoots, the player's skills make both better.</summary>
public abstract class Firearm : Weapon, IReloadableWeapon, IConditionalUsageWeapon, IFireEmptyHandler, IEjector
{
    protected static readonly int FireTag = AnimatorController.Hash("Fire");

    /// <summary>Seconds that a pull of the trigger waits for its shot while the gun still moves.</summary>
    private const float Patience = 0.55f;

    private static readonly int workTag = AnimatorController.Hash("Work");

    /// <summary>Bullets start at the eye where something is nearer than this: the muzzle may be behind it.</summary>
    [Authored] private float cameraHitDistance = 4.5f;
    [Authored] private float zoomedAccuracyScaler = 2f;
    [Authored] private float normalAccurasyScaler = 1f;
    [Authored] private float additionalDamage;
    [Authored] private int maxPenetrationsCount = 1;
    [Authored] private float penetrationPower = 50f;
    [Authored] private Curve penetrationPowerOverDistance = Curve.Linear(0f, 1f, 1f, 0f);
    [Authored] private Curve damageModifierOverDistance = Curve.Linear(0f, 1f, 1f, 1f);
    [Authored] private Curve forceOverDistance = Curve.Linear(0f, 20f, 1f, 5f);
    [Authored] private float fireRange = 100f;
    [Authored] private float cameraShakeFactor = 0.1f;

    /// <summary>
    /// Seconds that a pull waits for the gun to come to rest from the shot before. A pump or a bolt has to be on its way back.
    /// </summary>
    [Authored] private float patienceAfterShot = Patience;
    [Authored] private AmmoShell ammoShell = new();

    /// <summary>No for those whose clips call <see cref="Eject"/>: bolt and pump are worked by hand.</summary>
    [Authored] private bool ejectsAtShot = true;
    [Authored] private MuzzleFlash? flash;

    /// <summary>The pace of the clip that fires. The item's counts where it has one.</summary>
    [Authored] private float fireRate = 1f;

    /// <summary>The muzzle.</summary>
    [Authored] private Transform? shootingPlace;
    [Authored] private float dispersion;

    /// <summary>The barrel from breech to muzzle. When something is in it, bullets start at the eye.</summary>
    [Authored] private Transform? gunRaycastStart;
    [Authored] private Transform? gunRaycastEnd;

    /// <summary>The last one counts.</summary>
    private readonly List<ShootSoundOverrider> shootSoundOverriders = new();

    /// <summary>
    /// Until then the last pull waits for its shot, even if the trigger is let go. 0 if none waits: it had its shot, came too
    /// early, or he turned to something else.
    /// </summary>
    private double owesUntil;

    public override float EffectiveDistance => fireRange;

    public bool IsZoomed { get; private set; }

    /// <summary>Whether each shot takes a pull of the trigger.</summary>
    public bool FiresOnce => IsOneShoot;

    /// <summary>A held trigger fires once.</summary>
    protected abstract bool IsOneShoot { get; }

    /// <summary>The last shot still moves it, or hands make it ready for the next one.</summary>
    protected bool IsBusy
    {
        get
        {
            int tag = Animator.GetNextState(0).TagHash;
            return IsOneShoot && (tag == FireTag || tag == workTag);
        }
    }

    protected virtual bool UsingAccuracyPerk => true;

    /// <summary>How far a bullet may stray for each metre.</summary>
    protected float Dispersion
    {
        get
        {
            float spread = MathF.Max(0f, (Math.Clamp((100f - Item.Accuracy) * 0.01f, 0f, 1f) * 0.1f) + dispersion);
            return spread / (IsZoomed ? zoomedAccuracyScaler : normalAccurasyScaler);
        }
    }

    public override void Initialize(WeaponItem item, FPCamera camera)
    {
        base.Initialize(item, camera);
        fireRate = item.FireRate > 0f ? item.FireRate * 0.1f : fireRate;
    }

    public override void Retrieve(bool playSound)
    {
        base.Retrieve(playSound);
        Animator.SetFloat(WeaponAnimationParameters.FireRate, fireRate);
    }

    public override void Use(bool enable)
    {
        base.Use(enable);
        owesUntil = enable && IsUsing ? Time.Now + (IsBusy ? patienceAfterShot : Patience) : owesUntil;
    }

    public void ChangeAdditionalDamage(float change) => additionalDamage += change;

    public void ChangeAdditionalFireRange(float change) => fireRange += change;

    public void ChangeAdditionalDispersion(float change) => dispersion += change;

    public void RegisterShootSoundOverrider(ShootSoundOverrider overrider) => shootSoundOverriders.Add(overrider);

    public void UnregisterShootSoundOverrider(ShootSoundOverrider overrider) => shootSoundOverriders.Remove(overrider);

    /// <summary>
    /// Called by the clip that fires. That of a burst still plays while it gives way to another: it fires no more. A state that
    /// begins in this very frame hasn't called yet. It was the one before, which only owes a short tap its shot.
    /// </summary>
    public void Shoot()
    {
        StateInfo present = Animator.GetState(0), next = Animator.GetNextState(0);
        bool isFirst = present.TagHash == FireTag && present.Time is > 0f and <= 1f;
        if (next.Time > 0f ? next.TagHash == FireTag : isFirst)
        {
            EndPull();
            OnShoot();
        }
    }

    /// <summary>Throws out a case: with each shot, and where a clip calls it.</summary>
    public void Eject() => ammoShell.Eject(Player.Instance!.FPController.Velocity);

    /// <summary>The empty magazine is changed without being asked, if there are rounds; else the trigger is let go.</summary>
    public void AutoReload()
    {
        FPPlayerEventHandler player = Player.Instance!.FPPlayer;
        if (!player.Reload.TryStart())
        {
            player.Zoom.Stop();
            player.Attack.Stop();
        }
    }

    public void Zoom(bool enable)
    {
        Animator.SetTrigger(enable ? WeaponAnimationParameters.ZoomOn : WeaponAnimationParameters.ZoomOff);
        Animator.ResetTrigger(enable ? WeaponAnimationParameters.ZoomOff : WeaponAnimationParameters.ZoomOn);
        SetAimState(enable);
    }

    public bool CanBeUsed() => Holder.Ammo > 0;

    public void OnEmptyFire()
    {
        if (Holder.Ammo < 1)
        {
            SoundPlayer?.PlaySound(AudioHolder.empty, 0f, 1f);
        }
    }

    public virtual bool CanReload() => HadMissfire || CanTakeRounds(IsZoomed);

    public virtual void Reload()
    {
        UpdateReloadingSpeed();
        Player.Instance!.FPPlayer.Reload.Active = true;
        Animator.SetTrigger(WeaponAnimationParameters.Reload);
    }

    protected virtual void OnShoot()
    {
        if (Holder.Ammo < 1)
        {
            return;
        }

        StatStateHolder? skills = StatStateHolder.Instance;
        float damageFactor = 1f, accuracyFactor = 1f;
        if (skills != null)
        {
            damageFactor = skills.Perks.weaponer[skills.GetLevel(StatStateHolder.WeaponUsage)];
            accuracyFactor = UsingAccuracyPerk ? skills.Perks.accuracy[skills.GetLevel(StatStateHolder.Accuracy)] : 1f;
        }

        Use(MakeBullet(additionalDamage + (Item.Damage * damageFactor), Dispersion * accuracyFactor));
        ShowShot(shootSoundOverriders.Count > 0 ? shootSoundOverriders[^1].Clip : AudioHolder.Shot);
        Holder.Ammo--;
        if (Holder.Ammo < 1)
        {
            Animator.SetBool(WeaponAnimationParameters.Fire, false);
        }
    }

    protected Bullet MakeBullet(float damage, float spread)
    {
        return new Bullet(
            damage, fireRange, spread, damageModifierOverDistance, maxPenetrationsCount, penetrationPower,
            penetrationPowerOverDistance, forceOverDistance);
    }

    /// <summary>Flash, case and bang.</summary>
    protected void ShowShot(AudioClip? sound)
    {
        flash.IfExists()?.Show();
        if (ejectsAtShot)
        {
            Eject();
        }

        SoundPlayer?.PlaySound(sound, 0f, 1f);
    }

    /// <summary>All that there is room for is loaded at once. Who still holds the trigger goes on firing.</summary>
    protected void FinishReload()
    {
        Holder.ReloadAllAmmo();
        Player.Instance!.FPPlayer.Reload.Active = false;
        if (IsUsing)
        {
            Use(true);
        }
    }

    protected void Use(Bullet bullet)
    {
        EventManager.Instance.OnFireBullet?.Invoke(bullet, ShouldShootFromCamera() ? FPCamera.Transform : TurnMuzzle());
        if (IsZoomed || this is not IZoomableWeapon)
        {
            Vector2 kick = Chance.Effects.InCircle * cameraShakeFactor;
            FPCamera.AddForce2(kick.X, kick.Y, 0f);
        }
    }

    /// <summary>A pull that waits sets "Fire" only at rest: what fires once comes to rest only without it.</summary>
    protected override void OnFrame()
    {
        if (owesUntil == 0)
        {
            return;
        }

        if (!Player.Instance!.StillMeansToShoot || (Time.Now >= owesUntil && !IsBusy))
        {
            EndPull();
        }
        else
        {
            Animator.SetBool(WeaponAnimationParameters.Fire, !IsBusy);
        }
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnEnterZoomState += BeginZoom;
        EventManager.Instance.OnExitZoomState += EndZoom;
        EventManager.Instance.OnEnterReloadState += ClearJam;
        if (Animator.HasParameter(WeaponAnimationParameters.IsOneShot))
        {
            Animator.SetBool(WeaponAnimationParameters.IsOneShot, IsOneShoot);
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        IsZoomed = false;
        EndPull();
        EventManager.Instance.OnEnterZoomState -= BeginZoom;
        EventManager.Instance.OnExitZoomState -= EndZoom;
        EventManager.Instance.OnEnterReloadState -= ClearJam;
    }

    private bool ShouldShootFromCamera()
    {
        if (IsZoomed || shootingPlace == null)
        {
            return true;
        }

        Transform eye = FPCamera.Transform;
        LayerMask layers = Player.Instance!.HitMaker.HitLayers;
        if (Physics.RayCast(eye.Position, eye.Forward, cameraHitDistance, out _, layers))
        {
            return true;
        }

        if (gunRaycastStart == null || gunRaycastEnd == null)
        {
            return false;
        }

        Vector3 barrel = gunRaycastEnd.Position - gunRaycastStart.Position;
        return Physics.RayCast(gunRaycastStart.Position, barrel, barrel.Length(), out _, layers);
    }

    /// <summary>Turns the muzzle to where the crosshair points, because a gun at the hip points elsewhere.</summary>
    private Transform TurnMuzzle()
    {
        Transform eye = FPCamera.Transform;
        bool isOnSomething = Physics.RayCast(
            eye.Position, eye.Forward, fireRange, out CastHit hit, Player.Instance!.HitMaker.HitLayers, TriggerRule.Ignore);
        Vector3 goal = isOnSomething ? hit.Point : eye.Position + (eye.Forward * fireRange);
        shootingPlace!.Rotation = Angles.Look(goal - shootingPlace.Position);
        return shootingPlace;
    }

    /// <summary>From now on "Fire" is the trigger again. So one that is still held fires, however late.</summary>
    private void EndPull()
    {
        owesUntil = 0;
        Animator.SetBool(WeaponAnimationParameters.Fire, IsUsing && Holder.Ammo > 0);
    }

    private void BeginZoom() => IsZoomed = true;

    private void EndZoom() => IsZoomed = false;

    private void ClearJam(StateInfo state) => HadMissfire = false;
}
