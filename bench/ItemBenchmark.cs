using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold.Bench;

/// <summary>The item catalogue and the filters over items.</summary>
internal sealed class ItemBenchmark : IBenchmark
{
    private const string Catalogue = "items: reading the catalogue";
    private const string Filter = "items: a filter on 200 items";

    private int _found;

    public void Run(Bench bench)
    {
        if (!bench.IsWanted(Catalogue) && !bench.IsWanted(Filter))
        {
            return;
        }

        string former = PersistentData.Folder;
        PersistentData.Folder = Directory.CreateTempSubdirectory("emberwold-bench-").FullName;
        try
        {
            Assets.Open(ContentFolders.Find());
            Directory.CreateDirectory(Path.GetDirectoryName(ItemDatabase.DefaultDatabasePath)!);
            File.Copy(ItemDatabase.DefaultDBPath, ItemDatabase.DefaultDatabasePath);
            bench.Measure(Catalogue, () => SQLite.GetAllItems(fromTemp: false));
            MeasureFilter(bench);
        }
        finally
        {
            Directory.Delete(PersistentData.Folder, recursive: true);
            PersistentData.Folder = former;
        }
    }

    private void MeasureFilter(Bench bench)
    {
        List<BaseItem> templates = Inventory.AllItems;
        BaseItem[] items = Enumerable.Range(0, 200).Select(i => templates[i % templates.Count].Copy()).ToArray();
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
}
