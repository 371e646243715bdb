/*
 * Drives the game through level changes, encounters, saves, reloads and failures, and compares the
 * outcome with the expected one. A test starts a transition through the facade or EventManager,
 * steps the world until loading ends, then looks at the recorded event words, the active level,
 * the player and the save files. TakeEvents empties its record, so each call returns just what
 * happened since the last one. xUnit creates a new instance for each test case, which gives every
 * case its own TestLevels, and Dispose ends it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Saving, loading, changing level and restarting in the headless game, with the order that all savers rely on.</summary>
public sealed class LevelLoadingTests : IDisposable
{
    /// <summary>
    /// What a reload of Farm raises after ReloadStart. Load comes after ChangedFarm, because saved
    /// values can only be applied to objects of the new scene. Nothing is saved on the way.
    /// </summary>
    private const string ReloadOfFarm =
        "StartLoading Freeze Screen BeforeFarm ChangedFarm Load ReloadEnd Unfreeze Final AI NoScreen";

    private readonly TestLevels _levels = new("""{ name: "Walker", components: [ { $type: "GlobalMapCharacter" } ] },""");

    [Fact]
    public void A_change_of_level_saves_on_both_sides_and_arrives_at_the_entry()
    {
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        // Asked for while the way to Mine is already under way, so it must be dropped: neither the
        // events nor the final level show a trip to Farm.
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Farm.scene"), "gate"));
        _levels.FinishLoading();

        // The first Save stores the level that is left, before ChangedMine; the second stores the
        // arrival, after AI. Only the second is followed by Saved.
        Assert.Equal("Freeze Screen BeforeMine Save ChangedMine Unfreeze Final AI Save Saved NoScreen", _levels.TakeEvents());
        // The transfer names just the entry "shaft"; the position and the turn of 90 degrees have
        // to come from that entry in Mine.
        Assert.Equal(("Mine", new Vector3(7f, 0f, 7f)), (TestLevels.ActiveLevel, Player.Instance!.Transform.Position));
        Assert.Equal(90f, Player.Instance.FPCamera.Transform.EulerAngles.Y, 3);
        Assert.Equal("Mine", PlayerSaveManager.GetSaveLocation("autosave"));
    }

    [Fact]
    public void An_encounter_is_not_saved_and_wakes_its_characters_twice()
    {
        _levels.Facade.LoadEncounter(new Transfer(new SceneReference("Levels/Ambush.scene"), Vector3.Zero, Quaternion.Identity));
        _levels.FinishLoading();

        // Compared with an ordinary change, AI comes twice and there is no Save after the arrival.
        // Saved is still raised, but the autosave keeps naming Farm.
        Assert.Equal("Freeze Screen BeforeAmbush Save ChangedAmbush Unfreeze Final AI AI Saved NoScreen", _levels.TakeEvents());
        // The transfer carries Vector3.Zero, so an X of 3 shows that the player isn't simply put
        // where the transfer says.
        Assert.Equal(3f, Player.Instance!.Transform.Position.X);
        Assert.Equal("Farm", PlayerSaveManager.GetSaveLocation("autosave"));
        Assert.Equal((1, 0), (CountItems("Den"), CountItems("Grave")));
    }

    [Fact]
    public void The_way_back_from_an_encounter_puts_the_walker_where_he_was_stopped()
    {
        var stopped = new Vector3(8f, 0f, 6f);
        // Set before the encounter begins. LeaveEncounter is given only a scene, so this place has
        // to be remembered across both loads.
        GlobalMapCharacter.Instance!.Transform.Position = stopped;
        _levels.Facade.LoadEncounter(new Transfer(new SceneReference("Levels/Ambush.scene"), Vector3.Zero, Quaternion.Identity));
        _levels.FinishLoading();
        _levels.Facade.LeaveEncounter(new SceneReference("Levels/Farm.scene"));
        _levels.FinishLoading();

        Assert.Equal(("Farm", stopped), (TestLevels.ActiveLevel, GlobalMapCharacter.Instance!.Transform.Position));
    }

    [Fact]
    public void A_save_without_a_place_is_played_where_the_player_stands_even_while_time_stands_still()
    {
        Entity crate = TestLevels.Crate;
        PlayerSaveManager.RemoveSave("playerLocation");
        // A step of the load that waited for scaled time would never end at scale 0.
        Time.Scale = 0f;
        _levels.Facade.LoadSaveLevel();
        _levels.FinishLoading();

        // ChangedFarm is missing: with no stored location the save is applied to the scene that is
        // already there. The crate fetched before the load must therefore still exist.
        Assert.Equal("StartLoading Freeze Screen BeforeFarm Load Unfreeze Final AI NoScreen", _levels.TakeEvents());
        Assert.True(crate != null);
    }

    [Fact]
    public void A_saved_game_comes_back_from_its_slot()
    {
        TestLevels.Crate.Transform.Position = new Vector3(2f, 0f, 5f);
        Player.Instance!.FPController.SetPosition(new Vector3(0f, 0f, 9f));
        Player.Instance.Money = 20_000_001;
        bool isDone = false;
        // The callback asks for the slot itself, so isDone becomes true only if the slot is
        // written before the callback runs. No frame is run in between, so all this happens within
        // SaveGame.
        _levels.Facade.SaveGame(2, () => isDone = PlayerSaveManager.HasSave(2));
        Assert.True(isDone);
        Assert.Equal("Save Saved", _levels.TakeEvents());

        // Position and money are changed after the save, so the values checked below can only come
        // from slot 2.
        TestLevels.Crate.Transform.Position = Vector3.Zero;
        Player.Instance.Money = 1;
        // TakeSlot makes the slot the game in progress, and RestartGame then plays it; the order
        // can't be swapped.
        ApplicationManager.TakeSlot(2);
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();

        Assert.Equal("ReloadStart " + ReloadOfFarm, _levels.TakeEvents());
        Assert.Equal((new Vector3(2f, 0f, 5f), 9f), (TestLevels.Crate.Transform.Position, Player.Instance.Transform.Position.Z));
        Assert.Equal(20_000_001, Player.Instance.Money);
    }

    [Fact]
    public void A_save_is_told_when_its_slot_has_it()
    {
        bool isThere = false;
        // Notes whether the slot exists at the moment of the event, then throws. The save must
        // survive this, with the exception kept as a single error.
        Action fail = () =>
        {
            isThere = PlayerSaveManager.HasSave(2);
            throw new InvalidOperationException("broken");
        };
        EventManager.Instance.OnGameSaved += fail;
        _levels.Facade.SaveGame(2);
        EventManager.Instance.OnGameSaved -= fail;

        Assert.True(isThere);
        Assert.Single(_levels.World.TakeErrors());
    }

    /// <summary>Without an item database nothing could have been saved there.</summary>
    [Fact]
    public void A_save_in_a_scene_that_is_no_level_is_not_played()
    {
        // Replaces the location that LoadSaveLevel goes by, so the load heads for a scene that
        // can't be played.
        PlayerSaveManager.AddSave("playerLocation", new Transfer(new SceneReference("Levels/Empty.scene"), Vector3.Zero, Quaternion.Identity));
        _levels.Facade.LoadSaveLevel();
        _levels.FinishLoading();

        Assert.True(_levels.Facade.HasLoadFailed);
        Assert.Single(_levels.World.TakeErrors());
    }

    [Fact]
    public void Settings_that_are_changed_after_a_save_was_loaded_are_kept()
    {
        Setting<float> volume = SettingsController.Instance.GetSetting("volume", 1f);
        _levels.Facade.SaveGame(1);
        ApplicationManager.TakeSlot(1);
        // Changed after the slot was taken, so reading the settings anew must give 0.5 and not an
        // earlier value.
        volume.Value = 0.5f;
        PlayerSaveManager.ReloadSettings();

        var settings = PlayerSaveManager.GetSettings<Dictionary<string, object?>>("Settings")!;
        Assert.Equal(0.5f, ((Setting<float>)settings["volume"]!).Value);
    }

    [Fact]
    public void A_restart_takes_the_place_of_a_change_of_level()
    {
        _levels.Facade.SaveGame(1);
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        // Five frames of 0.1 seconds take the change far enough to freeze input and show the
        // screen, but not to its end. The events so far are then thrown away.
        _levels.World.Run(5, 0.1f);
        _levels.TakeEvents();
        ApplicationManager.TakeSlot(1);
        EventManager.Instance.RestartGame();
        _levels.FinishLoading();

        // Unfreeze and NoScreen right after ReloadStart undo what the interrupted change had
        // locked; only then does the reload freeze and show the screen for itself.
        Assert.Equal("ReloadStart Unfreeze NoScreen " + ReloadOfFarm, _levels.TakeEvents());
        Assert.Equal("Farm", TestLevels.ActiveLevel);
    }

    [Theory]
    [InlineData("edited")]
    [InlineData("unreadable")]
    [InlineData("without database")]
    [InlineData("missing")]
    [InlineData("damaged items")]
    [InlineData("strange items")]
    [InlineData("lost level")]
    public void A_damaged_slot_is_refused_and_the_game_goes_on(string damage)
    {
        _levels.Facade.SaveGame(3);
        string file = PlayerSaveManager.GetSavePath(3) + ".jss.enc";
        switch (damage)
        {
            // The stored hash stays as it was, so one added space is enough for a mismatch.
            case "edited":
                File.AppendAllText(file, " ");
                break;
            // The hash is renewed to fit the new text, so the refusal has to come from reading the
            // broken JSON.
            case "unreadable":
                File.WriteAllText(file, "{");
                Preferences.SetText(PlayerSaveManager.HashPath + file, PlayerSaveManager.CalculateMD5Hash("{"));
                break;
            // Leaves the text of the slot in place and removes only its items.
            case "without database":
                ItemDatabase.DeleteSave(3);
                break;
            case "missing":
                PlayerSaveManager.DeleteSave(3);
                break;
            case "damaged items":
                byte[] items = File.ReadAllBytes(ItemDatabase.GetDatabasePath(3));
                // XOR with 7 flips the three lowest bits, so the byte is sure to change while the
                // file keeps its length.
                items[^100] ^= 7;
                File.WriteAllBytes(ItemDatabase.GetDatabasePath(3), items);
                break;
            case "strange items":
                // The database stays readable; what is strange about it is an additional view.
                TestDatabase.Run("CREATE VIEW Endless AS SELECT * FROM PickUpData", slot: 3);
                Preferences.SetText(PlayerSaveManager.HashPath + ItemDatabase.GetDatabasePath(3), "");
                break;
            case "lost level":
                // Text and hash agree again after this, so only the name of the level can give the
                // slot away.
                File.WriteAllText(file, File.ReadAllText(file).Replace("Farm.scene", "Atlantis.scene", StringComparison.Ordinal));
                Preferences.SetText(PlayerSaveManager.HashPath + file, PlayerSaveManager.CalculateMD5Hash(File.ReadAllText(file)));
                break;
        }

        // Gives the game in progress a mark of its own, and the save to slot 4 writes it to the
        // temporary files. Their bytes are kept for comparison.
        PlayerSaveManager.AddSave("running", 1);
        _levels.Facade.SaveGame(4);
        byte[] formerText = PlayerSaveManager.ReadFromTempJson();
        byte[] formerItems = ItemDatabase.ReadTempDatabaseData();

        // The kind of exception differs with the damage, so any will do. What counts is that a
        // refused slot leaves the values in memory, the text and the items of the running game
        // untouched.
        Assert.ThrowsAny<Exception>(() => ApplicationManager.TakeSlot(3));

        Assert.Equal(1, PlayerSaveManager.LoadSave<int>("running"));
        Assert.Equal(formerText, PlayerSaveManager.ReadFromTempJson());
        Assert.Equal(formerItems, ItemDatabase.ReadTempDatabaseData());
    }

    /// <summary>The autosave would write over it.</summary>
    [Theory]
    [InlineData("temp.bytes.jss.enc")]
    [InlineData("temp.db")]
    public void A_game_in_progress_that_another_program_holds_is_not_taken_for_damaged(string file)
    {
        // Slot 0 gets the old sum, and the later save to slot 1 leaves 20,000,001 in the game in
        // progress. Had PrepareToContinue fallen back on slot 0, the last check would find the old
        // sum.
        _levels.Facade.SaveGame(0);
        Player.Instance!.Money = 20_000_001;
        _levels.Facade.SaveGame(1);
        // FileShare.None keeps others from opening the file until the using block ends. Continuing
        // must fail meanwhile and work afterwards with the same data.
        using (new FileStream(PlayerSaveManager.GetSaveFolder() + file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Assert.False(ApplicationManager.PrepareToContinue());
        }

        Assert.True(ApplicationManager.PrepareToContinue());
        Assert.Equal(20_000_001, PlayerSaveManager.LoadSave<int>("playermoney"));
        _levels.World.TakeErrors();
    }

    [Fact]
    public void A_save_without_its_items_is_none()
    {
        PickUpItem cartridges = new Entity("Cartridges").Add<PickUpItem>();
        cartridges.Initialize(TestItems.Ammo(7));
        PickUpManager.Instance!.RegisterPickupItem(cartridges);
        _levels.Facade.SaveGame(1);
        // Makes every insert into PickUpData fail from now on, as a full disk would, so the second
        // save can't store its items.
        TestDatabase.Run("CREATE TRIGGER Full BEFORE INSERT ON PickUpData BEGIN SELECT RAISE(ABORT, 'disk full'); END");
        Player.Instance!.Money = 5;
        _levels.Facade.SaveGame(1);

        Assert.True(PlayerSaveManager.HasLastWriteFailed);
        Assert.NotEmpty(_levels.World.TakeErrors());
        // The seven rounds of the first save are still there, so the failed save must not have
        // removed the old rows for good.
        Assert.Equal(7, SQLite.Instance.GetPickUp("Farm", false).Single().Item.Count);
        ApplicationManager.TakeSlot(1);
        // A sum of 5 would mean that the text of the failed save had reached slot 1 without its
        // items.
        Assert.NotEqual(5, PlayerSaveManager.LoadSave<int>("playermoney"));
    }

    [Fact]
    public void One_subscriber_that_fails_does_not_end_a_load()
    {
        Action fail = () => throw new InvalidOperationException("broken");
        // Wraps the same failure to fit an event with an argument. Each of the two events fails
        // once, which makes the two errors counted at the end.
        Action<Transfer> failToo = _ => fail();
        EventManager.Instance.OnLoadFinalStage += fail;
        EventManager.Instance.OnSceneChanged += failToo;
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        _levels.FinishLoading();
        EventManager.Instance.OnLoadFinalStage -= fail;
        EventManager.Instance.OnSceneChanged -= failToo;

        Assert.EndsWith("Final AI Save Saved NoScreen", _levels.TakeEvents());
        Assert.Equal(2, _levels.World.TakeErrors().Count);
    }

    [Fact]
    public void Who_wakes_with_the_level_is_awake_before_the_arrival_is_saved()
    {
        string order = "";
        // The routine starts with the AI event and makes its mark a frame later, so the arrival
        // may only be saved after that frame.
        Action wake = () => _levels.Facade.StartRoutine(Wake());
        Action save = () => order += "saved ";
        EventManager.Instance.OnStartAI += wake;
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        EventManager.Instance.OnSaveGame += save;
        _levels.FinishLoading();
        EventManager.Instance.OnStartAI -= wake;
        EventManager.Instance.OnSaveGame -= save;

        // The first "saved" belongs to leaving Farm, the second to arriving in Mine.
        Assert.Equal("saved awake saved ", order);

        IEnumerator<Wait> Wake()
        {
            yield return Wait.NextFrame;
            order += "awake ";
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_way_that_begins_at_the_arrival_is_taken_after_it(bool isSave)
    {
        if (isSave)
        {
            _levels.Facade.SaveGame(1);
            EventManager.Instance.RestartGame();
        }
        else
        {
            _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Farm.scene"), "gate"));
        }

        _levels.World.Run();
        // Stops at the first frame in which LevelLoading is false, the earliest moment for a new
        // request. The limit of 200 steps, 20 seconds in all, keeps a stuck load from hanging the
        // test.
        for (int i = 0; i < 200 && SceneLoadManager.Instance.LevelLoading; i++)
        {
            _levels.World.Run(1, 0.1f);
        }

        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        _levels.FinishLoading();
        // Gives a request that had to wait two frames to begin; the second FinishLoading then sees
        // it through.
        _levels.World.Run(2);
        _levels.FinishLoading();
        Assert.Equal("Mine", TestLevels.ActiveLevel);
    }

    [Fact]
    public void Leaving_for_the_menu_while_a_level_loads_frees_the_next_game()
    {
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        _levels.World.Run(2);
        // Called two frames into the change, while the load is still running. Input, the loading
        // flag and the splash screen must all be released, or the next game would start locked.
        ApplicationManager.LeaveForMenu();
        _levels.World.Run(2);

        Assert.Equal("MainMenu", TestLevels.ActiveLevel);
        Assert.False(EventManager.Instance.IsInputFreezed || SceneLoadManager.Instance.LevelLoading || SceneLoadManager.SplashScreenIsVisible);
    }

    [Fact]
    public void A_level_that_fails_leads_to_the_menu_and_leaves_nothing_locked()
    {
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Nowhere.scene"), "gate"));
        // A level that can't be found is refused before anything is frozen or shown: one error and
        // not a single event.
        Assert.Equal(("", 1), (_levels.TakeEvents(), _levels.World.TakeErrors().Count));

        // This one does get under way and fails later, so the locks it has set must be undone
        // before the menu appears.
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Broken.scene"), "gate"));
        _levels.FinishLoading();

        Assert.Equal((false, false), (EventManager.Instance.IsInputFreezed, SceneLoadManager.Instance.LevelLoading));
        _levels.World.Run(2);
        Assert.Equal(("MainMenu", true), (TestLevels.ActiveLevel, Player.Instance == null));
        Assert.EndsWith("Unfreeze NoScreen", _levels.TakeEvents());
        Assert.Equal(2, _levels.World.TakeErrors().Count);
    }

    [Fact]
    public void Without_an_item_database_no_game_is_played()
    {
        // Removes the default database as well as the working copy, so there is nothing left to
        // play with. Mine is then loaded directly through the scenes, without the facade and its
        // saving.
        File.Delete(ItemDatabase.DefaultDBPath);
        ItemDatabase.ClearTemp();
        _levels.World.World.Scenes.Load("Mine");
        _levels.World.Run(3);
        _levels.Facade.LoadSaveLevel();
        _levels.FinishLoading();

        Assert.Equal((true, false), (_levels.Facade.HasLoadFailed, EventManager.Instance.IsInputFreezed));
        Assert.Contains("IOException: There is no item database to play with.", _levels.World.TakeErrors());
    }

    [Fact]
    public void A_level_that_cannot_be_saved_is_not_left()
    {
        PickUpItem cartridges = new Entity("Cartridges").Add<PickUpItem>();
        cartridges.Initialize(TestItems.Ammo(7));
        PickUpManager.Instance!.RegisterPickupItem(cartridges);
        string obstacle = SafeFile.Beside(PlayerSaveManager.SavePath + ".jss.enc");
        // A directory now sits where SafeFile puts its neighbouring file, so the text of the save
        // can't be written.
        Directory.CreateDirectory(obstacle);
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        _levels.FinishLoading();
        // Save is raised but ChangedMine is not: the failure is noticed before Farm is unloaded,
        // so the item still exists and the player is free again.
        Assert.Equal(("Farm", true, "Freeze Screen BeforeMine Save Unfreeze NoScreen"), (TestLevels.ActiveLevel, cartridges != null, _levels.TakeEvents()));
        Assert.Contains("IOException: The level can't be left, because it can't be saved.", _levels.World.TakeErrors());

        // With the obstacle gone the same change succeeds, and the item that was kept is stored
        // under Farm with its count of 7.
        Directory.Delete(obstacle);
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        _levels.FinishLoading();
        Assert.Equal(("Mine", 7), (TestLevels.ActiveLevel, SQLite.Instance.GetPickUp("Farm", false).Single().Item.Count));
    }

    [Fact]
    public void An_arrival_that_cannot_be_saved_is_not_told_as_saved()
    {
        // Blocks only slot 0, not the game in progress. Leaving Farm therefore works, and just the
        // save after the arrival fails, so Saved must not be raised.
        Directory.CreateDirectory(SafeFile.Beside(PlayerSaveManager.GetSavePath(0) + ".jss.enc"));
        _levels.Facade.ChangeLevel(new Transfer(new SceneReference("Levels/Mine.scene"), "shaft"));
        _levels.FinishLoading();

        Assert.EndsWith("Final AI Save NoScreen", _levels.TakeEvents());
        Assert.StartsWith("Error while saving ", Assert.Single(_levels.World.TakeErrors()));
    }

    [Fact]
    public void A_save_that_cannot_be_written_is_told_and_changes_no_slot()
    {
        File.WriteAllText(Path.Combine(Assets.Folders[0], "Screen.object"), """
            { components: [{ $type: "UIManager", fadeText: "#notice" }], children: [{ id: "notice", rect: {}, components: [{ $type: "FadeText" }] }] }
            """);
        // Puts a UIManager with a text into the scene, so that the message to the player can be
        // read back.
        Assets.Load<Entity>("Screen")!.Copy();
        _levels.Facade.SaveGame(5);
        byte[] slot = File.ReadAllBytes(PlayerSaveManager.GetSavePath(5) + ".jss.enc");
        // Placed after the first save, which has to succeed so that slot 5 has bytes to compare.
        Directory.CreateDirectory(SafeFile.Beside(PlayerSaveManager.SavePath + ".jss.enc"));
        bool isDone = false;
        // The callback tells that the save is over, not that it succeeded: it must run here too,
        // or whoever waits for it would wait forever.
        _levels.Facade.SaveGame(5, () => isDone = true);

        Assert.Equal((true, "Error while saving game"), (isDone, Objects.FindFirst<FadeText>()!.Content));
        Assert.Equal(slot, File.ReadAllBytes(PlayerSaveManager.GetSavePath(5) + ".jss.enc"));
        Assert.NotEmpty(_levels.World.TakeErrors());
    }

    public void Dispose() => _levels.Dispose();

    /// <summary>What a save from elsewhere may have in the place of what the game writes.</summary>
    [Theory]
    [InlineData("Game items save data", "5")]
    [InlineData("crate", """{"position":{"x":1,"y":2,"z":3},"rotation":{"x":0,"y":0,"z":0,"w":0}}""")]
    [InlineData("crate", """{"position":{"x":2e9,"y":2,"z":3},"rotation":{"x":0,"y":0,"z":0,"w":1}}""")]
    [InlineData("hp", 2e9f)]
    public void A_level_is_sound_whatever_the_save_says(string key, object nonsense)
    {
        _levels.Facade.SaveGame(1);
        // The crate's key is known only at run time, so "crate" stands for it in the data and is
        // replaced by its SaveKey and the suffix for its position. Other keys are used as given.
        PlayerSaveManager.AddSave(key == "crate" ? TestLevels.Crate.Get<SaveKey>()!.Key + " world position" : key, nonsense);
        _levels.Facade.LoadSaveLevel();
        _levels.FinishLoading();
        // Saves once more to show that the nonsense hasn't spread to the level in a form that
        // can't be written.
        _levels.Facade.SaveGame(1);

        Assert.False(PlayerSaveManager.HasLastWriteFailed);
        // Refused values leave the crate at its place in the level. A health of 2e9 has to end up
        // between 0 and the maximum.
        Assert.Equal(new Vector3(1f, 0f, 0f), TestLevels.Crate.Transform.Position);
        Assert.InRange(Player.Instance!.DamageHandler.CurrentHealth, 0f, Player.Instance.DamageHandler.MaxHealth);
    }

    /// <summary>
    /// The named entity must exist and have a Box; otherwise the call throws and the test fails.
    /// </summary>
    private static int CountItems(string box) => Objects.FindByName(box)!.Get<Box>()!.ItemsCount;
}
