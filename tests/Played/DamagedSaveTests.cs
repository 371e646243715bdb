/*
 * Spoils one random file in a set of saves and checks that the others can still be played.
 * MakeSaves writes the set once; each round copies it, lets Damage change one file and has Check
 * load what is left. KilledGame supplies the level and puts the same number into the text and the
 * items of a save, so that halves of different saves are noticed. Each round seeds its random
 * numbers with its own index, which the failure message names so that the round can be repeated.
 */
using System;
using System.IO;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

public sealed class DamagedSaveTests : IDisposable
{
    /// <summary>
    /// The slot is the number modulo 3, so saves 3, 4 and 5 lie in slots 0, 1 and 2, and Autosave +
    /// slot is the number to expect in a slot.
    /// </summary>
    private const int Autosave = 3;
    private const int Latest = 5;

    private static readonly int s_times =
        int.TryParse(Environment.GetEnvironmentVariable("EMBERWOLD_DAMAGES"), out int times) ? times : 30;

    private readonly LogLevel _logged = Log.Lowest;
    private readonly string _folder = Directory.CreateTempSubdirectory("emberwold-damaged-").FullName;

    /// <summary>One file of the saves is cut off, emptied, overwritten or has a wrong bit. EMBERWOLD_DAMAGES says how often.</summary>
    [Fact]
    public void A_damaged_file_costs_one_save_at_most()
    {
        Log.Lowest = LogLevel.Exception + 1;
        string whole = Path.Combine(_folder, "whole");
        MakeSaves(Directory.CreateDirectory(whole).FullName);
        for (int i = 0; i < s_times; i++)
        {
            string folder = Path.Combine(_folder, "damaged");
            Copy(whole, folder);
            string damage = Damage(folder, new Random(i));
            try
            {
                Check(folder);
            }
            catch (Exception error)
            {
                Assert.Fail($"{damage} (number {i}): {error}");
            }

            // The next round needs this folder gone, because File.Copy refuses to overwrite a
            // file.
            Directory.Delete(folder, recursive: true);
        }
    }

    public void Dispose()
    {
        Log.Lowest = _logged;
        Directory.Delete(_folder, recursive: true);
    }

    private static void MakeSaves(string folder)
    {
        using TestLevels levels = KilledGame.MakeLevels(folder);
        for (int number = Autosave; number <= Latest; number++)
        {
            KilledGame.Number(number);
            levels.Facade.SaveGame(number % 3);
        }
    }

    private static void Check(string folder)
    {
        using TestLevels levels = KilledGame.MakeLevels(folder);
        // Where the save in progress is damaged, the game may fall back to the autosave, but not
        // to save 4, which the player would have to choose.
        Assert.Contains(KilledGame.CheckWorkingSave(), new[] { Autosave, Latest });
        int refused = 0;
        for (int slot = 0; slot < 3; slot++)
        {
            try
            {
                ApplicationManager.TakeSlot(slot);
                // If the two halves differ, CheckWorkingSave throws an InvalidOperationException,
                // which the filter below lets through, so a mixed save fails the round and isn't
                // counted as refused.
                Assert.Equal(Autosave + slot, KilledGame.CheckWorkingSave());
            }
            catch (Exception error) when (error is InvalidDataException or FileNotFoundException)
            {
                refused++;
            }
        }

        Assert.InRange(refused, 0, 1);

        // What is damaged was told there.
        levels.World.TakeErrors();
    }

    private static string Damage(string folder, Random random)
    {
        string[] files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories);
        string file = files[random.Next(files.Length)];
        byte[] bytes = File.ReadAllBytes(file);
        // The length itself can be drawn, too. Then nothing is cut off, cleared or flipped, and
        // the file stays whole, which Check must accept as well.
        int place = random.Next(bytes.Length + 1);
        string kind;
        switch (random.Next(4))
        {
            case 0:
                kind = "cut off";
                bytes = bytes[..place];
                break;
            case 1:
                kind = "empty";
                bytes = [];
                break;
            case 2:
                kind = "zeros";
                bytes.AsSpan(place).Clear();
                break;
            default:
                kind = "a wrong bit";
                if (place < bytes.Length)
                {
                    bytes[place] ^= (byte)(1 << random.Next(8));
                }

                break;
        }

        File.WriteAllBytes(file, bytes);
        return $"{Path.GetRelativePath(folder, file)}, {kind} at {place}";
    }

    private static void Copy(string from, string to)
    {
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }
}
