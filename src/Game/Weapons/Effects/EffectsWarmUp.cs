using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>
/// Lists what may suddenly appear in a level, and has it made ready as the level begins: the first shot must not make the game
/// stumble.
/// </summary>
public sealed class EffectsWarmUp : Component
{
    [Authored] private List<Entity> effects = new();

    protected override void OnStarted()
    {
        foreach (Entity effect in effects)
        {
            Entity.World.GetSystem<Drawing>().WarmUp(effect);
        }
    }
}
