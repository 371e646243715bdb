/*
 * Travels, waits and loads through a whole game and looks at the level right after arrival, before
 * its people have had time to walk anywhere. PlayedGame drives the game and its clock, and
 * LifeWatch tells where people are and whether they sleep. A check that runs the game first would
 * also pass if people only went to bed, or lamps only came on, once the player was there.
 */
using System;
using System.Linq;
using System.Numerics;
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
        // A load builds the people anew, so sleep has to come back on this path as well as on
        // travel.
        _game.SaveAndLoad();
        AssertAllSleep();

        _game.Travel("TestLevel1");
        int lamps = CountLamps();
        // Lamps that lit up late would make the second count differ from the one taken on arrival.
        _game.Run(15f);
        Assert.Equal(CountLamps(), lamps);
    }

    [Fact]
    public void Who_left_by_night_and_comes_by_day_finds_people_about_the_yard()
    {
        const float Ground = 0.25f; // All floors lie higher.
        _game.Begin();
        PlayedGame.WaitForHour(2);
        _game.Travel("Sawmill");
        _game.Travel("TestLevel1");
        PlayedGame.WaitForHour(9);
        _game.Travel("Sawmill");
        // The list must match exactly: at nine Vera alone is still up on a floor, though all were
        // left at night.
        Assert.Equal(["Vera"], LifeWatch.People.Where(static mind => mind.Transform.Position.Y > Ground).Select(LifeWatch.GetName));
    }

    [Fact]
    public void Who_saved_below_a_floor_still_crouches_there_and_gets_up_outside()
    {
        _game.Begin();
        _game.Travel("Sawmill");
        _game.Hold(0.1f, Key.GamepadLeftStick);
        _game.Run(0.6f);
        Vector3 belowTheStore = new(-16.5f, 0f, -5f), yard = new(-2f, 0f, -7f);
        _game.Put(belowTheStore, yard);
        ApplicationManager.Instance!.SaveGame(0);
        _game.Run(0.5f);
        UIManager.Instance!.ExitToMenu();
        _game.Arrive();
        _game.Click("Continue");
        _game.Arrive();
        // The player must come back to the spot itself, within 0.3, and still crouching. Standing
        // up waits until he is put in the yard, where nothing is overhead.
        Assert.InRange(Vector3.Distance(PlayedGame.Place, belowTheStore), 0f, 0.3f);
        Assert.True(Player.Instance!.FPPlayer.Crouch.Active);

        _game.Put(yard, belowTheStore);
        _game.Run(1f);
        Assert.False(Player.Instance.FPPlayer.Crouch.Active);
    }

    public void Dispose() => _game.Dispose();

    private static void AssertAllSleep()
    {
        Assert.NotEmpty(LifeWatch.People);
        // Prints the description of whoever is awake, so a failure says who it was.
        Assert.Empty(LifeWatch.People.Where(static mind => !mind.IsAsleep).Select(LifeWatch.Describe));
    }

    private static int CountLamps() => Objects.FindAll<Light>().Count(static light => light.Intensity > 0f);
}
