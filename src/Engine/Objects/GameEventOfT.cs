using System;
using System.Collections.Immutable;

namespace Emberwold.Engine;

/// <summary>An event with one argument. A wired call takes it, unless content gives an argument of its own.</summary>
public sealed class GameEvent<T> : GameEventBase
{
    private ImmutableArray<Action<T>> _listeners = [];

    internal override Type? ArgumentType => typeof(T);

    public void Add(Action<T> listener) => _listeners = _listeners.Add(listener);

    public void Remove(Action<T> listener) => _listeners = _listeners.Remove(listener);

    /// <summary>Tells those who listened when it began, and still do.</summary>
    public void Raise(T argument)
    {
        ImmutableArray<Action<T>> listeners = _listeners;
        for (int i = 0; i < Wired.Count; i++)
        {
            Wired[i].Invoke(argument);
        }

        foreach (Action<T> listener in listeners)
        {
            if (IsGone(listener) || (listeners != _listeners && !_listeners.Contains(listener)))
            {
                continue;
            }

            try
            {
                listener(argument);
            }
            catch (Exception error)
            {
                Log.Exception(error, listener.Target);
            }
        }
    }
}
