/*
 * Works the shipped saves window in a running level: it picks rows, presses the buttons of the
 * dialogue and compares the list with the files on disk. The constructor opens the shipped
 * content, copies the window under a canvas and runs the world so that the rows exist. Open and
 * Click each run the world once after pressing, so the tests see the dialogue already updated.
 * Loading and deleting take a second press, on "Do it", before anything happens.
 */
using System;
using System.Globalization;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>The list of saves and its dialogue, in the running game and in the main menu.</summary>
public sealed class SaveWindowTests : IDisposable
{
    private readonly TestLevels _levels = new();
    private readonly Entity _window;

    public SaveWindowTests()
    {
        // Folders already open stay in front, and the shipped ones are added behind them.
        Assets.Open([.. Assets.Folders, .. ContentFolders.Find()]);
        var screen = new Entity("Screen", withRectangle: true);
        screen.Add<Canvas>();
        _window = Assets.Load<Entity>("Interface/SavesWindow")!.Copy(screen);
        _levels.World.Run(2);
    }

    private string[] Rows
    {
        get => Find("Rows").GetAllInChildren<Toggle>().Select(row => row.Entity.GetInChildren<Text>()!.Content).ToArray();
    }

    [Fact]
    public void A_game_is_saved_under_a_name_loaded_and_deleted()
    {
        Assert.Equal(["Autosave", "Save 1", "Save 2"], Rows.Take(3));
        // The autosave and a hundred slots. The autosave comes first, so a row's index is also its
        // slot number.
        Assert.Equal(101, Rows.Length);

        Open(2);
        Assert.Equal((true, false, false), (CanClick("Save"), CanClick("Load save"), CanClick("Delete save")));
        TextInput name = Find("Save name").Get<TextInput>()!;
        name.Content = "<b>Tower";
        // Typing after Focus must add to the end of what is there: "<b>Tower" and "</b>" make up
        // the name the row shows later, tags included.
        name.Focus();
        World.Current.Input.Type("</b>");
        _levels.World.Run();

        // Enter goes on to the button, and presses it only then.
        World.Current.Input.Type("", Key.Return);
        _levels.World.Run();
        Assert.True(Find("Save").Get<Button>()!.IsFocused);
        Click("Save");
        Assert.EndsWith("\n'<b>Tower</b>' Farm", Rows[2]);
        Assert.False(Find("Dialogue").IsActive);

        // Changed only after saving, so that a loaded game can be told by its money no longer
        // being 1.
        Player.Instance!.Money = 1;
        Open(2);
        Click("Load save");
        Buttons.Click("Do it");
        Assert.True(_levels.Facade.IsLoading);
        _levels.FinishLoading();
        Assert.NotEqual(1, Player.Instance.Money);
    }

    /// <summary>Keys and gamepad go on there.</summary>
    [Fact]
    public void A_slot_is_deleted_from_the_list()
    {
        _levels.Facade.SaveGame(1);
        Open(1);
        Find("Delete save").Get<Button>()!.Focus();
        Click("Delete save");
        // The first press only asks; the file must still be there until it is confirmed.
        Assert.True(PlayerSaveManager.HasSave(1));
        Buttons.Click("Do it");
        Assert.Equal(("Save 1", false), (Rows[1], PlayerSaveManager.HasSave(1)));
        Focus focus = World.Current.GetSystem<InterfaceSystem>().Focus;
        // The row falls back to its bare name, and the focus stands on it visibly instead of being
        // lost with the dialogue.
        Assert.Equal(("Save 1", true), (focus.Current?.Entity.GetInChildren<Text>()!.Content, focus.IsShown));
    }

    [Fact]
    public void The_autosave_is_only_for_loading_and_a_lost_game_for_neither_saving()
    {
        _levels.Facade.SaveGame(0);
        Open(0);
        Assert.Equal((false, true, false), (CanClick("Save"), CanClick("Load save"), CanClick("Delete save")));
        Assert.False(Find("Save name").IsActive);

        // Slot 3 is empty and could otherwise be saved to, as slot 2 is in the first test; only
        // the lost game forbids it.
        Player.Instance!.FailGame();
        Open(3);
        Assert.False(CanClick("Save"));
    }

    /// <summary>The Arabic calendar ends in 2077, and a clock may have been wrong when the game was saved.</summary>
    [Fact]
    public void A_save_that_cannot_be_described_hides_no_other()
    {
        CultureInfo former = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
        try
        {
            _levels.Facade.SaveGame(1);
            File.SetLastWriteTime(PlayerSaveManager.GetSavePath(1) + ".jss.enc", new DateTime(2100, 1, 1));
            // Saved after the date was spoilt: row 1 falls back to its bare name, while row 2
            // behind it still gets its full description.
            _levels.Facade.SaveGame(2);
            Assert.Equal("Save 1", Rows[1]);
            Assert.EndsWith("Farm", Rows[2]);
        }
        finally
        {
            // The culture belongs to the thread and would otherwise reach whatever runs on it
            // next.
            CultureInfo.CurrentCulture = former;
            _levels.World.TakeErrors();
        }

        Assert.Equal(101, Rows.Length);
    }

    [Fact]
    public void A_damaged_save_is_told_and_can_be_deleted()
    {
        _levels.Facade.SaveGame(1);
        // One more byte is enough to make the file unreadable, though it still counts as a save
        // and can be deleted.
        File.AppendAllText(PlayerSaveManager.GetSavePath(1) + ".jss.enc", " ");
        Open(1);
        Click("Load save");
        Buttons.Click("Do it");
        Assert.Single(_levels.World.TakeErrors());
        Assert.True(Find("Failure").IsActive);
        Assert.False(_levels.Facade.IsLoading);

        // Opening the slot again must clear the failure told before.
        Open(1);
        Assert.False(Find("Failure").IsActive);
        Click("Delete save");
        Assert.True(PlayerSaveManager.HasSave(1));
        Buttons.Click("Do it");
        Assert.False(PlayerSaveManager.HasSave(1));
    }

    public void Dispose() => _levels.Dispose();

    private Entity Find(string name) => _window.FindInChildren(name)!;

    private bool CanClick(string button) => Find(button).IsActive && Find(button).Get<Button>()!.Reacts;

    /// <summary>
    /// Takes the slot as an index into the buttons below "Rows", which holds as long as each row
    /// has one button and they stand in slot order.
    /// </summary>
    private void Open(int slot)
    {
        Find("Rows").GetAllInChildren<Button>()[slot].Click();
        _levels.World.Run();
    }

    private void Click(string button)
    {
        Find(button).Get<Button>()!.Click();
        _levels.World.Run();
    }
}
