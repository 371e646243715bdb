using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>Turns the bullets that the player's weapons fire into hits.</summary>
public sealed class HitMaker : Component
{
    /// <summary>What the player's shots can hit.</summary>
    [Authored] private LayerMask hitLayers;
    [Authored] private TriggerRule hitTrigger = TriggerRule.Ignore;

    /// <summary>Who is nearer to a hit than this comes and looks, and friends also if they are nearer to the player.</summary>
    [Authored] private float soundRadius = 15f;

    private Shooter? shooter;

    /// <summary>Each piece of each shot's way.</summary>
    public event Action<ShotSegment>? OnMakeShoot;

    public LayerMask HitLayers => hitLayers;

    public float SoundRadius => soundRadius;

    public void MakeShoot(Bullet bullet, Transform origin)
    {
        shooter ??= new Shooter
        {
            Layers = hitLayers,
            Triggers = hitTrigger,
            Listener = segment => OnMakeShoot?.Invoke(segment),
            DataProvider = Entity.Get<DamageSensorDataProvider>(),
            Target = Entity.Get<TargetScript>(),
            SoundRadius = soundRadius,
        };
        HitHelper.MakeShoot(bullet, origin, shooter);

        // People at peace look up at the bang, also when the bullet goes into the sky.
        if (shooter.Target != null)
        {
            List<int> friends = shooter.Target.alliedTeamsIDs;
            ControllerScript.CurrentController.IfExists()?.CreateAlert(origin.Position, soundRadius, friends);
        }
    }

    protected override void OnEnabled() => EventManager.Instance.OnFireBullet += MakeShoot;

    protected override void OnDisabled() => EventManager.Instance.OnFireBullet -= MakeShoot;
}
