/*
 * Starts the game on a data folder whose lock file is either held open by the test or replaced by
 * a folder, and expects a notice on the error output, exit code 1 and nothing new in the folder.
 */
using System;
using System.Diagnostics;
using System.IO;
using Xunit;

namespace Emberwold.Tests;

public sealed class SecondStartTests
{
    /// <summary>A folder in the place of the file that every game holds stands for one that can't be written to.</summary>
    [Theory]
    [InlineData(false, "already running")]
    [InlineData(true, "may not write to this folder")]
    public void The_game_is_not_started_where_it_runs_already_or_could_keep_nothing(bool isReadOnly, string notice)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Elsewhere the game can't be given another data folder.");
        string data = Directory.CreateTempSubdirectory("emberwold-data-").FullName;
        string folder = Directory.CreateDirectory(Path.Combine(data, "Emberwold")).FullName;
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Emberwold"), ["--remote"])
        {
            RedirectStandardInput = true,
            RedirectStandardError = true,
        };
        start.Environment["XDG_DATA_HOME"] = data;
        string file = Path.Combine(folder, "running.lock");
        if (isReadOnly)
        {
            Directory.CreateDirectory(file);
        }

        // Held without sharing until the game has ended, so that the game can't take the file
        // itself; `using` accepts the null of the other case.
        using (isReadOnly ? null : new FileStream(file, FileMode.Create, FileAccess.Write, FileShare.None))
        using (Process game = Process.Start(start)!)
        {
            // Reads until the game's error output closes. Its input stays open meanwhile, so the
            // game must end by itself.
            Assert.Contains(notice, game.StandardError.ReadToEnd(), StringComparison.Ordinal);
            game.WaitForExit();
            Assert.Equal(1, game.ExitCode);
        }

        Assert.Equal(["running.lock"], Array.ConvertAll(Directory.GetFileSystemEntries(folder), Path.GetFileName));
        Directory.Delete(data, recursive: true);
    }
}
