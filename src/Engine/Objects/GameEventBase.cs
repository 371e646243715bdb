using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// Calls that content wires (copied with their object) and listeners that code adds (not copied). One that fails is logged
/// and doesn't stop the others; destroyed targets are passed over.
/// </summary>
public abstract class GameEventBase
{
    internal List<WiredCall> Wired { get; } = new(0);

    /// <summary>What the event hands to its listeners, or none.</summary>
    internal abstract Type? ArgumentType { get; }

    internal GameEventBase CopyTo(GameEventBase copy)
    {
        copy.Wired.Clear();
        foreach (WiredCall call in Wired)
        {
            copy.Wired.Add(call.Copy());
        }

        return copy;
    }

    private protected static bool IsGone(Delegate listener) => listener.Target is EngineObject { IsDead: true };
}
