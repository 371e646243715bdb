using System;

namespace Emberwold.Engine;

/// <summary>Lets go of what nobody refers to any more, and tells when the machine runs short of memory.</summary>
public static class Memory
{
    private static double s_lastAsked = double.NegativeInfinity;
    private static Clock? s_clock;
    private static bool s_isLow;

    /// <summary>Once each time that memory becomes scarce.</summary>
    public static event Action? RanLow;

    /// <summary>Asks for a full collection beside the running game. Requests that follow within a second count as one.</summary>
    public static void Reclaim()
    {
        Clock clock = World.Current.Clock;
        if (ReferenceEquals(clock, s_clock) && clock.RealNow < s_lastAsked + 1.0)
        {
            return;
        }

        s_clock = clock;
        s_lastAsked = clock.RealNow;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>Looks at the state of the last collection, which is enough: without any, memory isn't running out.</summary>
    internal static void Watch()
    {
        GCMemoryInfo state = GC.GetGCMemoryInfo();
        bool isLow = state.MemoryLoadBytes > state.HighMemoryLoadThresholdBytes;
        if (isLow && !s_isLow)
        {
            TellShortage();
        }

        s_isLow = isLow;
    }

    internal static void TellShortage()
    {
        try
        {
            RanLow?.Invoke();
        }
        catch (Exception error)
        {
            Log.Exception(error);
        }
    }
}
