using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Threading;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>
/// A game that saves, also on full disks, copies slots, loads them, goes to another level and back, and begins anew without end,
/// until somebody ends its process or closes its input. This very program is that game when it is started with <see cref="FolderVariable"/>; it then says on
/// each line which save it is about to have ("next 5"), which it has ("has 5"), or which the autosave is ("auto 4"). Both halves
/// of a save, the text and the items, carry its number.
/// </summary>
internal static class KilledGame
{
    public const string FolderVariable = "EMBERWOLD_KILLED_GAME";

    /// <summary>Set when one of the files was damaged before the start.</summary>
    public const string DamageVariable = "EMBERWOLD_DAMAGED_GAME";

    /// <summary>Said when every save was written anew, and whatever was damaged is gone.</summary>
    public const string Whole = "whole";

    /// <summary>Said when a new game begins: until its first save the autosave is all that there is to go on with.</summary>
    public const string Begun = "begun";

    private const int Slots = 3;

    [ModuleInitializer]
    internal static void PlayIfAsked()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { Length: > 0 } folder)
        {
            return;
        }

        Log.Lowest = LogLevel.Exception + 1;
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

    /// <summary>Cartridges lie in the farm.</summary>
    public static TestLevels MakeLevels(string folder)
    {
        const string Cartridges = """{ name: "Cartridges", components: [ { $type: "PickUpItem" } ] }""";
        return new TestLevels(prepare: static content => content.Write("Items/Pickups/Cartridges.object", Cartridges), folder: folder);
    }

    /// <summary>Puts a number into both halves of the next save: the player's money and how many cartridges lie there.</summary>
    public static void Number(int number)
    {
        Player.Instance!.Money = number;
        PickUpItem? crate = Objects.FindFirst<PickUpItem>();
        if (crate == null)
        {
            crate = new Entity("Cartridges").Add<PickUpItem>();
            PickUpManager.Instance!.RegisterPickupItem(crate);
        }

        crate!.Initialize(TestItems.Ammo(number));
    }

    private static void Play(string folder)
    {
        using TestLevels levels = MakeLevels(folder);
        int highest = CheckWorkingSave();
        Console.WriteLine($"has {highest}");
        for (int slot = 0; slot < Slots; slot++)
        {
            highest = Math.Max(highest, TakeSlot(slot));
        }

        var written = new HashSet<int>();
        bool isWhole = false;
        for (int i = highest + 1; ; i++)
        {
            if (i % 5 == 0 && written.Count == Slots)
            {
                Console.WriteLine(Begun);
                isWhole = false;
                BeginAnew(levels);
            }

            Number(i);
            bool isSaved = Save(levels, i, i % 3 == 0 && written.Count == Slots);
            written.Add(i % Slots);
            if (!isWhole && isSaved && written.Count == Slots)
            {
                isWhole = true;
                Console.WriteLine(Whole);
            }

            if (i % 4 == 0)
            {
                TakeSlot((i + 1) % Slots);
            }
            else if (i % 3 != 0)
            {
                Travel(levels, i);
            }
        }
    }

    /// <summary>Each change of the level is an autosave, too.</summary>
    private static void Travel(TestLevels levels, int number)
    {
        foreach ((string level, string place) in new[] { ("Levels/Mine.scene", "shaft"), ("Levels/Farm.scene", "gate") })
        {
            levels.Facade.ChangeLevel(new Transfer(new SceneReference(level), place));
            levels.FinishLoading();
            if (CheckWorkingSave() != number)
            {
                throw new InvalidOperationException($"After the way to {level} the save is {CheckWorkingSave()}, not {number}.");
            }

            Console.WriteLine($"auto {ReadNumber(0)}");
        }
    }

    /// <summary>On a full disk the save may fail. The game then says so, and has the former one.</summary>
    private static bool Save(TestLevels levels, int number, bool isDiskFull)
    {
        int former = CheckWorkingSave();
        Console.WriteLine($"next {number}");
        using (isDiskFull ? new FullDisk() : null)
        {
            levels.Facade.SaveGame(number % Slots);
        }

        int expected = PlayerSaveManager.HasLastWriteFailed ? former : number;
        PlayerSaveManager.Reload();
        if (CheckWorkingSave() != expected || (expected != number && !isDiskFull))
        {
            throw new InvalidOperationException($"The save is {CheckWorkingSave()}, not {expected} or {number}.");
        }

        Console.WriteLine($"has {expected}");
        Console.WriteLine($"auto {ReadNumber(0)}");
        return expected == number;
    }

    /// <summary>As the main menu does for a new game. If there is no room for one, the player goes on with the autosave.</summary>
    private static void BeginAnew(TestLevels levels)
    {
        Console.WriteLine($"next {ReadNumber(0)}");
        PlayerSaveManager.ClearData();
        ApplicationManager.ClearTemp();
        using (Random.Shared.Next(2) == 0 ? new FullDisk() : null)
        {
            levels.World.World.Scenes.Load("Farm");
            levels.World.Run(3);
        }

        if (!ItemDatabase.IsReady)
        {
            levels.World.TakeErrors();
            TakeSlot(0);
            levels.World.World.Scenes.Load("Farm");
            levels.World.Run(3);
        }
    }

    /// <summary>A damaged slot is refused, and the game in progress stays. Gives the number of the save.</summary>
    private static int TakeSlot(int slot)
    {
        if (!PlayerSaveManager.HasSave(slot))
        {
            return 0;
        }

        int former = CheckWorkingSave();
        int number = ReadNumber(slot);
        Console.WriteLine($"next {number}");
        try
        {
            ApplicationManager.TakeSlot(slot);
        }
        catch (InvalidDataException) when (Environment.GetEnvironmentVariable(DamageVariable) is { Length: > 0 })
        {
            number = former;
            PlayerSaveManager.DeleteSave(slot);
            ItemDatabase.DeleteSave(slot);
        }

        if (CheckWorkingSave() != number)
        {
            throw new InvalidOperationException($"Slot {slot} gives save {CheckWorkingSave()}, not {number}.");
        }

        Console.WriteLine($"has {number}");
        return number;
    }

    private static int ReadNumber(int slot)
    {
        object? number = PlayerSaveManager.GetSaveData(ApplicationManager.GetSaveName(slot)).GetValueOrDefault("playermoney");
        return int.TryParse(number?.ToString(), out int found) ? found : 0;
    }

    /// <summary>The number of the save in progress.</summary>
    public static int CheckWorkingSave()
    {
        int inText = PlayerSaveManager.LoadSave<int>("playermoney");
        int inItems = SQLite.Instance.GetPickUp("Farm", false).Sum(pickUp => pickUp.Item.Count);
        return inText == inItems ? inText : throw new InvalidOperationException($"The text is of save {inText}, the items of {inItems}.");
    }
}
