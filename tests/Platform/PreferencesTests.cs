/*
 * Runs Preferences against real files in a temporary folder, which the constructor makes for each
 * test and Dispose deletes. The tests write values, often damage, replace or hold preferences.json
 * or preferences.copy.json from outside, and call Reopen so that the next read comes from the
 * disk. What is read then shows which of the two files was used, and whether a later write kept
 * the rest. PersistentData.Folder is static, so Dispose has to put the former path back.
 */
using System;
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class PreferencesTests : IDisposable
{
    /// <summary>
    /// Field initialisers run before the body of the constructor, so this is the path from before
    /// Reopen changes it.
    /// </summary>
    private readonly string _former = PersistentData.Folder;

    public PreferencesTests()
    {
        Reopen(Directory.CreateTempSubdirectory("emberwold-").FullName);
    }

    [Fact]
    public void Are_on_the_disk_when_the_call_returns()
    {
        Preferences.SetInt("level", -3);
        Preferences.SetFloat("ratio", 0.65f);
        Preferences.SetText("day", "2024-05-01T10:00:00Z");

        Reopen();

        Assert.Equal((-3, 0.65f, "2024-05-01T10:00:00Z"), (Preferences.GetInt("level"), Preferences.GetFloat("ratio"), Preferences.GetText("day")));
        Assert.Equal((7, true, false), (Preferences.GetInt("none", 7), Preferences.HasKey("level"), Preferences.HasKey("none")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{ \"level\": \"4\", ")]
    [InlineData("[1, 2]")]
    public void A_damaged_file_counts_as_none(string content)
    {
        // No value has been written in this folder yet, so there is no copy that could stand in
        // for the damaged file.
        File.WriteAllText(PersistentData.Folder + "/preferences.json", content);
        Reopen();

        Assert.False(Preferences.HasKey("level"));
        Preferences.SetInt("level", 5);

        Reopen();
        Assert.Equal(5, Preferences.GetInt("level"));
    }

    [Fact]
    public void One_damaged_byte_loses_nothing()
    {
        Preferences.SetText("save", "0123");
        Preferences.SetText("language", "en");
        string file = PersistentData.Folder + "/preferences.json";
        byte[] whole = File.ReadAllBytes(file);
        for (int i = 0; i < whole.Length; i++)
        {
            byte[] damaged = [.. whole];
            // Flips the lowest bit of one byte. A "0" in the saved text becomes "1", which is
            // still valid JSON, so parsing alone wouldn't notice it.
            damaged[i] ^= 1;
            File.WriteAllBytes(file, damaged);
            Reopen();
            Assert.Equal(("0123", "en"), (Preferences.GetText("save"), Preferences.GetText("language")));
        }

        // The damage may have taken the checksum with it.
        File.WriteAllText(file, """{ "save": "01" }""");
        Reopen();
        Assert.Equal("0123", Preferences.GetText("save"));

        // The first file still says "01" here. Finding "0123" after this write shows that it
        // started from the recovered values.
        Preferences.SetText("language", "ru");
        Reopen();
        Assert.Equal(("0123", "ru"), (Preferences.GetText("save"), Preferences.GetText("language")));
    }

    [Fact]
    public void A_file_on_a_bad_sector_is_replaced()
    {
        Preferences.SetText("save", "0123");
        string file = MakeUnreadable("preferences.json");
        Reopen();

        SafeFile.Together(() => Preferences.SetText("language", "ru"));

        Reopen();
        Assert.Equal(("0123", "ru"), (Preferences.GetText("save"), Preferences.GetText("language")));
        // A link target would mean that the unreadable link is still there; null means that an
        // ordinary file took its place.
        Assert.Null(new FileInfo(file).LinkTarget);
    }

    /// <summary>They may be read again one day, and without them no save of before could be played.</summary>
    [Fact]
    public void Where_neither_file_can_be_read_neither_is_replaced()
    {
        Preferences.SetText("save", "0123");
        string[] files = [MakeUnreadable("preferences.json"), MakeUnreadable("preferences.copy.json")];
        Reopen();

        Assert.Throws<IOException>(() => SafeFile.Together(() => Preferences.SetText("language", "ru")));

        Assert.All(files, static file => Assert.NotNull(new FileInfo(file).LinkTarget));
    }

    /// <summary>The program may have ended when only the first of the two was written.</summary>
    [Fact]
    public void An_older_copy_stands_in_for_a_held_file_and_replaces_nothing_in_it()
    {
        string file = PersistentData.Folder + "/preferences.json";
        string copy = PersistentData.Folder + "/preferences.copy.json";
        Preferences.SetText("save", "old");
        byte[] older = File.ReadAllBytes(copy);
        Preferences.SetText("save", "new");
        File.WriteAllBytes(copy, older);
        // Until this block ends the file can't be opened by others, so only the older copy can be
        // read.
        using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Reopen();
            Assert.Equal("old", Preferences.GetText("save"));
            Preferences.SetText("language", "ru");
        }

        // The file is free again. This write must bring "language" into it without putting the
        // copy's "old" over "new".
        Preferences.SetText("level", "5");

        Reopen();
        Assert.Equal(("new", "ru", 5), (Preferences.GetText("save"), Preferences.GetText("language"), Preferences.GetInt("level")));
    }

    public void Dispose()
    {
        // Deleted before the former path is put back, because the temporary folder is known only
        // from this property.
        Directory.Delete(PersistentData.Folder, recursive: true);
        PersistentData.Folder = _former;
    }

    /// <summary>Another text for the same folder lets go of what is held in memory.</summary>
    private static void Reopen(string? folder = null) => PersistentData.Folder = new string(folder ?? PersistentData.Folder);

    /// <summary>As on a bad sector: the file is there, and its beginning can't be read, whoever asks.</summary>
    private static string MakeUnreadable(string name)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there is such a file.");
        string file = $"{PersistentData.Folder}/{name}";
        File.Delete(file);
        // This file can be opened, but address 0 of a process is normally not mapped, so the first
        // read fails with an I/O error and not with "not found".
        File.CreateSymbolicLink(file, "/proc/self/mem");
        return file;
    }
}
