using System;

namespace Emberwold.Engine;

/// <summary>Lets go of what nobody refers to any more.</summary>
public static class Memory
{
    private static double s_lastAsked = double.NegativeInfinity;
    private static Clock? s_clock;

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
}
