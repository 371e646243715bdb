/*
 * Fires at its targets round and round. OnStarted builds one bullet and one shooter for all shots.
 * OnFrame counts down, turns its own transform to the next target and calls HitHelper, which does
 * the harm and reports each piece of the way through onShoot.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Shoots at its targets in turn, as shooting ranges need it.</summary>
public sealed class FixedMuzzle : Component
{
    [Authored] private Transform[] targets = [];

    /// <summary>Seconds from one shot to the next.</summary>
    [Authored] private float pause = 0.2f;

    /// <summary>Metres by which it misses a target's middle at most.</summary>
    [Authored] private float spread = 0.6f;
    [Authored] private float damage = 24f;
    [Authored] private float penetrationPower = 30f;
    [Authored] private LayerMask hitLayers = LayerMask.Of(zt_Layer.Default, zt_Layer.Water);
    [Authored] private MuzzleFlash? flash;
    [Authored] private GameEvent<ShotSegment> onShoot = new();

    private Bullet bullet;
    private Shooter? shooter;
    private float wait;
    private int next;

    protected override void OnStarted()
    {
        // Dispersion is 0, so only the spread makes it miss. At 50 of the 100 metres the falloff
        // gives 0.65, and 24 damage becomes 15.6.
        bullet = new Bullet(
            damage, 100f, 0f, Curve.Linear(0f, 1f, 1f, 0.3f), 2, penetrationPower, Curve.Linear(0f, 1f, 1f, 0.3f),
            Curve.Constant(3f));

        // Water is a volume.
        shooter = new Shooter { Layers = hitLayers, Triggers = TriggerRule.Hit, Listener = onShoot.Raise };
    }

    protected override void OnFrame()
    {
        wait -= Time.Frame;
        if (wait > 0f || targets.Length == 0)
        {
            return;
        }

        // Adding, not setting, keeps the overshoot: -0.05 plus a pause of 0.2 leaves 0.15.
        wait += pause;
        Transform target = targets[next++ % targets.Length];
        Vector2 miss = Chance.InCircle * spread;
        // Must come before the shot, which follows the forward axis.
        Transform.LookAt(target.Position + (Transform.Right * miss.X) + new Vector3(0f, miss.Y, 0f));
        HitHelper.MakeShoot(bullet, Transform, shooter!);
        if (flash != null)
        {
            flash.Show();
        }
    }
}
