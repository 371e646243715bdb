/*
 * Starts the test executable again and again as a child process on one folder, kills it after a
 * random time below 300 ms, and checks that the next start reports a permitted save. The child's
 * output tells which save it has, which comes next and what the autosave is; from these lines the
 * test works out `allowed` for the following round. `autosave`, `isWhole` and `damage` live on
 * between the rounds as well.
 */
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

    /// <summary>See <see cref="KilledGame"/> for what it does meanwhile. Now and then one byte of its files is damaged, too.</summary>
    [Fact]
    public void A_save_is_never_lost_whenever_the_program_ends()
    {
        string folder = Directory.CreateTempSubdirectory("emberwold-killed-").FullName;
        HashSet<string> allowed = ["0"];
        string autosave = "0";
        bool isWhole = false;
        string damage = "";
        // The bound is included: with 3 there are four starts, and the first finds an empty
        // folder, so it may only report "0".
        for (int i = 0; i <= s_times; i++)
        {
            // Damage needs an odd round and a child that reported `Whole` with no `Begun` after
            // it. From then on the autosave is a permitted answer too.
            if (isWhole && i % 2 == 1)
            {
                isWhole = false;
                damage = Damage(Path.Combine(folder, "data"));
                allowed.Add(autosave);
            }

            string history = $"after {i} times, damaged: '{damage}', in {folder}";
            using Process game = Start(folder, damage);
            string? first = game.StandardOutput.ReadLine();
            Assert.True(first is not null && first.StartsWith("has ", StringComparison.Ordinal), $"{first} ({history})");
            Assert.True(allowed.Contains(first[4..]), $"The save is {first[4..]}, not {string.Join(" or ", allowed)} ({history})");

            Thread.Sleep(Random.Shared.Next(300));
            game.Kill();
            allowed = [first[4..]];
            // What the child wrote before its end is still in the pipe and is read up to the null
            // that closes it.
            while (game.StandardOutput.ReadLine() is { } line)
            {
                switch (line.Split(' '))
                {
                    case ["next", var number]:
                        // After "has 4" and "next 5" both 4 and 5 are allowed, as the kill may
                        // come before or after the saving; a later "has 5" leaves only 5.
                        allowed.Add(number);
                        break;
                    case ["has", var number]:
                        // A new game that isn't saved yet gives way to the autosave.
                        allowed = number == "0" ? [number, autosave] : [number];
                        break;
                    case ["auto", var number]:
                        autosave = number;
                        break;
                    case [KilledGame.Begun]:
                        isWhole = false;
                        break;
                    case [KilledGame.Whole]:
                        isWhole = true;
                        damage = "";
                        break;
                    default:
                        Assert.Fail($"{line} ({history})");
                        break;
                }
            }
        }

        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Flips a single bit, so the byte surely differs. The folder must hold a file; an empty one
    /// stays as it is and gives an empty text.
    /// </summary>
    private static string Damage(string folder)
    {
        string[] files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        string file = files[Random.Shared.Next(files.Length)];
        byte[] bytes = File.ReadAllBytes(file);
        if (bytes.Length == 0)
        {
            return "";
        }

        int place = Random.Shared.Next(bytes.Length);
        bytes[place] ^= (byte)(1 << Random.Shared.Next(8));
        File.WriteAllBytes(file, bytes);
        return $"{Path.GetRelativePath(folder, file)} at {place}";
    }

    private static Process Start(string folder, string damage)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardInput = true, RedirectStandardOutput = true };
        start.Environment[KilledGame.FolderVariable] = Directory.CreateDirectory(Path.Combine(folder, "data")).FullName;
        start.Environment[KilledGame.DamageVariable] = damage;
        // Lies beside "data", so `Damage` never picks a temporary file, and goes with the folder
        // at the end.
        start.Environment["TMPDIR"] = Directory.CreateDirectory(Path.Combine(folder, "tmp")).FullName;
        return Process.Start(start)!;
    }
}
