using System;
using System.Diagnostics;

namespace Emberwold.Bench;

/// <summary>Measures and prints, one line a figure: its name, median milliseconds and bytes allocated on each call.</summary>
internal sealed class Bench(string filter)
{
    private static readonly TimeSpan s_warmUp = TimeSpan.FromSeconds(0.5);

    /// <summary>Something that happens again and again, such as a frame. It runs for half a second before it counts.</summary>
    public void Measure(string name, Action call, int times = 200)
    {
        if (!IsWanted(name))
        {
            return;
        }

        var warmUp = Stopwatch.StartNew();
        while (warmUp.Elapsed < s_warmUp)
        {
            call();
        }

        var milliseconds = new double[times];
        long before = GC.GetTotalAllocatedBytes(precise: true);
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            call();
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        long bytes = (GC.GetTotalAllocatedBytes(precise: true) - before) / times;
        Array.Sort(milliseconds);
        Console.WriteLine($"{name,-60} {milliseconds[times / 2],9:0.000} ms {bytes,12:N0} bytes");
    }

    /// <summary>Whether a figure was asked for, so that costly preparations can be left out.</summary>
    public bool IsWanted(string name) => name.Contains(filter, StringComparison.OrdinalIgnoreCase);
}
