using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// What a fire bottle leaves, for all but the player, who threw it: people and beasts are hurt by it and run, and what can catch
/// fire does. The <see cref="Flame"/> beside it says how hot it is.
/// </summary>
public sealed class GroundFire : Component
{
    /// <summary>Seconds from one hurt to the next.</summary>
    private const float Pause = 0.3f;

    /// <summary>How far people run.</summary>
    private const float SafeDistance = 4f;

    [Authored] private float radius = 1f;
    [Authored] private float damage = 1f;
    [Authored] private LayerMask burns;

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
                    Touch(reached[i].Entity);
                }
            }
        }
    }

    private void Touch(Entity touched)
    {
        Player? thrower = Player.Instance;
        if (touched.Get<ITargetProvider>()?.Target.IfExists() is not { } somebody)
        {
            DamageSensorDataProvider? provider = thrower == null ? null : thrower.Entity.Get<DamageSensorDataProvider>();
            Flame flame = Entity.Get<Flame>()!;
            touched.Get<IFlameInteractionHandler>()?.Interact(flame, provider);
            touched.Get<IFlamable>()?.OnFlameHit(flame, provider);
        }
        else if (burnt.Add(somebody) && somebody.Entity.Get<IDamagable>() is { IsDead: false } health)
        {
            health.Damage(damage, Transform, DamageInfo.DamageType.Heat, thrower == null ? null : thrower.TargetScript);
            somebody.WarnOfGrenade(Transform, SafeDistance);
            somebody.Entity.Get<IBurnHandler>()?.OnBurning(Transform.Position);
        }
    }
}
