using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The one game clock: what hour it is, how long the game has lasted and how much game time the last frame took. Each level
/// has its own; the save store carries the time from one to the next.
/// </summary>
public class TimeCounter : Singleton<TimeCounter>
{
    public const double SecondsInMinute = 60.0;
    public const double SecondsInHour = SecondsInMinute * 60.0;
    public const double SecondsInDay = SecondsInHour * 24.0;
    public const double SecondsInMounth = SecondsInDay * 30.0;

    private const string enviromentParametersName = "EnviromentParameters";

    /// <summary>Hours of daylight, half of them before noon.</summary>
    [Authored] private float dayLength = 16f;

    /// <summary>The hour at which a new game begins.</summary>
    [Authored] private float startTime = 9.5f;

    /// <summary>Game seconds in a real one.</summary>
    [Authored] private float timeSpeed = 100f;

    private readonly SavedState<EnviromentParameters> saved;
    private EnviromentParameters parameters = new();

    public TimeCounter()
    {
        saved = new SavedState<EnviromentParameters>(
            this, () => enviromentParametersName, () => parameters, state => parameters = state, BeginAnew);
    }

    /// <summary>The saved time has been read.</summary>
    public bool IsReady => saved.IsLoaded;

    public float DayLength => dayLength;

    public float NightLength => 24f - dayLength;

    public float DayStartTime => 12f - (dayLength * 0.5f);

    public float NightEndTime => DayStartTime;

    public float DayEndTime => 12f + (dayLength * 0.5f);

    public float NightStartTime => DayEndTime;

    public float StartTime => startTime;

    /// <summary>Times the speed; sleeping raises it.</summary>
    public float TimeScale { get; set; } = 1f;

    public float TimeSpeed
    {
        get => timeSpeed;
        set
        {
            if (value < 0f)
            {
                Log.Error("Can't set negative time speed", this);
                return;
            }

            timeSpeed = value;
        }
    }

    public double TimeSinceStart => parameters.timeSinceStart;

    public double HoursSinceStart => parameters.timeSinceStart / SecondsInHour;

    /// <summary>Game seconds of the last frame.</summary>
    public float DeltaTime => (float)parameters.Delta;

    /// <summary>Real seconds of the last frame, longer while time is scaled up.</summary>
    public float RealTimeDeltaTime => timeSpeed == 0f ? 0f : (float)(parameters.Delta / timeSpeed);

    /// <summary>0 at midnight, 0.5 at noon. Setting it stays within the day.</summary>
    public double NormalizedTimeOfDay
    {
        get => CalculateNormalizedTimeOfDay(parameters.timeSinceStart);
        set => parameters.timeSinceStart -= (NormalizedTimeOfDay - value) * SecondsInDay;
    }

    public double NormalizedTimeOfMounth => GetFraction(parameters.timeSinceStart / SecondsInMounth);

    public bool IsNight => IsNightAt(NormalizedTimeOfDay * 24.0);

    public static double CalculateNormalizedTimeOfDay(double time) => GetFraction(time / SecondsInDay);

    public bool IsNightAt(double hour) => hour > DayEndTime || hour < DayStartTime;

    public void AddTimeAmount(double seconds)
    {
        if (seconds < 0.0)
        {
            Log.Error("Can't add negative amount of seconds", this);
            return;
        }

        parameters.timeSinceStart += seconds;
    }

    public void Load() => saved.Load();

    public void Save() => saved.Save();

    public IEnumerator<Wait> DoLoad() => saved.LoadWhenReady();

    protected override void OnStarted() => saved.Attach();

    protected override void OnRemoved() => saved.Detach();

    protected override void OnFrame()
    {
        parameters.previousTime = parameters.timeSinceStart;
        parameters.timeSinceStart += timeSpeed * TimeScale * Time.Frame;
    }

    private static double GetFraction(double value) => value - Math.Floor(value);

    private void BeginAnew()
    {
        double start = startTime * SecondsInHour;
        parameters = new EnviromentParameters { previousTime = start, timeSinceStart = start };
    }
}
