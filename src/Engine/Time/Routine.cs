using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// A running sequence of steps. It belongs to a component, goes on while that is disabled, and ends when its entity is
/// deactivated or destroyed; its <c>finally</c> blocks run then.
/// </summary>
public sealed class Routine
{
    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        Steps.Push(steps);
    }

    public bool IsDone { get; internal set; }

    internal Component Owner { get; }

    internal Stack<IEnumerator<Wait>> Steps { get; } = new(1);

    internal Wait Wait { get; set; }

    /// <summary>When a wait for a time is over.</summary>
    internal double Due { get; set; }

    /// <summary>The frame in which the wait began: "next frame" must not end in the same one.</summary>
    internal int WaitsSince { get; set; }

    /// <summary>The round in which the wait began, so that one wait for a step or for the end of a frame doesn't count as two.</summary>
    internal int Round { get; set; }

    internal bool IsStepping { get; set; }

    internal bool IsStopAsked { get; set; }

    internal Routine? Waiter { get; set; }
}
