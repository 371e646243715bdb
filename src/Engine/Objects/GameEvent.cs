using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>An event without an argument.</summary>
public sealed class GameEvent : GameEventBase
{
    private readonly List<Action> _listeners = new(0);

    internal override Type? ArgumentType => null;

    public void Add(Action listener) => _listeners.Add(listener);

    public void Remove(Action listener) => _listeners.Remove(listener);

    /// <summary>Removes what code has added; what content wired stays.</summary>
    public void RemoveAll() => _listeners.Clear();

    public void Raise()
    {
        for (int i = 0; i < Wired.Count; i++)
        {
            Wired[i].Invoke();
        }

        for (int i = 0; i < _listeners.Count; i++)
        {
            Action listener = _listeners[i];
            try
            {
                if (!IsGone(listener))
                {
                    listener();
                }
            }
            catch (Exception error)
            {
                Log.Exception(error, listener.Target);
            }

            if (i < _listeners.Count && !ReferenceEquals(_listeners[i], listener))
            {
                i--;
            }
        }
    }
}
