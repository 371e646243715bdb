using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// A running sequence of steps. It belongs to a component, goes on while that is disabled, and ends when its entity is
/// deactivated or destroyed; its <c>finally</c> blocks run then.
/// </summary>
public sealed class Routine
{
    /// <summary>Few routines ever call others.</summary>
    private Stack<IEnumerator<Wait>>? _callers;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        Steps = steps;
    }

    public bool IsDone { get; internal set; }

    internal Component Owner { get; }

    /// <summary>What it does now; none at its end.</summary>
    internal IEnumerator<Wait>? Steps { get; private set; }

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

    internal void Enter(IEnumerator<Wait> steps)
    {
        _callers ??= new Stack<IEnumerator<Wait>>();
        _callers.Push(Steps!);
        Steps = steps;
    }

    /// <summary>Ends what it does now and goes back to what called that.</summary>
    internal void Leave()
    {
        IEnumerator<Wait> ended = Steps!;
        Steps = _callers is { Count: > 0 } ? _callers.Pop() : null;
        ended.Dispose();
    }
}
