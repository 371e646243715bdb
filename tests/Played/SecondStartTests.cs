using System;
using System.Diagnostics;
using System.IO;
using Xunit;

namespace Emberwold.Tests;

public sealed class SecondStartTests
{
    [Fact]
    public void The_game_is_not_started_where_it_runs_already()
    {
        string data = Directory.CreateTempSubdirectory("emberwold-data-").FullName;
        string folder = Directory.CreateDirectory(Path.Combine(data, "Emberwold")).FullName;
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, "Emberwold"), ["--remote"])
        {
            RedirectStandardInput = true,
            RedirectStandardError = true,
        };
        start.Environment["XDG_DATA_HOME"] = data;
        using (new FileStream(Path.Combine(folder, "running.lock"), FileMode.Create, FileAccess.Write, FileShare.None))
        using (Process game = Process.Start(start)!)
        {
            Assert.Contains("already running", game.StandardError.ReadToEnd(), StringComparison.Ordinal);
            game.WaitForExit();
            Assert.Equal(1, game.ExitCode);
        }

        Assert.Equal(["running.lock"], Array.ConvertAll(Directory.GetFileSystemEntries(folder), Path.GetFileName));
        Directory.Delete(data, recursive: true);
    }
}
