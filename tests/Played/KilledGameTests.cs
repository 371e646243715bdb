using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Xunit;

namespace Emberwold.Tests;

public sealed class KilledGameTests
{
    /// <summary>How often the game is ended; set the variable to some hundreds to be thorough.</summary>
    private static readonly int s_times =
        int.TryParse(Environment.GetEnvironmentVariable("EMBERWOLD_KILLS"), out int times) ? times : 3;

    [Fact]
    public void A_save_is_never_lost_whenever_the_program_ends()
    {
        string folder = Directory.CreateTempSubdirectory("emberwold-killed-").FullName;
        HashSet<string> allowed = ["0"];
        for (int i = 0; i <= s_times; i++)
        {
            using Process game = Start(folder);
            string? first = game.StandardOutput.ReadLine();
            Assert.True(first is not null && first.StartsWith("has ", StringComparison.Ordinal), $"After {i} times: {first} (in {folder})");
            Assert.True(allowed.Contains(first[4..]), $"After {i} times the save is {first[4..]}, not {string.Join(" or ", allowed)} (in {folder})");

            Thread.Sleep(Random.Shared.Next(150));
            game.Kill();
            allowed = [first[4..]];
            while (game.StandardOutput.ReadLine() is { } line)
            {
                Assert.Matches("^(has|next) [0-9]+$", line);
                if (line.StartsWith("has ", StringComparison.Ordinal))
                {
                    allowed.Clear();
                }

                allowed.Add(line[(line.IndexOf(' ') + 1)..]);
            }
        }

        Directory.Delete(folder, recursive: true);
    }

    private static Process Start(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardInput = true, RedirectStandardOutput = true };
        start.Environment[KilledGame.FolderVariable] = Directory.CreateDirectory(Path.Combine(folder, "data")).FullName;
        start.Environment["TMPDIR"] = Directory.CreateDirectory(Path.Combine(folder, "tmp")).FullName;
        return Process.Start(start)!;
    }
}
