using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>An event with one argument. A wired call takes it, unless content gives an argument of its own.</summary>
public sealed class GameEvent<T> : GameEventBase
{
    private readonly List<Action<T>> _listeners = new(0);

    internal override Type? ArgumentType => typeof(T);

    public void Add(Action<T> listener) => _listeners.Add(listener);

    public void Remove(Action<T> listener) => _listeners.Remove(listener);

    /// <summary>Removes what code has added; what content wired stays.</summary>
    public void RemoveAll() => _listeners.Clear();

    public void Raise(T argument)
    {
        for (int i = 0; i < Wired.Count; i++)
        {
            Wired[i].Invoke(argument);
        }

        for (int i = 0; i < _listeners.Count; i++)
        {
            Action<T> listener = _listeners[i];
            try
            {
                if (!IsGone(listener))
                {
                    listener(argument);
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
