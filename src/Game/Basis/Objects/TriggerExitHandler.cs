using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something has left the volume. For makers of levels: see PartsYard.</summary>
public sealed class TriggerExitHandler : TriggerHandler
{
    [Authored] private GameEvent onExit = new();

    protected override void OnTriggerLeft(Collider other) => Pass(onExit);
}
