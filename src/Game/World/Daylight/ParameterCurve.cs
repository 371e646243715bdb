using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Something that changes with the time of day, evenly from each stamp to the next and over midnight from the last one to the
/// first. The stamps may stand in any order.
/// </summary>
public abstract class ParameterCurve
{
    /// <summary>Stamps closer than that, in hours, are a leap.</summary>
    private const float ShortestSpan = 0.01f;

    private bool isSorted;

    /// <summary>Sorts the stamps before their first use. False when there are none.</summary>
    protected bool Prepare<T>(List<T> stamps)
        where T : TimedParameterTimeStamp
    {
        if (!isSorted)
        {
            Sort(stamps);
            isSorted = true;
        }

        return stamps.Count > 0;
    }

    /// <summary>A curve must have one stamp at least.</summary>
    protected static void Sort<T>(List<T> stamps)
        where T : TimedParameterTimeStamp
    {
        if (stamps.Count == 0)
        {
            Log.Error("A curve over the day has no stamps, so it changes nothing");
        }

        stamps.Sort(static (x, y) => x.Time.CompareTo(y.Time));
    }

    /// <summary>The stamps round a time of day, 0 to 1. They must be sorted.</summary>
    protected static State GetForTime<T>(double time, List<T> stamps)
        where T : TimedParameterTimeStamp
    {
        double hour = time * 24.0;
        int next = 0;
        while (next < stamps.Count && stamps[next].Time <= hour)
        {
            next++;
        }

        int last = stamps.Count - 1;
        int first = next == 0 ? last : next - 1;
        int second = next > last ? 0 : next;
        double from = stamps[first].Time - (next == 0 ? 24.0 : 0.0);
        double to = stamps[second].Time;
        if (next > last && to < hour)
        {
            to += 24.0;
        }

        float span = (float)(to - from);
        return new State(first, second, MathF.Abs(span) < ShortestSpan ? 1f : (float)((hour - from) / (to - from)));
    }

    /// <summary>Two stamps, and how far the time has gone from the first to the second, 0 to 1.</summary>
    protected readonly record struct State(int FirstIndex, int SecondIndex, float Ratio);
}
