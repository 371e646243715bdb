using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Lets a button, an animation or anything else with an event call the layers of that name in all machines.</summary>
public sealed class EventSender : Component
{
    [Authored, UsesName("event")] private string eventName = "";

    public void SendEvent() => StateMachine.InvokeEventGlobal(eventName, null);
}
