/*
 * Tests how PlayerSaveManager keeps values, slots, settings and pictures in files, and what it
 * does when these are damaged, locked, moved or old. AddSave sets a value, WriteSave writes the
 * working save, and CloneTempSaveTo copies that to a slot with true or brings the slot back with
 * false. The manager is static, so a test calls Restart or Reload before it reads, to be sure that
 * the values come from the disk. Errors that are logged and not thrown are fetched from the
 * TestWorld.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Emberwold.Engine;
using Newtonsoft.Json;
using Xunit;

namespace Emberwold.Tests;

public sealed class PlayerSaveManagerTests : IDisposable
{
    private readonly TestSaves _saves = new();
    private readonly TestWorld _world = new();

    /// <summary>
    /// The first text of each pair only names the damage, the second is what the file holds. The
    /// nesting of 100,000 levels is there because a reader that follows it without a limit runs out
    /// of stack, which .NET can't catch.
    /// </summary>
    public static TheoryData<string, string> Unreadable => new()
    {
        { "cut off", """{"$type":"Dictionary[string,object]","hp":5""" },
        { "an unknown type", """{"$type":"Dictionary[string,object]","hp":{"$type":"System.IO.FileInfo"}}""" },
        { "another root", """{"$type":"List[int]","$values":[1]}""" },
        { "endless nesting", string.Concat(Enumerable.Repeat("""{"a":""", 100_000)) },
        { "a number beyond all", """{"$type":"List[int]","$values":[1e999]}""" },
        { "empty", "" },
    };

    private static string SlotFile => PlayerSaveManager.GetSavePath(3) + ".jss.enc";

    [Fact]
    public void Every_kind_of_value_comes_back_from_the_file()
    {
        PlayerSaveManager.AddSave("int", 7);
        PlayerSaveManager.AddSave("float", 0.1f);
        // A whole number such as 3 looks like an int in JSON, so this one shows that the kind of
        // number is kept too.
        PlayerSaveManager.AddSave("whole float", 3f);
        PlayerSaveManager.AddSave("enum", DayOfWeek.Friday);
        PlayerSaveManager.AddSave("text", "Перед боем");
        PlayerSaveManager.AddSave("bool", true);
        PlayerSaveManager.AddSave("none", null);
        PlayerSaveManager.AddSave("numbers", new Dictionary<string, int> { ["a"] = 1 });
        PlayerSaveManager.AddSave("place", new Transfer(new SceneReference("Levels/Farm.scene"), Vector3.One, Quaternion.Identity));
        PlayerSaveManager.WriteSave();

        TestSaves.Restart();

        Assert.Equal((7, 0.1f, 3f), (Load<int>("int"), Load<float>("float"), Load<float>("whole float")));
        Assert.Equal((DayOfWeek.Friday, "Перед боем", true), (Load<DayOfWeek>("enum"), Load<string>("text"), Load<bool>("bool")));
        // Both a stored null and a key that was never added give the default of the type that is
        // asked for.
        Assert.Equal((null, 0, 1), (Load<Transfer>("none"), Load<int>("missing"), Load<Dictionary<string, int>>("numbers")!["a"]));
        Assert.Equal(("Farm", Vector3.One), (Load<Transfer>("place")!.Scene.SceneName, Load<Transfer>("place")!.Position));
        // A value of another type throws and is not passed off as missing.
        Assert.Throws<InvalidCastException>(() => Load<SceneReference>("place"));
    }

    [Theory]
    [MemberData(nameof(Unreadable), DisableDiscoveryEnumeration = true)]
    public void A_damaged_working_save_reads_as_none_and_stays_on_the_disk(string damage, string text)
    {
        string file = PlayerSaveManager.SavePath + ".jss.enc";
        File.WriteAllText(file, text);

        PlayerSaveManager.Reload();

        Assert.StartsWith("Error while loading save: ", Assert.Single(_world.TakeErrors()));
        // The name of the damage stands on both sides only to show in the message which case
        // failed. The text must be unchanged, so reading may not replace a file it can't
        // understand.
        Assert.Equal((damage, false, text), (damage, PlayerSaveManager.HasKey("hp"), File.ReadAllText(file)));
    }

    [Fact]
    public void A_slot_comes_back_only_as_it_was_saved()
    {
        SaveTo(2, "second");
        SaveTo(3, "third");
        string saved = File.ReadAllText(SlotFile);
        // Makes "running" the working save, which no refused slot may replace.
        SaveTo(0, "running");
        // In turn: the last character is missing, the intact file of another slot lies in its
        // place, the file is empty, and the hash in the preferences is another one. The second
        // shows that a valid save counts only in its own slot.
        Action[] damages =
        [
            () => File.WriteAllText(SlotFile, saved[..^1]),
            () => File.Copy(PlayerSaveManager.GetSavePath(2) + ".jss.enc", SlotFile, overwrite: true),
            () => File.WriteAllText(SlotFile, ""),
            () => Preferences.SetText(PlayerSaveManager.HashPath + SlotFile, "0123"),
        ];
        foreach (Action damage in damages)
        {
            damage();
            Assert.Equal("Hash error", Assert.Throws<InvalidDataException>(() => PlayerSaveManager.CloneTempSaveTo(3, false)).Message);
        }

        File.Delete(SlotFile);
        // A missing file has its own exception and is not reported as a hash error.
        Assert.Throws<FileNotFoundException>(() => PlayerSaveManager.CloneTempSaveTo(3, false));
        PlayerSaveManager.Reload();
        Assert.Equal("running", Load<string>("save_name"));

        // Slot 2 was only copied from, so it must still load.
        PlayerSaveManager.CloneTempSaveTo(2, false);
        PlayerSaveManager.Reload();
        Assert.Equal("second", Load<string>("save_name"));
        Assert.Equal("second", PlayerSaveManager.GetSaveName("save_2"));
    }

    [Fact]
    public void Saves_can_be_played_where_their_folder_was_moved_to_and_back()
    {
        string home = PersistentData.Folder;
        SaveTo(2, "at home");
        MoveFolder(home + "-moved");
        PlayerSaveManager.CloneTempSaveTo(2, false);

        // Slot 2 gets new content here and then returns to the path where "at home" was saved.
        // What was remembered for that path must not get it refused.
        SaveTo(2, "away");
        MoveFolder(home);
        PlayerSaveManager.CloneTempSaveTo(2, false);

        // A single blank is still found out, so accepting a moved folder doesn't switch off the
        // check.
        File.AppendAllText(PlayerSaveManager.GetSavePath(2) + ".jss.enc", " ");
        Assert.Throws<InvalidDataException>(() => PlayerSaveManager.CloneTempSaveTo(2, false));
    }

    [Fact]
    public void A_write_that_fails_is_remembered_and_keeps_the_old_file()
    {
        SaveTo(3, "old");
        // A directory with the name of the file that SafeFile puts beside the target makes the
        // write fail before the target is touched.
        string obstacle = SafeFile.Beside(PlayerSaveManager.SavePath + ".jss.enc");
        Directory.CreateDirectory(obstacle);
        PlayerSaveManager.AddSave("save_name", "new");
        PlayerSaveManager.WriteSave();
        Directory.Delete(obstacle);

        Assert.True(PlayerSaveManager.HasLastWriteFailed);
        Assert.StartsWith("Error: ", Assert.Single(_world.TakeErrors()));
        TestSaves.Restart();
        Assert.Equal("old", Load<string>("save_name"));
    }

    [Fact]
    public void One_value_that_cannot_be_written_does_not_keep_the_others_from_being_saved()
    {
        PlayerSaveManager.AddSave("quest", "begun");
        SaveTo(3, "old");
        // Given directly, the value is refused at once. Within a list it gets past AddSave and
        // fails only when the save is written.
        Assert.Throws<JsonSerializationException>(() => PlayerSaveManager.AddSave("stranger", this));
        PlayerSaveManager.AddSave("stranger", new List<object> { this });
        PlayerSaveManager.AddSave("quest", new List<object> { this });
        SaveTo(3, "new");

        Assert.False(PlayerSaveManager.HasLastWriteFailed);
        Assert.Contains(_world.TakeErrors(), error => error.StartsWith("'stranger' can't be saved: ", StringComparison.Ordinal));
        TestSaves.Restart();
        // "quest" falls back to "begun", the last value that could be written. "stranger" never
        // had one, so its key is missing.
        Assert.Equal(("new", "begun", false), (Load<string>("save_name"), Load<string>("quest"), PlayerSaveManager.HasKey("stranger")));
    }

    [Fact]
    public void Settings_are_written_at_every_change()
    {
        PlayerSaveManager.UpdateSettings("buttons", new List<float> { 1f });
        // GetSettings gives the stored list itself, so Add changes the settings. The call without
        // arguments then writes them.
        PlayerSaveManager.GetSettings<List<float>>("buttons")!.Add(2f);
        PlayerSaveManager.UpdateSettings();

        TestSaves.Restart();

        Assert.Equal([1f, 2f], PlayerSaveManager.GetSettings<List<float>>("buttons")!);
        Assert.Throws<InvalidCastException>(() => PlayerSaveManager.GetSettings<string>("buttons"));
        // Settings and saved values are kept apart, so the same key isn't found among the saves.
        Assert.False(PlayerSaveManager.HasKey("buttons"));
    }

    [Fact]
    public void Settings_that_another_program_holds_are_not_written_over()
    {
        PlayerSaveManager.UpdateSettings("buttons", 1);
        // FileShare.None keeps all others from opening the file, so Reload can't read the
        // settings.
        using (new FileStream(PlayerSaveManager.SettingsPath + ".jss.enc", FileMode.Open, FileAccess.Read, FileShare.None))
        {
            PlayerSaveManager.Reload();
            PlayerSaveManager.UpdateSettings("sound", 2);
        }

        // The file is free again, but the settings in memory were never read. Writing them now
        // would lose "buttons", so this change must not reach the disk either.
        PlayerSaveManager.UpdateSettings("sound", 3);
        Assert.NotEmpty(_world.TakeErrors());
        TestSaves.Restart();

        // Convert takes an int as well as a long, whichever the number comes back as.
        Assert.Equal(1, Convert.ToInt32(PlayerSaveManager.GetSettings<object>("buttons")));
    }

    [Fact]
    public void A_binary_save_of_an_older_build_is_read_where_there_is_no_other()
    {
        // The binary save lies at the bare path, without the ending .jss.enc of the newer files.
        File.Copy(Path.Combine(Project.Root, "tests/App/OldSave.bytes"), PlayerSaveManager.SavePath);

        TestSaves.Restart();

        Assert.Equal(("Перед боем", 87.5f, 120), (Load<string>("save_name"), Load<float>("hp"), Load<int>("playermoney")));
        Assert.Equal(("TestLevel1", new Vector3(1f, 2f, 3f)), (Load<Transfer>("playerLocation")!.Scene.SceneName, Load<Transfer>("playerLocation")!.Position));
        Assert.Equal(["a", "b"], Load<List<string>>("visited")!);
        Assert.Equal((5, 7), (Load<Dictionary<string, int>>("levels")!["x"], Load<HashSet<int>>("set")!.Single()));
        Assert.False(PlayerSaveManager.HasKey("hunger"));

        // Once both files exist, the newer one counts: hp is 50 and no longer 87.5.
        PlayerSaveManager.AddSave("hp", 50f);
        PlayerSaveManager.WriteSave();
        TestSaves.Restart();
        Assert.Equal(50f, Load<float>("hp"));
        File.Delete(PlayerSaveManager.SavePath + ".jss.enc");

        byte[] bytes = File.ReadAllBytes(PlayerSaveManager.SavePath);
        // With the newer file gone the binary one is read again. Cut short by 200 bytes, it must
        // count as no save and log one error.
        File.WriteAllBytes(PlayerSaveManager.SavePath, bytes[..^200]);
        TestSaves.Restart();
        Assert.False(PlayerSaveManager.HasKey("hp"));
        Assert.Single(_world.TakeErrors());
    }

    [Fact]
    public void A_slot_may_have_a_picture()
    {
        // No picture is no error: the single error at the end belongs to slot 3.
        Assert.Null(PlayerSaveManager.GetSpriteForSave(2));
        File.WriteAllBytes(PlayerSaveManager.SaveImagePath(2), new Texture(3, 2).ToPng());
        // The name is spelled out here, which also pins how the files of the pictures are called.
        File.WriteAllText(PlayerSaveManager.GetSaveFolder() + "save_3.bytesscreen.png", "no picture");

        Texture picture = PlayerSaveManager.GetSpriteForSave(2)!.Texture;
        Assert.Equal((3, 2), (picture.Width, picture.Height));
        Assert.Null(PlayerSaveManager.GetSpriteForSave(3));
        Assert.StartsWith("Error loading screenshot 3 ", Assert.Single(_world.TakeErrors()));
    }

    [Theory]
    [InlineData(-7, "temp")]
    [InlineData(0, "autosave")]
    [InlineData(12, "save_12")]
    public void Slots_have_fixed_names(int slot, string name) => Assert.Equal(name, ApplicationManager.GetSaveName(slot));

    public void Dispose()
    {
        _world.Dispose();
        _saves.Dispose();
    }

    private static T? Load<T>(string key) => PlayerSaveManager.LoadSave<T>(key);

    private static void MoveFolder(string target)
    {
        // Directory.Move needs a target that doesn't exist. The way back home works only because
        // the folder was moved away from there before.
        Directory.Move(PersistentData.Folder, target);
        PersistentData.Folder = target;
    }

    private static void SaveTo(int slot, string name)
    {
        // The order matters: the slot is copied from the written working save, so a value added
        // after WriteSave would be missing in it. The working save has the new name afterwards
        // too.
        PlayerSaveManager.AddSave("save_name", name);
        PlayerSaveManager.WriteSave();
        PlayerSaveManager.CloneTempSaveTo(slot, true);
    }
}
