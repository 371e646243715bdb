/*
 * Times the inventory windows and plain frames with a bag of 300 items. Run does nothing unless
 * one of the five readings is wanted; otherwise Measure builds one world and takes them in a fixed
 * order, each from the state that the one before left. The crate is opened while full, its items
 * then move to the bag, the weapon comes only after the frame with closed windows, and the last
 * reading leaves the window open. Report times single openings, while whole frames go through
 * bench.Measure.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>The item screens with 300 things that don't stack.</summary>
internal sealed class BagBenchmark : IBenchmark
{
    private const string Closed = "bag: a frame with all windows closed";
    private const string Held = "bag: the same with an idle weapon in hand";
    private const string Open = "bag: a frame while 300 things are shown";
    private const string OpenBag = "bag: opening it with 300 things";
    private const string OpenCrate = "bag: opening a crate with 300 things";
    private const int ThingCount = 300;
    private const int Times = 20;
    private const float Frame = 0.016f;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Closed) && !bench.IsWanted(Held) && !bench.IsWanted(Open) && !bench.IsWanted(OpenBag) && !bench.IsWanted(OpenCrate))
        {
            return;
        }

        using var saves = new TestSaves();
        Measure(bench);
    }

    private static void Measure(Bench bench)
    {
        GameContent.Open();
        var world = new World();
        UpdateManager.Init();
        new Entity("Items").Add<ItemDatabase>();
        Assets.Load<Entity>("Player/Player")!.Copy();
        Box crate = new Entity("Crate").Add<Box>();
        crate.SetID(new IDKeyPair { Key = "Key", Id = 100 });
        RunFrames(world, 100);

        // At least one kind has to pass, as the remainder by kinds.Length below throws for zero.
        // With 40 kinds, thing 45 is a copy of kinds[5].
        BaseItem[] kinds = Inventory.AllItems.Where(item => item.Id < 1000 && !item.IsStackable).ToArray();
        for (int i = 0; i < ThingCount; i++)
        {
            crate.AddItem(kinds[i % kinds.Length].Copy());
        }

        UIManager windows = UIManager.Instance!;
        Report(bench, OpenCrate, world, () => crate.OnUse(Player.Instance!), windows);
        // The bag gets the very things that the crate held, so both openings are measured with the
        // same load.
        crate.Items.ForEach(Inventory.Instance!.AddItem);
        crate.Clear();
        Report(bench, OpenBag, world, windows.OnInventoryButtonClick, windows);
        bench.Measure(Closed, () => world.RunFrame(Frame), times: 1000);
        new Entity("Rack").Add<WeaponRack>().Take("AssaultRifle");
        RunFrames(world, 200);
        bench.Measure(Held, () => world.RunFrame(Frame), times: 1000);
        // Report has closed the window after each opening, so this click opens it, and it stays
        // open for the last reading.
        windows.OnInventoryButtonClick();
        RunFrames(world, 10);
        bench.Measure(Open, () => world.RunFrame(Frame), times: 1000);
        world.Shutdown();
    }

    /// <summary>The median of the thread's own time for opening a window, which is closed again each time.</summary>
    private static void Report(Bench bench, string name, World world, Action open, UIManager windows)
    {
        var taken = new List<(TimeSpan Time, long Bytes)>();
        for (int i = 0; i < Times; i++)
        {
            // Bytes are read before the clock here and after it below, which keeps the counter's
            // own cost out of the time.
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            TimeSpan start = ThreadClock.Now;
            open();
            taken.Add((ThreadClock.Now - start, GC.GetAllocatedBytesForCurrentThread() - bytes));
            RunFrames(world, 3);
            windows.CloseAndOpenOptions();
            RunFrames(world, 3);
        }

        (TimeSpan time, long allocated) = taken.Order().ElementAt(Times / 2);
        // Tuples sort by time first, so of 20 runs this is the eleventh fastest, with the bytes of
        // that same run.
        bench.Report(name, time, allocated);
    }

    private static void RunFrames(World world, int count)
    {
        for (int i = 0; i < count; i++)
        {
            world.RunFrame(Frame);
        }
    }
}
