/*
 * Plays the ways between the valley's map and its levels: doors, ladders, encounters on the road
 * and the saves made on arrival. The constructor begins a new game at the farm for each case.
 * LeaveLevel and LeaveClearing lead out to the map, while WalkTo and Meet lead from it towards a
 * level, and Arrive waits for the end of each transfer. What is compared is usually a place: Stand
 * on the map, PlayedGame.Place in a level. After a change of scene, doors and enemies are looked
 * up again.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Link;
using Emberwold.Vantrel;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Ways over the valley's map, played from a new game on.</summary>
public sealed class JourneyTests : IDisposable
{
    private const string Map = "TestLevel_GlobalMap";

    private readonly PlayedGame _game = new();

    public JourneyTests()
    {
        _game.Begin();
    }

    private static GlobalMapCharacter Walker => GlobalMapCharacter.Instance!;

    private static Vector3 Stand => Walker.Transform.Position;

    [Fact]
    public void Each_place_is_entered_from_the_map_and_left_to_where_it_lies()
    {
        LeaveLevel();
        foreach (string place in new[] { "Quarry", "Sawmill", "Moor", "Adit", "TestLevel1", "Lake" })
        {
            // The two roads are set against each other: the lake's is open for the way to the lake
            // alone, and the quarry's for all the other places. The short run lets the map take
            // this in before he sets off.
            EnablableObject.SetObjectState("roadToTheQuarry", place != "Lake");
            EnablableObject.SetObjectState("roadToTheLake", place == "Lake");
            _game.Run(0.1f);
            WalkTo(Objects.FindAll<GlobalMapEntryPoint>().Find(door => Lead(door) == place)!);
            _game.Click("Go in");
            AssertArrivedAt(place, "Road");
            LeaveLevel();
            // Looked up a second time, because the map has been loaded anew since he went in.
            GlobalMapEntryPoint left = Objects.FindAll<GlobalMapEntryPoint>().Find(door => Lead(door) == place)!;
            Assert.True(left.IsVisible, $"{place} isn't in the list of journeys.");
            Assert.InRange(Vector3.Distance(left.Transform.Position, Stand), 0.9f, 3.2f);
        }
    }

    [Theory]
    [InlineData("Northern hatch", "Ladder north", "Ladder down in the north")]
    [InlineData("Southern hatch", "Ladder south", "Ladder down in the south")]
    public void Ladders_lead_from_the_mine_to_the_moor_and_back(string hatch, string tag, string ladder)
    {
        _game.Travel("Adit");
        Take(hatch, tag);
        AssertArrivedAt("Moor", tag);
        // Starts halfway between the entry point and the ladder, where the hatch was used from the
        // entry point itself. Both ends share one tag, which names the place of arrival in either
        // level.
        Take(ladder, tag, 0.5f);
        AssertArrivedAt("Adit", tag);

        // Those of other levels are gone with them.
        int signs = Objects.FindAll<SceneMarker>().Count;
        Assert.Equal((3, 3), (signs, SceneMarkersPanel.Instance!.Transform.ChildCount));
        LeaveLevel();
        // He came in by ladder and not over the map, so his place there has to follow from the
        // level he leaves.
        Assert.InRange(Vector3.Distance(PlayedGame.Find("Adit's road").Transform.Position, Stand), 0f, 0.5f);
    }

    [Theory]
    [InlineData("Clearing", false)]
    [InlineData("ClearingWolves", false)]
    [InlineData("ClearingRaiders", true)]
    public void After_an_encounter_the_walker_stands_where_he_was_stopped(string encounter, bool isSavedThere)
    {
        Vector3 stopped = Meet(encounter);
        // Counted before the save, to show that the same number stands there after the way through
        // the menu.
        int enemies = FindEnemies().Count;
        if (isSavedThere)
        {
            ApplicationManager.Instance!.SaveGame(1);
            _game.Run(0.5f);
            UIManager.Instance!.CloseAndOpenOptions();
            _game.Click("Exit to main menu");
            _game.Click("Do it");
            _game.Run(0.1f);
            _game.Click("Continue");
            Assert.Equal((encounter, enemies), (_game.Arrive(), FindEnemies().Count));
        }

        LeaveClearing();
        // Holds for the saved case as well, so the place where he was stopped has to be part of
        // the save.
        Assert.Equal(0f, Vector3.Distance(stopped, Stand), 0.1f);
    }

    [Theory]
    [InlineData("ClearingWolves")]
    [InlineData("ClearingRaiders")]
    public void Whoever_waits_by_the_fire_can_be_shot(string encounter)
    {
        Vector3 stopped = Meet(encounter);
        Assert.Equal(2, FindEnemies().Count);
        BagFixture.Carry("AssaultRifle");
        BagFixture.Wear("AssaultRifle");
        _game.Run(2f);
        // Up to 60 shots, at the first enemy left each time. The pattern asks for a list with at
        // least one element, so the loop ends when the last is dead.
        for (int i = 0; i < 60 && FindEnemies() is [TargetScript enemy, ..]; i++)
        {
            _game.ShootAt(enemy.targetObjectTransform!, i);
        }

        Assert.Empty(FindEnemies());
        LeaveClearing();
        Assert.Equal(0f, Vector3.Distance(stopped, Stand), 0.1f);
    }

    /// <summary>From wherever he comes to it. Only whoever goes nearer is noticed.</summary>
    [Fact]
    public void Who_has_a_look_at_raiders_can_look_and_leave()
    {
        Meet("ClearingRaiders");
        foreach (EncounterStartPosition start in Objects.FindAll<EncounterStartPosition>())
        {
            // From each place where he may arrive he looks to the middle for 10 seconds, and
            // nobody may engage him.
            _game.Put(start.Transform.Position, Vector3.Zero);
            _game.Run(10f);
            Assert.DoesNotContain(FindEnemies(), static raider => raider.myAIBaseScript!.IsEngaging);
        }

        // Walks on from the last of these places. That somebody engages him now shows that they
        // were able to notice him.
        _game.Hold(7f, Key.W);
        Assert.Contains(FindEnemies(), static raider => raider.myAIBaseScript!.IsEngaging);
    }

    [Fact]
    public void Who_never_walked_the_map_comes_to_it_by_the_farm()
    {
        // Without this entry the map has no former place for him. He has to appear where the
        // controller of the map stands.
        PlayerSaveManager.RemoveSave("Globalmap character info");
        ApplicationManager.Instance!.LoadEncounter(new Transfer(new SceneReference("Levels/Clearing.scene"), Vector3.Zero, Quaternion.Identity));
        Assert.Equal("Clearing", _game.Arrive());
        LeaveClearing();
        Assert.Equal(0f, Vector3.Distance(GlobalMapController.Instance!.Transform.Position, Stand), 0.2f);
    }

    /// <summary>The pack itself is filled anew each time.</summary>
    [Fact]
    public void What_he_puts_to_a_pack_by_the_road_is_there_at_the_next_meeting()
    {
        MeetWolves();
        PlayedGame.Give("Lantern");
        // The pack is opened before the move, which is given the item but no box to put it in.
        Objects.FindAll<Box>().Find(static box => box.Id == Assets.Load<IDKeyPair>("Mapping/ClearingPack"))!.OnUse(Player.Instance!);
        ItemActions.MoveFromInventoryToDropBag(BagFixture.Find(BagFixture.Bag.Grid, "Lantern"));
        _game.Run(1f);
        MeetWolves();
        Assert.Contains(Objects.FindAll<PickUpItem>(), static thing => thing.Item!.PrefabName == "Lantern");

        void MeetWolves()
        {
            var clearing = new SceneReference("Levels/ClearingWolves.scene");
            ApplicationManager.Instance!.LoadEncounter(new Transfer(clearing, Vector3.Zero, Quaternion.Identity));
            Assert.Equal("ClearingWolves", _game.Arrive());
        }
    }

    /// <summary>Or he would die at once, however often he loads.</summary>
    [Theory]
    [InlineData(0f, 2)]
    [InlineData(100f, 310)]
    public void Who_arrives_dying_is_saved_once_he_is_well_or_has_lived_with_it(float poison, int seconds)
    {
        _game.Travel("Quarry");
        Player player = Player.Instance!;
        // He leaves the Quarry, where the last save was made, with 10 health and full of poison.
        // In the Sawmill neither the save by itself nor the button may replace that save.
        player.DamageHandler.SetCurrentHealth(10f);
        player.ToxicityHandler.Level = 100f;
        _game.Travel("Sawmill");
        ApplicationManager.Instance!.SaveByItself();
        Objects.FindFirst<SaveButton>()!.OnUse(player);
        _game.Run(1f);
        Assert.Equal("Quarry", FindAutosave());

        // Without poison 2 seconds are enough for the new save. With the level at 100 he has to
        // live for 310 seconds first.
        player.ToxicityHandler.Level = poison;
        for (int i = 0; i < seconds; i++)
        {
            // Set back each second, so that the poison can't kill him during the wait.
            player.DamageHandler.SetCurrentHealth(10f);
            _game.Run(1f);
        }

        Assert.Equal("Sawmill", FindAutosave());

        // Slot 0 holds the save made by itself. The place in it tells which level it would lead
        // to.
        static string FindAutosave()
        {
            return ((Transfer)PlayerSaveManager.GetSaveData(ApplicationManager.GetSaveName(0))[SceneLoadManager.PlaceKey]!).Scene.SceneName;
        }
    }

    /// <summary>Below a window, in the middle of a look into the bag or after his death he couldn't answer.</summary>
    [Fact]
    public void On_the_map_only_who_can_answer_is_asked()
    {
        LeaveLevel();
        Walker.GoTo(new Vector3(-2f, 1f, -13f));
        _game.Run(1f);
        UIManager hud = UIManager.Instance!;
        // The first press opens the bag or the palmtop, and the second closes it again. A meeting
        // in between must bring up no question.
        foreach (Key key in new[] { Key.Tab, Key.M })
        {
            Press(key);
            Walker.MeetSomebody();
            Assert.True(ModalWindow.Open == null && !hud.IsVisible, $"He was asked after {key}.");
            Press(key);
        }

        // The palmtop doesn't open over the bag, and the HUD doesn't come back with it.
        Press(Key.Tab);
        Press(Key.M);
        Press(Key.M);
        Assert.True(Inventory.Instance!.isActive && !hud.IsVisible);
        Press(Key.Tab);
        Assert.True(hud.IsVisible);

        // What he has just pressed wasn't meant for a question that he can't have seen yet.
        Press(Key.Down);
        Focus focus = World.Current.GetSystem<InterfaceSystem>().Focus;
        // Kept to compare: when the question is gone, the focus has to be on the same control
        // again and be shown.
        Control? marked = focus.Current;
        Walker.MeetSomebody();
        // Held without the pause that Press makes, so the button falls right after the question
        // has come up and must not answer it. Tab, too, must not open the bag over it.
        _game.Hold(0.1f, Key.GamepadSouth);
        Assert.NotNull(ModalWindow.Open);
        Press(Key.Tab);
        Assert.False(Inventory.Instance!.isActive);
        Press(Key.Escape);
        Assert.True(ModalWindow.Open == null && Time.Scale == 1f);
        Assert.True(marked != null && focus.Current == marked && focus.IsShown);

        hud.FPPlayer.Dead.Start();
        Walker.MeetSomebody();
        Assert.Null(ModalWindow.Open);

        // The second after the key gives windows time to open or close before the next check.
        void Press(Key key)
        {
            _game.Hold(0.1f, key);
            _game.Run(1f);
        }
    }

    public void Dispose() => _game.Dispose();

    private static string Lead(GlobalMapEntryPoint door) => door.Entity.Get<Teleport>()!.Transfer.Scene.SceneName;

    private static EntryPoint FindEntry(string tag) => Objects.FindAll<EntryPoint>().Find(point => point.Tag == tag)!;

    /// <summary>By hand, from where one comes out of it, or from nearer.</summary>
    private void Take(string way, string tag, float nearer = 0f)
    {
        Vector3 end = PlayedGame.Find(way).Transform.Position;
        _game.Put(Vector3.Lerp(FindEntry(tag).Transform.Position, end, nearer), end);
        _game.Hold(0.1f, Key.F);
    }

    private void AssertArrivedAt(string level, string tag)
    {
        Assert.Equal(level, _game.Arrive());
        Transform entry = FindEntry(tag).Transform;
        Assert.True(Vector3.Distance(entry.Position, PlayedGame.Place) < 0.8f, $"{level}: {PlayedGame.Place}");
        // A product of 0.95 allows about 18 degrees between his view and the direction of the
        // entry point.
        Assert.True(Vector3.Dot(entry.Forward, Player.Instance!.FPCamera.Transform.Forward) > 0.95f, level);
    }

    /// <summary>
    /// Those who are hostile to the player and can still be hurt. The dead drop out, so an empty
    /// list means that the fight is won.
    /// </summary>
    private static List<TargetScript> FindEnemies()
    {
        return Objects.FindAll<TargetScript>().FindAll(one =>
            TargetScript.IsEnemies(one, Player.Instance!.TargetScript!) && one.Entity.Get<IDamagable>() is { IsDead: false });
    }

    /// <summary>On his way from the farm the walker is stopped, and has a look. Tells where that was.</summary>
    private Vector3 Meet(string encounter)
    {
        LeaveLevel();
        Walker.GoTo(new Vector3(-2f, 1f, -13f));
        _game.Run(1f);
        // Taken just before the meeting. No time runs until the question is answered, so this is
        // where he is stopped.
        Vector3 stopped = Stand;
        EncounterHolder road = Objects.FindFirst<EncounterHolder>()!;
        int seed = 0;
        // Tries the seeds 1, 2, 3 and so on until the road draws the wanted encounter, which must
        // be one that it can draw.
        do
        {
            Chance.Seed(++seed);
        }
        while (road.Random!.scene.SceneName != encounter);
        // The trial has used up its draw. Seeding again lets MeetSomebody start from the same
        // state and come to the same encounter.
        Chance.Seed(seed);
        Walker.MeetSomebody();
        ModalWindow.Open!.YesButton.Click();
        Assert.Equal(encounter, _game.Arrive());
        return stopped;
    }

    /// <summary>By the way that leads to the map: he uses it, or walks on until he is asked.</summary>
    private void LeaveLevel()
    {
        Teleport way = Objects.FindAll<Teleport>().Find(way => way.Transfer.Scene.SceneName == Map)!;
        Vector3 there = way.Transform.Position;
        bool isAsked = way.Entity.GetInChildren<Link.Link>() != null;
        // The direction from the way to the entry point, laid flat, with a length of 3 where he
        // has to walk into the way and 1.7 where he uses it by hand. He is put on the nearest
        // walkable place there, facing the way.
        Vector3 aside = Vector3.Normalize((FindEntry("Road").Transform.Position - there) with { Y = 0f }) * (isAsked ? 3f : 1.7f);
        _game.WaitForWays().FindNearest(there + aside, 3f, -1, out Vector3 place);
        _game.Put(place, there);
        if (isAsked)
        {
            _game.Hold(1f, Key.W);
            ModalWindow.Open!.YesButton.Click();
        }
        else
        {
            _game.Hold(0.1f, Key.F);
        }

        Assert.Equal(Map, _game.Arrive());
        WaitForWays();
    }

    private void LeaveClearing()
    {
        // Stands him in front of the way out and facing it, so that one second of W is enough to
        // be asked.
        _game.Put(new Vector3(-0.6f, 0.2f, -28f), new Vector3(-0.6f, 1f, -40f));
        _game.Hold(1f, Key.W);
        ModalWindow.Open!.YesButton.Click();
        Assert.Equal(Map, _game.Arrive());
        WaitForWays();
    }

    /// <summary>They come after a few frames. Till then those of the last level are there.</summary>
    private void WaitForWays()
    {
        NavigationSystem ways = World.Current.GetSystem<NavigationSystem>();
        // Waits 20 steps of 0.02 at most, or 0.4 seconds. Both have to be done: the ways joined,
        // and the walker on them.
        for (int i = 0; i < 20 && (ways.IsJoining || !Walker.Entity.Get<NavigationAgent>()!.IsOnMesh); i++)
        {
            _game.Run(0.02f);
        }
    }

    /// <summary>Past everything else, until he is asked there.</summary>
    private void WalkTo(GlobalMapEntryPoint door)
    {
        CanvasGroup question = Objects.FindFirst<GlobalMapTransferDialogue>()!.Entity.Get<CanvasGroup>()!;
        Walker.GoTo(door.DestianationPoint.Position);
        for (int i = 0; i < 200 && !question.Interactable; i++)
        {
            // Somebody met on the road is turned down, so that he walks on to the door. The loop
            // allows 200 steps of 0.25, which are 50 seconds.
            ModalWindow.Open.IfExists()?.NoButton.Click();
            _game.Run(0.25f);
        }

        Assert.True(question.Interactable, $"He never came to {Lead(door)}, but to {Stand}.");
        // The dialogue is the same for all doors, so the distance shows that it was this one that
        // asked, and not another that he passed.
        Assert.True(Vector3.Distance(Stand, door.Transform.Position) < 1.5f, $"On the way to {Lead(door)} he was asked at {Stand}.");
    }
}
