/*
 * Sends whole games to the cloud and back, through PelSaveDataHandler directly and through the
 * window that lists them. The cloud is a folder beside the local saves, so a test can delete all
 * local data and still load. Answers come by callback, and Wait runs the game briefly until one is
 * there. OpenWindow prepares a list with one saved game called "first". Much of this guards the
 * game in progress: a refused load or save must leave it untouched.
 */
using System;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class CloudSaveTests : IDisposable
{
    private readonly PlayedGame _game = new();
    private readonly PelSaveDataHandler _handler = new();

    public CloudSaveTests() => MainThreadExecutor.Init();

    /// <summary>
    /// Lies outside PersistentData.Folder, so deleting that folder doesn't reach it.
    /// </summary>
    private static string Cloud => PersistentData.Folder + " cloud";

    [Fact]
    public void A_game_comes_back_from_the_cloud_after_all_else_is_deleted()
    {
        _game.Begin();
        Player.Instance!.Money = 1234;
        // One thing is taken from the level and one added, so the load must restore the level as
        // well as the player.
        Objects.Destroy(FindLoose("Bread")!.Entity);
        PickUpManager.Instance!.GetPickUp(Inventory.AllItems.First(item => item.PrefabName == "Carbine").Copy(1));
        _game.Run(0.1f);
        // A name with a path in it: the handler has to keep it for the list, while the file gets a
        // name of hexadecimal digits and stays in the folder.
        Assert.True(Wait(done => _handler.CreateSave("../my game", done)));
        Assert.True(Wait(done => _handler.CreateSave("second", done)));
        // Changed after both saves, so 1234 can only come from the cloud.
        Player.Instance!.Money = 1;

        ApplicationManager.LeaveForMenu();
        _game.Run(1f);
        Directory.Delete(PersistentData.Folder, recursive: true);
        // Nothing kept in memory from the former session may help the load that follows.
        TestSaves.Restart();

        SaveDataHandler.SaveData[] saves = [];
        _handler.GetSaves(found => saves = [.. found!]);
        _game.Run(0.1f);
        Assert.Equal(["../my game", "second"], saves.Select(save => save.Name).Order());
        Assert.All(Directory.GetFiles(Cloud), file => Assert.Matches("^[0-9A-F]+.save$", Path.GetFileName(file)));

        Assert.True(Wait(done => saves.Single(save => save.Name == "second").OnLoad(done)));
        Assert.Equal("TestLevel1", _game.Arrive());
        Assert.Equal(1234, Player.Instance!.Money);
        Assert.Equal((true, false), (FindLoose("Carbine") is not null, FindLoose("Bread") is not null));

        Assert.True(Wait(done => saves.Single(save => save.Name == "second").OnDelete(done)));
        // Deleting "second" leaves the other game alone.
        Assert.Single(Directory.GetFiles(Cloud));
    }

    [Fact]
    public void What_cannot_be_played_replaces_nothing()
    {
        _game.Begin();
        byte[] whole = ApplicationManager.GetTempSaveData();
        byte[] damaged = [.. whole];
        // Keeps the length and clears the second half, so a check of the size alone wouldn't
        // notice.
        damaged.AsSpan(damaged.Length / 2).Clear();
        // Packed properly, but with no game in it: unpacking succeeds and the refusal has to come
        // from the content.
        byte[] empty = CloudSaveHelper.CompressFiles("{ }"u8.ToArray(), ItemDatabase.ReadTempDatabaseData());
        byte[] negative = [0, 0, 0, 0, 255, 255, 255, 255, .. new byte[20]];
        foreach (byte[] data in new[] { [], new byte[11], whole[..^1], negative, damaged, empty })
        {
            Assert.False(Wait(done => _handler.LoadData(data, done)));
            // Compared after each attempt, as a load that fails halfway could already have
            // replaced the temporary save. The player must also still be in his level.
            Assert.Equal(whole, ApplicationManager.GetTempSaveData());
            Assert.NotNull(Player.Instance);
        }
    }

    [Fact]
    public void The_dead_leave_a_saved_game_as_it_is()
    {
        _game.Begin();
        Assert.True(Wait(done => _handler.CreateSave("alive", done)));
        Player.Instance!.FPPlayer.Dead.TryStart();

        Assert.False(Wait(done => _handler.CreateSave("alive", done)));
        // The save must be refused before the dead player's state is written, or his health would
        // be stored as 0.
        Assert.NotEqual(0f, PlayerSaveManager.LoadSave<float>("hp"));
    }

    [Fact]
    public void A_game_gives_way_to_another_of_its_name_only_if_the_player_says_so()
    {
        CloudSaveLoadWindow window = OpenWindow();
        byte[] first = File.ReadAllBytes(Directory.GetFiles(Cloud)[0]);
        // Makes the new save differ from the old, so equal bytes prove that nothing was written.
        Player.Instance!.Money += 1;
        window.OnSaveNameChanged("first");
        window.OnCreateSaveButton();
        _game.Run(1f);
        // A name that is taken only brings up the question; the file changes after the click on
        // Yes. Then there must still be a single file, so the game was replaced and not added.
        Assert.Equal(first, File.ReadAllBytes(Directory.GetFiles(Cloud)[0]));

        PlayedGame.Find("Overwrite question").FindInChildren("Yes to saved game")!.Get<Button>()!.Click();
        _game.Run(1f);
        Assert.NotEqual(first, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Cloud))));
    }

    /// <summary>
    /// After Return in the name field the focus moves on to the button that creates the save. After
    /// overwriting, which starts from a row of the list, it must rest on a button again and be
    /// shown, or keys and gamepad would have nowhere to go on from.
    /// </summary>
    [Fact]
    public void Keys_and_gamepad_go_on_from_a_name_and_from_a_game_that_was_written_over()
    {
        OpenWindow();
        Focus focus = World.Current.GetSystem<InterfaceSystem>().Focus;
        PlayedGame.Find("New cloud save").Get<Button>()!.Click();
        _game.Run(1f);
        PlayedGame.Find("Cloud save name").Get<TextInput>()!.Focus();
        World.Current.Input.Type("second");
        _game.Run(0.1f);
        World.Current.Input.Type("", Key.Return);
        _game.Run(0.1f);
        Assert.Equal(("Create cloud save", true), (focus.Current?.Entity.Name, focus.IsShown));

        PlayedGame.Find("Cancel cloud save").Get<Button>()!.Click();
        Button row = Objects.FindFirst<CloudSaveLoadItem>()!.Entity.GetInChildren<Button>()!;
        row.Focus();
        row.Click();
        PlayedGame.Find("Overwrite question").FindInChildren("Yes to saved game")!.Get<Button>()!.Click();
        _game.Run(1f);
        Assert.Equal(("New cloud save", true), (focus.Current?.Entity.Name, focus.IsShown));
    }

    [Fact]
    public void A_list_that_cannot_be_fetched_again_stays()
    {
        CloudSaveLoadWindow window = OpenWindow();
        IGameServices former = GameServices.Current;
        GameServices.Current = new OfflineServices();
        bool isComplete = false;
        window.UpdateSaves(() => isComplete = true);
        _game.Run(0.1f);
        // Put back before the first assertion, so a failure here doesn't leave the other tests
        // offline.
        GameServices.Current = former;
        // The failed fetch logs exactly one error. The window still reports completion, keeps the
        // old row and shows its failure message.
        Assert.Single(_game.TakeErrors());

        Assert.True(isComplete);
        Assert.Single(Objects.FindAll<CloudSaveLoadItem>());
        Assert.True(PlayedGame.Find("Cloud failure").IsActive);
    }

    /// <summary>
    /// Letters without accents, digits, hyphen and underscore pass. An empty name, a space, an
    /// accent, dots and slashes don't. The window is stricter here than the handler, which took
    /// "../my game" above.
    /// </summary>
    [Theory]
    [InlineData("save_1", true)]
    [InlineData("My-Save", true)]
    [InlineData("2024", true)]
    [InlineData("", false)]
    [InlineData("save 1", false)]
    [InlineData("café", false)]
    [InlineData("../save", false)]
    public void Names_are_plain(string name, bool isProper) => Assert.Equal(isProper, CloudSaveLoadWindow.IsProperName(name));

    public void Dispose()
    {
        // Worked out before the game is disposed, as the path depends on PersistentData.Folder.
        string cloud = Cloud;
        _game.Dispose();
        if (Directory.Exists(cloud))
        {
            Directory.Delete(cloud, recursive: true);
        }
    }

    private static PickUpItem? FindLoose(string item) => Objects.FindAll<PickUpItem>().Find(thing => thing.Item?.PrefabName == item);

    /// <summary>With one game in its list.</summary>
    private CloudSaveLoadWindow OpenWindow()
    {
        _game.Begin();
        Assert.True(Wait(done => _handler.CreateSave("first", done)));
        var screen = new Entity("Screen", withRectangle: true);
        screen.Add<Canvas>();
        CloudSaveLoadWindow window = Assets.Load<Entity>("Interface/CloudSavesWindow")!.Copy(screen).Get<CloudSaveLoadWindow>()!;
        GameServices.Current.Start();
        window.Init(asLoad: false);
        _game.Run(1f);
        return window;
    }

    /// <summary>
    /// Starts an action, gives it 0.1 seconds and returns what it answered. The answer starts as
    /// null, so a callback that never came throws here and isn't mistaken for a refusal.
    /// </summary>
    private bool Wait(Action<Action<bool>> act)
    {
        bool? answer = null;
        act(wentThrough => answer = wentThrough);
        _game.Run(0.1f);
        return answer!.Value;
    }
}
