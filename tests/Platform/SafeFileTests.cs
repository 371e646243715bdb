using System;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SafeFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("emberwold-").FullName;

    [Fact]
    public void Replaces_the_whole_file_and_leaves_nothing_beside_it()
    {
        string file = Path.Combine(_folder, "new folder", "save.txt");
        SafeFile.WriteText(file, "a long first text");

        SafeFile.WriteText(file, "short");

        Assert.Equal("short", File.ReadAllText(file));
        Assert.Single(Directory.GetFiles(Path.GetDirectoryName(file)!));
    }

    [Fact]
    public void A_failed_copy_keeps_the_old_file()
    {
        string file = Path.Combine(_folder, "save.txt");
        SafeFile.WriteText(file, "old");

        Assert.ThrowsAny<IOException>(() => SafeFile.Copy(Path.Combine(_folder, "missing"), file));

        Assert.Equal("old", File.ReadAllText(file));
    }

    [Fact]
    public void Writing_nothing_together_needs_no_data_folder()
    {
        using var saves = new TestSaves();
        string folder = PersistentData.Folder;
        Directory.Delete(folder, recursive: true);

        SafeFile.Together(() => { });

        Directory.CreateDirectory(folder);
    }

    [Fact]
    public void Files_written_together_take_effect_together()
    {
        using var saves = new TestSaves();
        string a = PersistentData.Folder + "/a.txt";
        string b = PersistentData.Folder + "/b.txt";
        WriteBoth("old");

        Assert.Throws<InvalidOperationException>(() => SafeFile.Together(() =>
        {
            WriteBoth("new");
            throw new InvalidOperationException();
        }));
        Assert.Equal("old old", ReadBoth());

        SafeFile.Together(() =>
        {
            WriteBoth("new");
            Assert.Equal("old old", ReadBoth());
            Assert.Equal("new", File.ReadAllText(SafeFile.Current(a)));
        });
        Assert.Equal("new new", ReadBoth());

        // The program ended after the new files were complete, then before.
        File.WriteAllText(a + ".new", "newer");
        File.WriteAllText(PersistentData.Folder + "/unfinished.txt", "b.txt\na.txt\n");
        SafeFile.FinishInterrupted();
        Assert.Equal("newer new", ReadBoth());
        File.WriteAllText(a + ".new", "newe");
        SafeFile.FinishInterrupted();
        Assert.Equal("newer new", ReadBoth());
        Assert.Equal(2, Directory.GetFiles(PersistentData.Folder).Length);

        string ReadBoth() => File.ReadAllText(a) + " " + File.ReadAllText(b);

        void WriteBoth(string text)
        {
            SafeFile.WriteText(a, text);
            SafeFile.WriteText(b, text);
        }
    }

    [Fact]
    public void What_cannot_be_finished_is_passed_over_and_nothing_outside_is_touched()
    {
        using var saves = new TestSaves();
        string folder = PersistentData.Folder;
        string outside = Path.Combine(_folder, "victim.txt");
        foreach (string file in new[] { outside, folder + "/a.txt", folder + "/b.txt" })
        {
            File.WriteAllText(file + ".new", "new");
        }

        Directory.CreateDirectory(folder + "/a.txt/inner");
        File.WriteAllLines(folder + "/unfinished.txt", ["a.txt", Path.GetRelativePath(folder, outside), "b.txt"]);
        using var world = new TestWorld();
        SafeFile.FinishInterrupted();

        Assert.Equal(2, world.TakeErrors().Count);
        Assert.Equal((false, "new"), (File.Exists(outside), File.ReadAllText(folder + "/b.txt")));
        Assert.Equal(["b.txt"], Directory.GetFiles(folder).Select(Path.GetFileName));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
