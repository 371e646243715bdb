using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Raises an event for all machines whenever something enters the volume. For makers of levels: see PartsYard.</summary>
public sealed class TriggerEnterEvent : Component
{
    [Authored, UsesName("event")] private string eventName = "";

    protected override void OnTriggerEntered(Collider other) => StateMachine.InvokeEventGlobal(eventName, null);
}
