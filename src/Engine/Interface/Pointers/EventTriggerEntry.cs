/*
 * Pairs one pointer event kind with the event raised for it.
 */
namespace Emberwold.Engine;

public sealed class EventTriggerEntry
{
    public PointerEventKind kind;

    public GameEvent<PointerEvent> onEvent = new();
}
