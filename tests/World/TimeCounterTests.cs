/*
 * Checks the game clock in a level that holds little else: its pace, its hours of night, its
 * refusal of negative values, and what saving and loading do to it. The tests reach the clock
 * through its static instance, which the levels made for each test provide.
 */
using System;
using Xunit;

namespace Emberwold.Tests;

public sealed class TimeCounterTests : IDisposable
{
    private readonly TestLevels _levels = new("""{ name: "Clock", components: [ { $type: "TimeCounter" } ] },""");

    private static TimeCounter Clock => TimeCounter.Instance!;

    [Fact]
    public void A_new_game_begins_in_the_morning_and_a_saved_one_where_it_was()
    {
        Assert.InRange(Clock.HoursSinceStart, 9.5, 9.51);
        double before = Clock.TimeSinceStart;
        _levels.World.Run(50);
        // Fifty frames of 0.02 real seconds at a speed of 100 make 50 * 2 = 100 seconds on the
        // clock.
        Assert.Equal(100.0, Clock.TimeSinceStart - before, 3);
        Assert.Equal((2f, 0.02f), (Clock.DeltaTime, Clock.RealTimeDeltaTime), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 1e-4f);

        Clock.AddTimeAmount(TimeCounter.SecondsInDay * 3);
        _levels.Facade.SaveGame(1);
        double saved = Clock.TimeSinceStart;
        // This comes after the save and must be gone after the restart. The 600 seconds allowed
        // below leave room for loading but not for these 5000.
        Clock.AddTimeAmount(5000.0);
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();
        Assert.InRange(Clock.TimeSinceStart - saved, 0.0, 600.0);
    }

    [Fact]
    public void A_save_while_a_level_comes_keeps_the_time()
    {
        Clock.AddTimeAmount(TimeCounter.SecondsInDay);
        _levels.Facade.StartRoutine(_levels.SaveInEveryFrame());
        _levels.World.World.Scenes.Load("Farm");
        _levels.World.Run(4);
        // A new game begins at 9.5 hours and one day was added, which makes 33.5; a clock reset by
        // a save during loading would fall short of it.
        Assert.InRange(Clock.HoursSinceStart, 33.5, 34.0);
    }

    [Theory]
    [InlineData(20.0, false)]
    [InlineData(20.001, true)]
    [InlineData(4.0, false)]
    [InlineData(3.999, true)]
    public void Night_falls_at_eight(double hour, bool isNight)
    {
        Clock.NormalizedTimeOfDay = hour / 24.0;
        Assert.Equal(isNight, Clock.IsNight);
    }

    [Fact]
    public void The_time_of_day_is_never_below_nought()
    {
        double lateMidnight = TimeCounter.SecondsInDay * 20_000_001.0;
        // A hundredth of a second before a midnight some twenty million days on, the result has to
        // be just under 1. A remainder that slipped below nought would fall out of the range.
        Assert.InRange(TimeCounter.CalculateNormalizedTimeOfDay(lateMidnight - 0.01), 0.999, 1.0);
    }

    [Fact]
    public void Time_runs_only_forward()
    {
        double before = Clock.TimeSinceStart;
        Clock.AddTimeAmount(-1.0);
        Clock.TimeSpeed = -1f;
        Assert.Equal((before, 100f), (Clock.TimeSinceStart, Clock.TimeSpeed));
        Assert.Equal(["Can't add negative amount of seconds", "Can't set negative time speed"], _levels.World.TakeErrors());
    }

    [Fact]
    public void A_saved_time_that_cannot_be_read_is_replaced_by_the_next_save()
    {
        double now = Clock.TimeSinceStart;
        PlayerSaveManager.AddSave("EnviromentParameters", "nonsense");
        Assert.ThrowsAny<Exception>(Clock.Load);
        // The failed load leaves the time as it was and the clock not ready; only the load after a
        // new save makes it ready again.
        Assert.Equal((false, now), (Clock.IsReady, Clock.TimeSinceStart));
        Clock.Save();
        Clock.Load();
        Assert.Equal((true, now), (Clock.IsReady, Clock.TimeSinceStart));
    }

    public void Dispose() => _levels.Dispose();
}
