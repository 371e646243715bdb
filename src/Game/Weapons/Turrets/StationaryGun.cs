using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Emberwold.Weaponry;

namespace Emberwold.Turret;

/// <summary>The gun of a turret: fires as long as the target is before its muzzle and near enough.</summary>
public class StationaryGun : Component
{
    private const float LeastRate = 0.001f;

    /// <summary>Degrees from the muzzle's axis to the target within which it fires.</summary>
    [Authored] private float startShootingAngle = 15f;
    [Authored] private GameEvent onStartShooting = new();

    /// <summary>Each piece of each shot's way: for tracers, flashes and sounds.</summary>
    [Authored] private GameEvent<ShotSegment> onShoot = new();
    [Authored] private GameEvent onStopShooting = new();

    /// <summary>Its range is the gun's, too.</summary>
    [Authored] private Bullet bulletInfo = new(
        10f, 100f, 0f, Curve.Linear(0f, 1f, 1f, 1f), 1, 50f, Curve.Linear(0f, 1f, 1f, 0f), Curve.Linear(0f, 20f, 1f, 5f));

    /// <summary>Who is nearer to a hit than this comes and looks.</summary>
    [Authored] private float shootingSoundRadius = 15f;

    /// <summary>Shots a second; more than one for each frame it can't fire.</summary>
    [Authored] private float shootingRate = 100f;

    /// <summary>The muzzle; its own object where nothing else is authored.</summary>
    [Authored] private Transform? shootingPosition;
    [Authored] private LayerMask shootingMask;
    [Authored] private TriggerRule triggerInteration = TriggerRule.Ignore;

    /// <summary>Where none is set, the one below it.</summary>
    [Authored] private TurretTargetProvider? targetProvider;

    private TargetScript? aiTargetProvider;
    private Shooter? shooter;
    private Routine? watch;
    private bool isShooting;

    public TurretTargetProvider? TargetProvider
    {
        get => targetProvider == null ? targetProvider = Entity.GetInChildren<TurretTargetProvider>() : targetProvider;
    }

    public TargetScript? AITargetProvider
    {
        get => aiTargetProvider == null ? aiTargetProvider = Entity.GetInParents<TargetScript>() : aiTargetProvider;
    }

    public GameEvent OnStartShooting => onStartShooting;

    public GameEvent<ShotSegment> OnShoot => onShoot;

    public GameEvent OnStopShooting => onStopShooting;

    protected override void OnEnabled() => watch = StartRoutine(Watch());

    protected override void OnDisabled()
    {
        StopRoutine(watch);
        SetShooting(false);
    }

    protected virtual void Shoot()
    {
        shooter ??= new Shooter
        {
            Layers = shootingMask,
            Triggers = triggerInteration,
            Listener = onShoot.Raise,
            Target = AITargetProvider,
            SoundRadius = shootingSoundRadius,
        };
        HitHelper.MakeShoot(bulletInfo, shootingPosition!, shooter);
    }

    private IEnumerator<Wait> Watch()
    {
        shootingPosition = shootingPosition == null ? Transform : shootingPosition;
        float pause = 1f / MathF.Max(shootingRate, LeastRate);
        double due = Time.Now;
        while (true)
        {
            TargetMarker? target = TargetProvider == null ? null : TargetProvider.GetNearestTarget;
            SetShooting(target != null && IsBeforeMuzzle(target));
            if (isShooting)
            {
                Shoot();
            }

            // The rest of a frame counts, or long frames would make it slower.
            due = Math.Max(due, Time.Now - pause) + pause;
            yield return Wait.Seconds((float)(due - Time.Now));
        }
    }

    private bool IsBeforeMuzzle(TargetMarker target)
    {
        Vector3 way = target.GetShiftedPosition() - shootingPosition!.Position;
        return way.Length() <= bulletInfo.fireRange && Angles.Between(way, shootingPosition.Forward) <= startShootingAngle;
    }

    private void SetShooting(bool state)
    {
        if (state != isShooting)
        {
            isShooting = state;
            (state ? onStartShooting : onStopShooting).Raise();
        }
    }
}
