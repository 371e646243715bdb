using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// Raises an event for each kind of pointer event that content or code has entered. Kinds without an entry go on to whatever
/// lies above.
/// </summary>
public sealed class EventTrigger : Component
{
    [Authored] private List<EventTriggerEntry> _entries = new();

    /// <summary>Adds a listener, also while the program runs.</summary>
    public void Add(PointerEventKind kind, Action<PointerEvent> listener)
    {
        EventTriggerEntry? entry = _entries.Find(known => known.kind == kind);
        if (entry is null)
        {
            entry = new EventTriggerEntry { kind = kind };
            _entries.Add(entry);
        }

        entry.onEvent.Add(listener);
    }

    internal bool Takes(PointerEventKind kind)
    {
        foreach (EventTriggerEntry entry in _entries)
        {
            if (entry.kind == kind)
            {
                return true;
            }
        }

        return false;
    }

    internal void Raise(PointerEventKind kind, PointerEvent pointer)
    {
        for (int i = 0; i < _entries.Count; i++)
        {
            if (_entries[i].kind == kind)
            {
                _entries[i].onEvent.Raise(pointer);
            }
        }
    }
}
