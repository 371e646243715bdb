using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// What a fire bottle leaves, for all but the player, who threw it: people and beasts are hurt by it and run, and what can catch
/// fire does, but not behind a wall or a closed door. The <see cref="Flame"/> beside it says how hot it is.
/// </summary>
public sealed class GroundFire : Component
{
    /// <summary>Seconds from one hurt to the next.</summary>
    private const float Pause = 0.3f;

    /// <summary>How far people run.</summary>
    private const float SafeDistance = 4f;

    // Above the ground.
    private const float Foot = 0.3f;
    private const float Tip = 1.2f;

    [Authored] private float radius = 1f;
    [Authored] private float damage = 1f;
    [Authored] private LayerMask burns;

    /// <summary>What no flame gets through. Over a crate or a log they reach.</summary>
    [Authored] private LayerMask shields;

    private readonly Collider[] reached = new Collider[256];
    private readonly HashSet<TargetScript> burnt = new();

    protected override void OnEnabled() => StartRoutine(Burn());

    private IEnumerator<Wait> Burn()
    {
        while (true)
        {
            yield return Wait.Seconds(Pause);
            burnt.Clear();
            int count = Physics.OverlapSphere(Transform.Position, radius, reached, burns, TriggerRule.Ignore);
            for (int i = 0; i < count; i++)
            {
                // A drum that goes up takes others with it.
                if (reached[i] != null)
                {
                    Touch(reached[i]);
                }
            }
        }
    }

    private bool Reaches(Collider collider)
    {
        Vector3 place = Transform.Position, middle = collider.Bounds.Center;
        Vector3 foot = place + new Vector3(0f, Foot, 0f), tip = place + new Vector3(0f, Tip, 0f);
        return IsFree(foot, middle) || (IsFree(foot, tip) && IsFree(tip, middle));

        bool IsFree(Vector3 from, Vector3 to) =>
            !Physics.LineCast(from, to, out CastHit hit, shields, TriggerRule.Ignore) || hit.Collider == collider;
    }

    private void Touch(Collider collider)
    {
        Entity touched = collider.Entity;
        Player? thrower = Player.Instance;
        if (touched.Get<ITargetProvider>()?.Target.IfExists() is not { } somebody)
        {
            IFlameInteractionHandler? handler = touched.Get<IFlameInteractionHandler>();
            IFlamable? flamable = touched.Get<IFlamable>();
            if ((handler.Exists() || flamable.Exists()) && Reaches(collider))
            {
                DamageSensorDataProvider? provider = thrower == null ? null : thrower.Entity.Get<DamageSensorDataProvider>();
                Flame flame = Entity.Get<Flame>()!;
                handler?.Interact(flame, provider);
                flamable?.OnFlameHit(flame, provider);
            }
        }
        else if (!burnt.Contains(somebody) && somebody.Entity.Get<IDamagable>() is { IsDead: false } health && Reaches(collider))
        {
            burnt.Add(somebody);
            health.Damage(damage, Transform, DamageInfo.DamageType.Heat, thrower == null ? null : thrower.TargetScript);
            somebody.WarnOfGrenade(Transform, SafeDistance);
            somebody.Entity.Get<IBurnHandler>()?.OnBurning(Transform.Position);
        }
    }
}
