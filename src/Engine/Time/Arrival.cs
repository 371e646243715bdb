using System;
using System.Collections;

namespace Emberwold.Engine;

/// <summary>One thing on its way into the level; see <see cref="Arrivals"/>.</summary>
public sealed class Arrival(Func<IEnumerator?> prepare)
{
    /// <summary>Whether the thing is in the level, or has failed and the log says why.</summary>
    public bool IsDone { get; internal set; }

    internal IEnumerator? Steps { get; private set; }

    internal void Prepare()
    {
        try
        {
            Steps = prepare();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
