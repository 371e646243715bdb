/*
 * Plays 2000 random moves for each seed and checks after each one that units, coins and grids
 * still add up. The constructor spreads the same kinds of items over backpack, crate and trader.
 * The test takes a count of units and coins at the start, lets ItemMover act and compares later
 * counts with it, allowing for what the mover notes as gone. The checks return null or a sentence
 * about the first fault, so they can be chained with ??.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Xunit;

namespace Emberwold.Tests;

/// <summary>Thousands of random moves between backpack, body, quick slots, a workbench, a trader and the world.</summary>
public sealed class ItemMoverTests : IDisposable
{
    private static readonly string[] s_carried =
    [
        "AssaultRifle", "ServicePistol", "DoubleShotgun", "HuntingBow", "Arrows", "Cartridges545", "Cartridges9x18", "Shells12x70",
        "Silencer", "ReflexSight",
        "SteelHelmet", "GasMask", "LeatherJacket", "FieldVest", "WorkBoots", "SteelPlate", "Detector", "HeartEmber", "Grenade",
        "Bandage", "FirstAidKit", "Painkillers", "WaterBottle", "StewTin", "Batteries", "Iodine", "Rope", "ScrapMetal",
    ];

    private readonly BagFixture _bag = new(isWorkbench: true);

    public ItemMoverTests()
    {
        foreach (string name in s_carried)
        {
            // Stacks get 7, 5 and 3 units in the three holders, other items 1 each. Each holder
            // needs its own record, since a record found twice counts as a fault.
            bool isStack = BagFixture.Make(name).IsStackable;
            BagFixture.Bag.AddItem(BagFixture.Make(name, isStack ? 7 : 1));
            _bag.Crate.AddItem(BagFixture.Make(name, isStack ? 5 : 1));
            _bag.Trader.AddItem(BagFixture.Make(name, isStack ? 3 : 1));
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nothing_is_lost_doubled_or_stranded(int seed)
    {
        var mover = new ItemMover(seed, _bag.Crate, _bag.Trader);
        // Subscribed before the first move, so that each use is noted; a use that goes unnoted
        // would look like a lost unit.
        EventManager.Instance.OnUseItem += mover.NoteUse;
        Dictionary<string, int> before = CountUnits();
        float coins = CountCoins();
        var moves = new Queue<string>();
        for (int i = 0; i < 2000; i++)
        {
            moves.Enqueue(mover.Move());
            // The world doesn't run after every third move, so some moves follow directly on
            // another, before anything deferred has happened.
            if (i % 3 > 0)
            {
                _bag.Test.Run();
            }

            if (moves.Count > 6)
            {
                moves.Dequeue();
            }

            string? fault = FindFault(before, mover.Gone) ?? _bag.Test.TakeErrors().FirstOrDefault();
            // Prices may be rounded by less than a coin in a deal, so the permitted drift grows
            // with the deals: after 3 of them a difference of 3 passes and 3.5 fails.
            fault ??= MathF.Abs(CountCoins() - coins) > mover.Deals ? $"There were {coins} coins, now {CountCoins()}." : null;
            Assert.True(fault is null, $"Move {i}: {fault}\nafter {string.Join("\n  ", moves)}");
        }

        EventManager.Instance.OnUseItem -= mover.NoteUse;
    }

    public void Dispose() => _bag.Dispose();

    private static string? FindStray()
    {
        Inventory bag = BagFixture.Bag;
        Equpment worn = Equpment.Instance!;
        // Compares by reference, because two separate stacks of the same kind must not pass for
        // one another.
        if (!bag.Items.ToHashSet<object>(ReferenceEqualityComparer.Instance).SetEquals(bag.Grid.Icons.Select(icon => icon.Item)))
        {
            return "The list and its icons differ.";
        }

        EqupmentFrame[] full = worn.BodyFrames.Concat(worn.QuickFrames).Where(frame => frame.Full).ToArray();
        if (full.DistinctBy(frame => frame.IconItem!.Item, ReferenceEqualityComparer.Instance).Count() < full.Length)
        {
            return "One thing is worn twice.";
        }

        if (full.FirstOrDefault(frame => !bag.Grid.Icons.Contains(frame.IconItem!)) is { } ghost)
        {
            return $"{ghost.Entity.Name} shows what the player no longer has.";
        }

        // The opposite direction of the checks above: they start from the frames, this one from
        // items that claim to be worn.
        return bag.Items.Find(item => item.wearState == WearState.Player && !full.Any(frame => frame.Holds(item))) is { } lost
            ? $"{lost.PrefabName} counts as worn, but is in no frame."
            : null;
    }

    private static string? FindFault(CellHolder grid)
    {
        var cells = new HashSet<(int Row, int Column)>();
        foreach (IconItem icon in grid.Icons)
        {
            // An icon may belong to the grid without lying in it only if the player wears its
            // item. It then covers no cells but still adds to the weight below.
            if (icon.PlacedIn != grid)
            {
                if (icon.Item.wearState != WearState.Player)
                {
                    return $"{icon.Item.PrefabName} has no place.";
                }

                continue;
            }

            for (int i = 0; i < icon.Item.IconSize.row * icon.Item.IconSize.column; i++)
            {
                int width = icon.Item.IconSize.column;
                // Walks the item's cells row by row. For 2 rows and 3 columns, i = 4 gives one row
                // down and one column right. Add returns false for a cell that is already taken,
                // which means an overlap.
                if (!cells.Add((icon.position.row + (i / width), icon.position.column + (i % width))))
                {
                    return $"{icon.Item.PrefabName} lies on another thing.";
                }
            }
        }

        float weight = grid.Icons.Sum(icon => icon.Item.TotalWeight);
        return cells.Count != grid.FullCells ? $"{grid.FullCells} cells are full, {cells.Count} are covered."
            : MathF.Abs(weight - grid.TotalWeight) > 0.01f ? $"{grid.HolderWear} weighs {weight} and says {grid.TotalWeight}." : null;
    }

    /// <summary>
    /// Trading only moves coins between these two, so the sum should hold still apart from
    /// rounding.
    /// </summary>
    private float CountCoins() => Player.Instance!.Money + _bag.Trader.Money;

    private List<BaseItem> FindEverything()
    {
        return
        [
            .. ItemWindows.GetItemsOf(BagFixture.Bag), .. ItemWindows.GetItemsOf(_bag.Crate), .. ItemWindows.GetItemsOf(_bag.Trader),
            .. Objects.FindAll<PickUpItem>().Where(lying => lying.ComponentEnabled).Select(lying => lying.Item!),
        ];
    }

    private Dictionary<string, int> CountUnits()
    {
        // Weapons are split into themselves and their parts, so loading rounds or fitting a sight
        // moves units without changing a total.
        return FindEverything()
            .SelectMany(static item => (BaseItem[])[item, .. ItemMover.GetParts(item)])
            .GroupBy(item => item.PickUpPath)
            .ToDictionary(kind => kind.Key, kind => kind.Sum(item => item.Count));
    }

    private string? FindFault(Dictionary<string, int> before, Dictionary<string, int> gone)
    {
        List<BaseItem> all = FindEverything();
        if (all.ToHashSet<object>(ReferenceEqualityComparer.Instance).Count < all.Count)
        {
            return "One record is in two places.";
        }

        if (all.Find(item => item.Count < 1) is { } empty)
        {
            return $"There are {empty.Count} of {empty.PrefabName} ({empty.wearState}).";
        }

        Dictionary<string, int> now = CountUnits();
        // The union also covers kinds that have vanished entirely or that appeared only during the
        // run.
        foreach (string path in before.Keys.Union(now.Keys).Union(gone.Keys))
        {
            // Zero means balanced. Of 7 units with 1 used, 6 + 1 - 7 = 0; a doubled unit would
            // give 1, a lost one -1.
            int change = now.GetValueOrDefault(path) + gone.GetValueOrDefault(path) - before.GetValueOrDefault(path);
            if (change != 0)
            {
                return $"{change} of {path}";
            }
        }

        UIManager screen = UIManager.Instance!;
        // Only the grids of the current screen are checked: four while trading, otherwise backpack
        // and crate window, followed by the frames on the body.
        return screen.ShopActive
            ? FindFault(screen.BuyWindow.AllItems) ?? FindFault(screen.BuyWindow.SelectedItems)
                ?? FindFault(screen.SellWindow.AllItems) ?? FindFault(screen.SellWindow.SelectedItems)
            : FindFault(BagFixture.Bag.Grid) ?? FindFault(DropBag.Instance!.Grid) ?? FindStray();
    }
}
