/*
 * Times three jobs on items: reading them from the database, testing a tag expression on 200 of
 * them, and one save of 1,000 loose items with 50 filled boxes. The save scope and the assets are
 * opened first, and the default database is copied into place before anything is read. Saving
 * needs a second database and a world full of entities, so that is set up only if its name is
 * wanted.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Emberwold.Tests;

namespace Emberwold.Bench;

/// <summary>The item catalogue and the filters over items.</summary>
internal sealed class ItemBenchmark : IBenchmark
{
    private const string Catalogue = "items: reading the catalogue";
    private const string Filter = "items: a filter on 200 items";
    private const string Saving = "items: saving 1,000 loose ones and 50 containers";

    /// <summary>
    /// Takes up the result of each evaluation and grows over all runs, so it isn't the number of
    /// hits in one pass.
    /// </summary>
    private int _found;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Catalogue) && !bench.IsWanted(Filter) && !bench.IsWanted(Saving))
        {
            return;
        }

        using var saves = new TestSaves();
        Assets.Open(ContentFolders.Find());
        // The copy below doesn't create folders, and it throws if the target file exists already.
        Directory.CreateDirectory(Path.GetDirectoryName(ItemDatabase.DefaultDatabasePath)!);
        File.Copy(ItemDatabase.DefaultDBPath, ItemDatabase.DefaultDatabasePath);
        bench.Measure(Catalogue, () => SQLite.GetAllItems(fromTemp: false));
        MeasureFilter(bench);
        if (bench.IsWanted(Saving))
        {
            MeasureSaving(bench);
        }
    }

    private void MeasureFilter(Bench bench)
    {
        List<BaseItem> templates = Inventory.AllItems;
        BaseItem[] items = Enumerable.Range(0, 200).Select(i => templates[i % templates.Count].Copy()).ToArray();
        // Tags the items 0, 3, 6 up to 198, which are 67 of the 200.
        for (int i = 0; i < items.Length; i += 3)
        {
            items[i].Meta.AddTag("trade");
        }

        bench.Measure(Filter, () =>
        {
            foreach (BaseItem item in items)
            {
                _found += TagLogicParser.Evaluate("('trade' | 'gift') & !'quest_item'", item.Meta.Tags) ? 1 : 0;
            }
        });
    }

    private static void MeasureSaving(Bench bench)
    {
        File.Copy(ItemDatabase.DefaultDBPath, ItemDatabase.GetDatabasePath(-1));
        var world = new World();
        BaseItem[] templates = Inventory.AllItems.Where(item => item.Id < 1000).ToArray();
        PickUpManager manager = new Entity("Loose items").Add<PickUpManager>();
        for (int i = 0; i < 1000; i++)
        {
            PickUpItem lying = new Entity("Item").Add<PickUpItem>();
            lying.Initialize(templates[i % templates.Length].Copy());
            manager.RegisterPickupItem(lying);
        }

        for (int i = 0; i < 50; i++)
        {
            Box box = new Entity("Box").Add<Box>();
            // The boxes share one key and differ by number, 100 to 149, so no two have the same
            // pair.
            box.SetID(new IDKeyPair { Key = "Key", Id = 100 + i });
            for (int k = 0; k < 10; k++)
            {
                // Steps of seven mix the contents: box 0 asks for templates 0, 7, 14 up to 63, box
                // 1 for 1, 8, 15 up to 64, wrapped at the end of the list.
                box.AddItem(templates[(i + (k * 7)) % templates.Length].Copy());
            }
        }

        bench.Measure(
            Saving,
            () => PlayerSaveManager.SaveTogether(() =>
            {
                ItemHolderSaveHandler.Save();
                manager.SavePickUpItems("Yard");
                PlayerSaveManager.WriteSave();
            }),
            times: 30);
        world.Shutdown();
    }
}
