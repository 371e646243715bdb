/*
 * Plays the walk on the world map: death on the way, a save in front of a door, and a level that
 * can't be entered. The constructor begins a game, takes the way to the map and waits until paths
 * can be found, as the walker needs them. WalkTo then brings him to a door, where the dialogue
 * asks whether to go in.
 */
using System;
using System.IO;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;
using Xunit;

namespace Emberwold.Tests;

/// <summary>What may happen to the player's figure between the places of the world map.</summary>
public sealed class WalkerTests : IDisposable
{
    private readonly PlayedGame _game = new();

    public WalkerTests()
    {
        _game.Begin();
        Objects.FindAll<Teleport>().Find(static way => way.Transfer.Scene.SceneName == "TestLevel_GlobalMap")!.OnUse(Player.Instance!);
        Assert.Equal("TestLevel_GlobalMap", _game.Arrive());
        _game.WaitForWays();
        // A fixed seed makes chance fall the same way in each run.
        Chance.Seed(1);
    }

    private static GlobalMapCharacter Walker => GlobalMapCharacter.Instance!;

    private static bool IsAsked => Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!.Interactable;

    [Fact]
    public void The_dead_walk_nowhere_and_are_not_asked()
    {
        Walker.GoTo(FindDoor("TestLevel1"));
        _game.Run(0.3f);
        Player.Instance!.DamageHandler.Damage(1000f);
        _game.Run(0.5f);
        // The place is taken half a second after the blow and compared exactly, so any step in the
        // six seconds that follow fails the test.
        Vector3 place = Walker.Transform.Position;
        Walker.MeetSomebody();
        _game.Run(6f);
        Assert.Equal((place, false, false), (Walker.Transform.Position, IsAsked, ModalWindow.Open != null));
    }

    [Fact]
    public void Whoever_saves_before_a_door_is_asked_there_again()
    {
        WalkTo("TestLevel1");
        _game.SaveAndLoad();
        Assert.Equal(0f, Assets.Load<MixerGroup>("Sounds/Mixer#effects")!.GetTotal().Gain); // nothing of him is heard on the map
        _game.WaitForWays();
        _game.Run(1f);
        Assert.True(IsAsked);
        _game.Click("Go in");
        Assert.Equal("TestLevel1", _game.Arrive());
    }

    [Fact]
    public void Where_a_level_cannot_be_entered_he_walks_on()
    {
        WalkTo("TestLevel1");
        // From here on each insert into this table fails, and the handler below throws on saving
        // as well, so entering the level can't succeed.
        TestDatabase.Run("CREATE TRIGGER Full BEFORE INSERT ON PickUpData BEGIN SELECT RAISE(ABORT, 'disk full'); END");
        EventManager.Instance.OnSaveGame += Fail;
        _game.Click("Go in");
        // He must arrive on the map again, and the walk to another door below shows that he isn't
        // stuck there.
        Assert.Equal("TestLevel_GlobalMap", _game.Arrive());
        EventManager.Instance.OnSaveGame -= Fail;
        Vector3 place = Walker.Transform.Position;
        Walker.GoTo(FindDoor("Quarry"));
        _game.Run(3f);
        Assert.InRange(Vector3.Distance(place, Walker.Transform.Position), 2f, 20f);
        Assert.NotEmpty(_game.TakeErrors());

        static void Fail() => throw new IOException("disk full");
    }

    public void Dispose() => _game.Dispose();

    private static Vector3 FindDoor(string level)
    {
        return Objects.FindAll<GlobalMapEntryPoint>().Find(door => door.Entity.Get<Teleport>()!.Transfer.Scene.SceneName == level)!
            .DestianationPoint.Position;
    }

    private void WalkTo(string level)
    {
        Walker.GoTo(FindDoor(level));
        // Waits up to 200 * 0.25 = 50 seconds of play and stops as soon as the dialogue can be
        // answered.
        for (int i = 0; i < 200 && !IsAsked; i++)
        {
            // A window that opens on the way is answered with no, as it could otherwise hold him
            // up before the door.
            ModalWindow.Open.IfExists()?.NoButton.Click();
            _game.Run(0.25f);
        }

        Assert.True(IsAsked);
    }
}
