using Emberwold.Engine;

namespace Emberwold;

/// <summary>Something has entered the volume. For makers of levels: see PartsYard.</summary>
public sealed class TriggerEnterHandler : TriggerHandler
{
    [Authored] private GameEvent onEnter = new();

    protected override void OnTriggerEntered(Collider other) => Pass(onEnter);
}
