/*
 * Keeps a list of pending calls, each with its due game time. Add appends one, Cancel only marks
 * matches, and Run makes the calls that are due, in the order of adding rather than of due time.
 * Finished, cancelled and orphaned entries leave the list at the end of Run.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>Calls of methods by name after game time. They survive deactivation and end with their object.</summary>
internal sealed class DelayedCalls(World world)
{
    private readonly List<Call> _calls = new();

    public void Add(Component target, string method, float seconds)
    {
        _calls.Add(new Call(target, method, target.Class.GetCall(method), world.Clock.Now + seconds));
    }

    public void Cancel(Component target, string? method)
    {
        // Entries are marked in place through a ref; removing them would shift the indexes if a
        // called method cancels during Run.
        foreach (ref Call call in CollectionsMarshal.AsSpan(_calls))
        {
            if (ReferenceEquals(call.Target, target) && (method is null || call.Name == method))
            {
                call.IsOver = true;
            }
        }
    }

    public void Run()
    {
        // Calls added by a called method lie beyond this count and wait for the next Run, even
        // with zero delay.
        int count = _calls.Count;
        bool hasEnded = false;
        for (int i = 0; i < count; i++)
        {
            Call call = _calls[i];
            if (!call.IsOver && !call.Target.IsDead && call.Due > world.Clock.Now)
            {
                continue;
            }

            hasEnded = true;
            // Marked before the call, so one that throws isn't repeated. The copy in call still
            // holds the former state, which the next test needs.
            CollectionsMarshal.AsSpan(_calls)[i].IsOver = true;
            if (call.IsOver || call.Target.IsDead)
            {
                continue;
            }

            try
            {
                call.Method(call.Target);
            }
            catch (Exception error)
            {
                Log.Exception(error, call.Target);
            }
        }

        if (hasEnded)
        {
            _calls.RemoveAll(static call => call.IsOver);
        }
    }

    private record struct Call(Component Target, string Name, Action<Component> Method, double Due)
    {
        public bool IsOver { get; set; }
    }
}
