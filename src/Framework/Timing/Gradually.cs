using System;
using System.Collections.Generic;
using System.Diagnostics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Long work on the main thread, a little of it in each frame, so that nobody has to wait.</summary>
public static class Gradually
{
    private static readonly TimeSpan s_timeEachFrame = TimeSpan.FromMilliseconds(8);

    /// <summary>Does the same with one thing after the other. Where all work is awaited, it is done at once.</summary>
    public static IEnumerator<Wait> ForEach<T>(IEnumerable<T> things, Action<T> action)
    {
        long start = Stopwatch.GetTimestamp();
        foreach (T thing in things)
        {
            action(thing);
            if (!World.Current.SideWork.IsAwaited && Stopwatch.GetElapsedTime(start) > s_timeEachFrame)
            {
                yield return Wait.NextFrame;
                start = Stopwatch.GetTimestamp();
            }
        }
    }
}
