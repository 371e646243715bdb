using System;
using System.Collections.Immutable;

namespace Emberwold.Engine;

/// <summary>An event without an argument.</summary>
public sealed class GameEvent : GameEventBase
{
    private ImmutableArray<Action> _listeners = [];

    internal override Type? ArgumentType => null;

    public void Add(Action listener) => _listeners = _listeners.Add(listener);

    public void Remove(Action listener) => _listeners = _listeners.Remove(listener);

    /// <summary>Removes what code has added; what content wired stays.</summary>
    public void RemoveAll() => _listeners = [];

    /// <summary>Tells those who listened when it began, and still do.</summary>
    public void Raise()
    {
        ImmutableArray<Action> listeners = _listeners;
        for (int i = 0; i < Wired.Count; i++)
        {
            Wired[i].Invoke();
        }

        foreach (Action listener in listeners)
        {
            if (IsGone(listener) || (listeners != _listeners && !_listeners.Contains(listener)))
            {
                continue;
            }

            try
            {
                listener();
            }
            catch (Exception error)
            {
                Log.Exception(error, listener.Target);
            }
        }
    }
}
