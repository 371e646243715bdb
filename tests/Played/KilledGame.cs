using System;
using System.Diagnostics;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Threading;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>
/// A game that saves, copies slots and loads them without end, until somebody ends its process or closes its input. This very
/// program is that game when it is started with <see cref="FolderVariable"/>; it then says on each line which save it is about
/// to have, and which it has. Both halves of a save, the text and the items, carry its number.
/// </summary>
internal static class KilledGame
{
    public const string FolderVariable = "EMBERWOLD_KILLED_GAME";

    private const int Slots = 3;

    [ModuleInitializer]
    internal static void PlayIfAsked()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { Length: > 0 } folder)
        {
            return;
        }

        Log.Lowest = LogLevel.Error;
        new Thread(EndWithInput) { IsBackground = true }.Start();
        try
        {
            Play(folder);
        }
        catch (Exception error)
        {
            Console.WriteLine(error.ToString().ReplaceLineEndings(" "));
        }

        Environment.Exit(1);
    }

    /// <summary>The input closes at the latest when the test run is gone, whatever ended that.</summary>
    private static void EndWithInput()
    {
        Console.In.ReadToEnd();
        Process.GetCurrentProcess().Kill();
    }

    private static void Play(string folder)
    {
        using var levels = new TestLevels(folder: folder);
        int count = CheckWorkingSave();
        Console.WriteLine($"has {count}");
        int highest = count;
        for (int slot = 0; slot < Slots; slot++)
        {
            if (PlayerSaveManager.HasSave(slot))
            {
                highest = Math.Max(highest, TakeSlot(slot));
            }
        }

        PickUpItem crate = new Entity("Cartridges").Add<PickUpItem>();
        PickUpManager.Instance!.RegisterPickupItem(crate);
        for (int i = highest + 1; ; i++)
        {
            Player.Instance!.Money = i;
            crate.Initialize(TestItems.Ammo(i));
            Console.WriteLine($"next {i}");
            levels.Facade.SaveGame(i % Slots);
            Console.WriteLine($"has {i}");
            int other = (i + 1) % Slots;
            if (i % 4 == 0 && PlayerSaveManager.HasSave(other))
            {
                TakeSlot(other);
            }
        }
    }

    private static int TakeSlot(int slot)
    {
        int count = Convert.ToInt32(PlayerSaveManager.GetSaveData(ApplicationManager.GetSaveName(slot))["playermoney"]);
        Console.WriteLine($"next {count}");
        ApplicationManager.TakeSlot(slot);
        Console.WriteLine($"has {CheckWorkingSave()}");
        return count;
    }

    private static int CheckWorkingSave()
    {
        int inText = PlayerSaveManager.LoadSave<int>("playermoney");
        int inItems = SQLite.Instance.GetPickUp("Farm", false).Sum(pickUp => pickUp.Item.Count);
        return inText == inItems ? inText : throw new InvalidOperationException($"The text is of save {inText}, the items of {inItems}.");
    }
}
