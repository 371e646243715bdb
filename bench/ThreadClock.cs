using System;
using System.Runtime.InteropServices;

namespace Emberwold.Bench;

/// <summary>How long the present thread has worked, waits left out. Other programs on the machine hardly change it.</summary>
internal static class ThreadClock
{
    private const int TimeOfThread = 3;

    public static TimeSpan Now
    {
        get
        {
            var time = new long[2];
            _ = GetTime(TimeOfThread, time);
            return TimeSpan.FromSeconds(time[0]) + TimeSpan.FromMicroseconds(time[1] / 1000.0);
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, [Out] long[] time);
}
