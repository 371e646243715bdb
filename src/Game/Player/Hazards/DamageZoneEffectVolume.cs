/*
 * Reports to a player's ZonesEffectController when it comes into the volume round a zone and when
 * it goes, using a list to pair each exit with an entry. Init has to hand over the zone before
 * anyone enters.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The air round a <see cref="DamageZone"/>, in which one feels it before it hurts.</summary>
public sealed class DamageZoneEffectVolume : Component
{
    private readonly List<ZonesEffectController> controllers = new();
    private DamageZone? zone;

    public void Init(DamageZone zone) => this.zone = zone;

    protected override void OnTriggerEntered(Collider other)
    {
        if (IsLive && other.Entity.GetInChildren<ZonesEffectController>() is { } controller && !controllers.Contains(controller))
        {
            controllers.Add(controller);
            controller.OnEnter(zone!);
        }
    }

    protected override void OnTriggerLeft(Collider other)
    {
        // Remove fails for a controller that never entered or was already let go, so no second
        // exit is reported.
        if (other.Entity.GetInChildren<ZonesEffectController>() is { } controller && controllers.Remove(controller))
        {
            controller.OnExit(zone!);
        }
    }

    protected override void OnDisabled()
    {
        // Reports the exits itself, or the controllers would go on counting this zone.
        foreach (ZonesEffectController controller in controllers)
        {
            if (controller != null)
            {
                controller.OnExit(zone!);
            }
        }

        controllers.Clear();
    }
}
