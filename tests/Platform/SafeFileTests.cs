/*
 * Tests SafeFile on real files: single writes and copies, groups written with Together, and groups
 * that an ended program left unfinished. Such a group consists of complete texts in files ending
 * in ".new" and a list of names in unfinished.txt; the tests make these by hand and call
 * FinishInterrupted to see what is put in place and what is dropped. Tests of groups create a
 * TestSaves first and work in PersistentData.Folder, while the others use _folder, which Dispose
 * deletes.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class SafeFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("emberwold-").FullName;

    [Fact]
    public void Replaces_the_whole_file_and_leaves_nothing_beside_it()
    {
        // The folder isn't there yet, so the first write has to create it as well.
        string file = Path.Combine(_folder, "new folder", "save.txt");
        SafeFile.WriteText(file, "a long first text");

        // Shorter than the first text, so a file overwritten in place without being cut would
        // still show the end of the old one.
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
    public void The_copy_of_a_protected_file_can_be_written_to()
    {
        string file = Path.Combine(_folder, "from a disc.txt");
        File.WriteAllText(file, "saved");
        File.SetAttributes(file, FileAttributes.ReadOnly);

        // A plain File.Copy would carry the read-only attribute over to the copy.
        SafeFile.Copy(file, file + ".copy");

        Assert.Equal((FileAttributes)0, File.GetAttributes(file + ".copy") & FileAttributes.ReadOnly);
        // On Windows Directory.Delete fails on a read-only file, so this one must be gone before
        // Dispose runs.
        SafeFile.Delete(file);
    }

    /// <summary>Nobody writes to it, so whoever opened it would wait for ever.</summary>
    [Fact]
    public async Task A_named_pipe_in_the_place_of_a_file_is_empty()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "There are none among files.");
        string pipe = Path.Combine(_folder, "pipe");
        Process.Start("mkfifo", [pipe]).WaitForExit();

        // An empty text followed by the length 0 gives "0". The reading runs as a task of its own,
        // so that if it blocks, the time limit fails the test instead of the whole run standing
        // still.
        Task<string> reading = Task.Run(() => SafeFile.ReadText(pipe) + SafeFile.ReadBytes(pipe).Length);

        Assert.Equal("0", await reading.WaitAsync(TimeSpan.FromSeconds(20)));
    }

    /// <summary>On Windows that happens when another program reads it at that moment.</summary>
    [Fact]
    public void What_cannot_be_dropped_after_an_error_keeps_nothing_from_being_written_later()
    {
        using var saves = new TestSaves();
        string file = PersistentData.Folder + "/file";
        string obstacle = SafeFile.Beside(file);
        Assert.Throws<InvalidOperationException>(() => SafeFile.Together(() =>
        {
            SafeFile.WriteText(file, "first");
            // A folder takes the place of the pending file, so deleting that as a file fails when
            // the group is dropped. The caller must still get the exception thrown below, not the
            // one from the clearing up.
            File.Delete(obstacle);
            Directory.CreateDirectory(obstacle);
            throw new InvalidOperationException();
        }));
        Directory.Delete(obstacle);

        SafeFile.WriteText(file, "second");

        Assert.Equal("second", File.ReadAllText(file));
    }

    [Fact]
    public async Task Files_that_another_program_reads_are_waited_for_and_never_mixed()
    {
        Assert.SkipUnless(OperatingSystem.IsWindows(), "Elsewhere readers keep nobody from replacing a file.");
        using var saves = new TestSaves();
        string a = PersistentData.Folder + "/a.txt";
        string b = PersistentData.Folder + "/b.txt";
        WriteBoth("old");

        // The test before may have used up the time to wait.
        await Task.Delay(1000);
        FileStream reader = Hold(b);
        Task reading = Task.Run(async () =>
        {
            await Task.Delay(300);
            reader.Dispose();
        });
        // The reader lets go after 300 ms, so this call has to wait for it and then succeed.
        WriteBoth("new");
        await reading;
        Assert.Equal("new new", ReadBoth());

        using (Hold(b))
        {
            // Now the reader stays until the call has given up. Nobody holds a.txt, yet it must
            // keep "new" too, or the two files would be of different groups.
            Assert.ThrowsAny<Exception>(() => WriteBoth("newer"));
        }

        Assert.Equal("new new", ReadBoth());
        WriteBoth("newer");
        Assert.Equal("newer newer", ReadBoth());

        // The program ended before all were in place, and one still can't be put there.
        File.WriteAllText(b + ".new", "newest");
        File.WriteAllText(PersistentData.Folder + "/unfinished.txt", "b.txt");
        File.SetAttributes(PersistentData.Folder + "/unfinished.txt", FileAttributes.ReadOnly); // as when it comes from a disc
        using (Hold(b))
        {
            SafeFile.FinishInterrupted();
            // The file itself is held and still has the old text, so the answer can only come from
            // the pending one.
            Assert.Equal("newest", SafeFile.ReadText(b));
        }

        // Writing a.txt must also put the pending b.txt in place, which nobody holds any more.
        SafeFile.WriteText(a, "newest");
        Assert.Equal("newest newest", ReadBoth());

        static FileStream Hold(string file) => new(file, FileMode.Open, FileAccess.Read, FileShare.None);

        string ReadBoth() => File.ReadAllText(a) + " " + File.ReadAllText(b);

        void WriteBoth(string text)
        {
            SafeFile.Together(() =>
            {
                SafeFile.WriteText(a, text);
                SafeFile.WriteText(b, text);
            });
        }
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

        // The exception leaves Together after both texts were written, so both must be dropped and
        // the exception passed on.
        Assert.Throws<InvalidOperationException>(() => SafeFile.Together(() =>
        {
            WriteBoth("new");
            throw new InvalidOperationException();
        }));
        Assert.Equal("old old", ReadBoth());

        SafeFile.Together(() =>
        {
            WriteBoth("new");
            // Within the group the files at their own paths stay as they were; Current gives the
            // path at which the pending text can be read.
            Assert.Equal("old old", ReadBoth());
            Assert.Equal("new", File.ReadAllText(SafeFile.Current(a)));
        });
        Assert.Equal("new new", ReadBoth());

        // The program ended after the new files were complete, then before.
        File.WriteAllText(a + ".new", "newer");
        // There is no "b.txt.new", as if b.txt had been put in place already. Only a.txt changes,
        // which gives "newer new".
        File.WriteAllText(PersistentData.Folder + "/unfinished.txt", "b.txt\na.txt\n");
        SafeFile.FinishInterrupted();
        Assert.Equal("newer new", ReadBoth());
        // Without a list the pending file counts as cut off while it was written, so "newe" is
        // dropped and just the two files remain.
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

        // A file can't take the place of a folder with something in it, so a.txt can't be
        // finished.
        Directory.CreateDirectory(folder + "/a.txt/inner");
        // The first three names each give one error: a folder is in the way, null characters make
        // no file name, and the path leads out of the data folder. The last must be finished in
        // spite of them.
        File.WriteAllLines(folder + "/unfinished.txt", ["a.txt", new string('\0', 64), Path.GetRelativePath(folder, outside), "b.txt"]);
        using var world = new TestWorld();
        SafeFile.FinishInterrupted();

        Assert.Equal(3, world.TakeErrors().Count);
        Assert.Equal((false, "new"), (File.Exists(outside), File.ReadAllText(folder + "/b.txt")));
        // GetFiles leaves out folders, so a.txt isn't listed; the list and the refused "a.txt.new"
        // must be gone.
        Assert.Equal(["b.txt"], Directory.GetFiles(folder).Select(Path.GetFileName));
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
