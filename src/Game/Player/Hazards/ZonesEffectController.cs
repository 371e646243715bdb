/*
 * Tracks the radiation zones near the player, so that the first one shows the screen effect and
 * only leaving the last one hides it.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>On the player: shows that he comes near a field that irradiates.</summary>
public sealed class ZonesEffectController : Component
{
    private readonly List<DamageZone> radiationZones = new();
    private RadiationEffect? effect;

    private RadiationEffect? Effect => effect == null ? effect = Objects.FindFirst<RadiationEffect>() : effect;

    public void OnEnter(DamageZone zone)
    {
        if (zone.DamageType != DamageInfo.DamageType.Radiation || radiationZones.Contains(zone))
        {
            return;
        }

        if (radiationZones.Count == 0)
        {
            Effect.IfExists()?.Show();
        }

        radiationZones.Add(zone);
    }

    public void OnExit(DamageZone zone)
    {
        // Going from one zone into an overlapping one and out of the first, the count runs 1, 2, 1
        // and the effect stays.
        if (radiationZones.Remove(zone) && radiationZones.Count == 0)
        {
            Effect.IfExists()?.Hide();
        }
    }
}
