/*
 * Passes its own event to the base class's Pass whenever a collider leaves the volume.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something has left the volume.</summary>
public sealed class TriggerExitHandler : TriggerHandler
{
    [Authored] private GameEvent onExit = new();

    protected override void OnTriggerLeft(Collider other) => Pass(onExit);
}
