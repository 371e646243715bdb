using System;

namespace Emberwold.WorldMachine;

/// <summary>What machines know of the game's time. Where no level runs it is as at the beginning of a game.</summary>
internal static class GameClock
{
    public static double Seconds
    {
        get
        {
            TimeCounter? clock = TimeCounter.Instance;
            return clock == null ? 0.0 : clock.TimeSinceStart;
        }
    }

    public static TimeSpan Now => TimeSpan.FromSeconds(Seconds);

    /// <summary>Both hours count as inside, but outside where the window goes over midnight: 22 to 6.</summary>
    public static bool IsBetween(float from, float to)
    {
        double hour = TimeCounter.CalculateNormalizedTimeOfDay(Seconds) * 24.0;
        bool isInside = hour >= Math.Min(from, to) && hour <= Math.Max(from, to);
        return isInside == (from <= to);
    }
}
