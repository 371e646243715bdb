using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Switches components off as long as the world map is there.</summary>
public sealed class GlobalMapBehaviourDisabler : GlobalMapDisabler
{
    [Authored] private List<Component> behaviours = new();

    protected override void SetState(bool isOnMap)
    {
        foreach (Component behaviour in behaviours)
        {
            if (behaviour != null)
            {
                behaviour.ComponentEnabled = !isOnMap;
            }
        }
    }
}
