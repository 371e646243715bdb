using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Hands the words of a line to all who may know its code, with a callback for a short answer. One that fails doesn't keep the
/// others from hearing.
/// </summary>
public sealed class CheatEvent
{
    private readonly List<Action<string[], Action<string>>> listeners = new();

    public void Add(Action<string[], Action<string>> listener) => listeners.Add(listener);

    public void Remove(Action<string[], Action<string>> listener) => listeners.Remove(listener);

    public void Raise(string[] parts, Action<string> reply)
    {
        listeners.RemoveAll(static listener => listener.Target is EngineObject target && target == null);
        foreach (Action<string[], Action<string>> listener in listeners.ToArray())
        {
            try
            {
                listener(parts, reply);
            }
            catch (Exception error)
            {
                Log.Exception(error, listener.Target);
            }
        }
    }
}
