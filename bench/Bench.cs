using System;
using System.Diagnostics;

namespace Emberwold.Bench;

/// <summary>Measures and prints, one line a figure: its name, median milliseconds and bytes allocated on each call, and the milliseconds
/// that all threads together worked for it. Where others use the machine, only that last one can be compared.</summary>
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
        TimeSpan workBefore = Environment.CpuUsage.TotalTime;
        long before = GC.GetTotalAllocatedBytes(precise: true);
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            call();
            milliseconds[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        long bytes = (GC.GetTotalAllocatedBytes(precise: true) - before) / times;
        TimeSpan work = (Environment.CpuUsage.TotalTime - workBefore) / times;
        Array.Sort(milliseconds);
        Print(name, milliseconds[times / 2], bytes, $" {work.TotalMilliseconds,9:0.000} ms work");
    }

    /// <summary>Something that happens once.</summary>
    public void Report(string name, TimeSpan time, long bytes = 0)
    {
        if (IsWanted(name))
        {
            Print(name, time.TotalMilliseconds, bytes);
        }
    }

    /// <summary>Whether a figure was asked for, so that costly preparations can be left out.</summary>
    public bool IsWanted(string name) => name.Contains(filter, StringComparison.OrdinalIgnoreCase);

    private static void Print(string name, double milliseconds, long bytes, string work = "")
    {
        Console.WriteLine($"{name,-60} {milliseconds,9:0.000} ms {bytes,12:N0} bytes{work}");
    }
}
