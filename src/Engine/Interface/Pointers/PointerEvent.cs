using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The state of one pointer, the mouse or a finger, as its events carry it. It is the same object from press to release, so
/// it may be kept and handed on later. Positions are pixels from the lower left corner of the window.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>−1 for the mouse, else the number of the touch.</summary>
    public int PointerId { get; init; }

    public Vector2 Position { get; internal set; }

    public Vector2 PressPosition { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Notches of the wheel; y is 1 for one away from the player.</summary>
    public Vector2 ScrollDelta { get; internal set; }

    /// <summary>What lies under the pointer now, or none. What is dragged may let the pointer through.</summary>
    public Entity? Hit { get; internal set; }

    /// <summary>What took the press, or none.</summary>
    public Entity? Pressed { get; internal set; }

    /// <summary>What is being dragged, or none.</summary>
    public Entity? Dragged { get; internal set; }

    /// <summary>A free mark for handlers; it is cleared before each event.</summary>
    public bool IsUsed { get; private set; }

    internal bool IsDown { get; set; }

    internal bool IsDragging { get; set; }

    /// <summary>What would take the click, if the pointer is lifted there.</summary>
    internal Entity? ClickTarget { get; set; }

    /// <summary>All entities that have been entered, the lowest first.</summary>
    internal List<Entity> Entered { get; } = new();

    public void Use() => IsUsed = true;

    /// <summary>
    /// Sends an event to the nearest entity from the given one upward that takes it, and gives that entity. A handler can
    /// forward events so: a list scrolls although the drag began on one of its rows.
    /// </summary>
    public Entity? Send(PointerEventKind kind, Entity? start)
    {
        IsUsed = false;
        Entity? taker = PointerCalls.FindTaker(kind, start);
        if (taker != null)
        {
            PointerCalls.Call(kind, taker!, this);
        }

        return taker;
    }
}
