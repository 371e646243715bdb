using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Lets components begin only when the object begins to live or the world switches it on. For makers of levels: see PartsYard.
/// </summary>
public sealed class ComponentEnabler : Component, IStartNPCHandler, IEnableHandler
{
    [Authored] private List<Component> behaviours = new();

    public void StartNPC() => EnableAll();

    public void OnObjectEnabled() => EnableAll();

    private void EnableAll()
    {
        foreach (Component behaviour in behaviours)
        {
            if (behaviour != null)
            {
                behaviour.ComponentEnabled = true;
            }
        }
    }
}
