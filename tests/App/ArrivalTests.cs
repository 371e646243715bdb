using System;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What a player finds as the loading screen goes.</summary>
public sealed class ArrivalTests : IDisposable
{
    private readonly PlayedGame _game = new();

    [Fact]
    public void Who_comes_by_night_finds_people_in_bed_and_the_lamps_burning()
    {
        _game.Begin();
        PlayedGame.WaitForHour(2);
        _game.Travel("Sawmill");
        AssertAllSleep();
        _game.SaveAndLoad();
        AssertAllSleep();

        _game.Travel("TestLevel1");
        int lamps = CountLamps();
        _game.Run(15f);
        Assert.Equal(CountLamps(), lamps);
    }

    public void Dispose() => _game.Dispose();

    private static void AssertAllSleep()
    {
        Assert.NotEmpty(LifeWatch.People);
        Assert.Empty(LifeWatch.People.Where(static mind => !mind.IsAsleep).Select(LifeWatch.Describe));
    }

    private static int CountLamps() => Objects.FindAll<Light>().Count(static light => light.Intensity > 0f);
}
