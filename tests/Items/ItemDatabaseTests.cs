/*
 * Writes items to the database and reads them back, for containers and for the loose items of a
 * level, including failed writes and missing or damaged files. Two sources matter throughout: what
 * the game ships with, and the game in progress, which takes precedence once something was saved
 * there. Reads choose between them with useDefault or fromTemp, and the raw SQL of TestDatabase
 * reaches the shipped one with its shipped argument. Expected problems are collected with
 * TakeErrors.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Xunit;

namespace Emberwold.Tests;

public sealed class ItemDatabaseTests : IDisposable
{
    private readonly TestWorld _test = new();
    private readonly TestDatabase _database = new();

    public void Dispose()
    {
        _database.Dispose();
        _test.Dispose();
    }

    [Fact]
    public void A_container_gives_back_every_kind_of_item_as_it_was()
    {
        List<BaseItem> items = TestItems.OneOfEach();
        Write(7, items);
        long rows = CountRows();
        // Saving the same list again must replace the stored rows. If it only added some, the
        // second count would be higher.
        Write(7, items);

        List<BaseItem> read = SQLite.Instance.GetItems(7, useDefault: false);
        Assert.Equal(items.Select(TestItems.Describe), read.Select(TestItems.Describe));
        Assert.Equal(rows, CountRows());

        Write(7, []);
        Assert.Empty(SQLite.Instance.GetItems(7, useDefault: false));
        // Emptying the container removes one row for each listed item and one further row from the
        // item tables.
        Assert.Equal(rows - items.Count - 1, CountRows());
    }

    [Fact]
    public void A_container_that_nobody_has_touched_holds_what_the_game_ships_with()
    {
        string[] expected = SQLite.Instance.GetItems(1, useDefault: true).Select(TestItems.Describe).ToArray();

        // This container has not been saved yet, so reading the game in progress falls back to the
        // shipped content.
        Assert.Equal(3, SQLite.Instance.GetItems(1, useDefault: false).Single(item => item.PrefabName == "Bandage").Count);
        Assert.Equal(expected, SQLite.Instance.GetItems(1, useDefault: false).Select(TestItems.Describe));
        // An empty list is a saved state of its own and goes only to the game in progress. The
        // shipped content must read the same afterwards.
        Write(1, []);
        Assert.Equal(expected, SQLite.Instance.GetItems(1, useDefault: true).Select(TestItems.Describe));
    }

    [Fact]
    public void A_level_gives_back_its_loose_items_and_stays_empty_once_it_was_emptied()
    {
        // The index gives each item its own place, the third one (2, 0.5, -2), so that a mix-up
        // between items shows in the comparison.
        List<PickUpItemData> lying = TestItems.OneOfEach()
            .Select((item, i) => new PickUpItemData(-1, new Vector3(i, 0.5f, -i), Quaternion.Identity, "Yard", item)).ToList();
        TestDatabase.Run(
            """INSERT INTO PickUpData SELECT NULL, 1, 2, 3, 0, 0, 0, 1, '{"Id":1,"Table":"FoodItem","Count":2}', 'Yard'""",
            shipped: true);

        Assert.Equal(2, SQLite.Instance.GetPickUp("Yard", useDefault: false).Single().Item.Count);
        SQLite.Instance.SavePickUp(lying, "Yard");
        long rows = CountRows();
        SQLite.Instance.SavePickUp(lying, "Yard");
        Assert.Equal(rows, CountRows());
        Assert.Equal(lying.Select(Place), SQLite.Instance.GetPickUp("Yard", useDefault: false).Select(Place));

        // Saving nothing differs from never having saved: the level now reads as empty and no
        // longer falls back to the shipped row.
        SQLite.Instance.SavePickUp([], "Yard");
        Assert.Empty(SQLite.Instance.GetPickUp("Yard", useDefault: false));
        Assert.Single(SQLite.Instance.GetPickUp("Yard", useDefault: true));

        static string Place(PickUpItemData data) => $"{data.Position} {data.Rotation} {TestItems.Describe(data.Item)}";
    }

    [Fact]
    public void A_write_that_fails_loses_nothing_that_was_there()
    {
        BaseItem bread = TestItems.OneOfEach().Single(item => item is FoodItem);
        BaseItem wire = TestItems.OneOfEach().Single(item => item is GarbageItem);
        Write(1, [bread]);
        SQLite.Instance.SavePickUp([Lying(bread)], "Yard");
        // The trigger aborts each insert into GarbageItem, so a write breaks off in the middle, at
        // the wire, after the bread has gone in.
        TestDatabase.Run("CREATE TRIGGER Full BEFORE INSERT ON GarbageItem BEGIN SELECT RAISE(ABORT, 'disk full'); END");

        // The failing container stands in the middle of the batch. UpdateBoxItems logs the failure
        // and returns, whereas SavePickUp below throws an IOException.
        SQLite.Instance.UpdateBoxItems([(2, [bread]), (1, [bread, wire]), (3, [bread])]);
        Assert.Contains("disk full", Assert.Single(_test.TakeErrors()));
        Assert.Throws<IOException>(() => SQLite.Instance.SavePickUp([Lying(bread), Lying(wire), Lying(bread)], "Yard"));

        // Container 1 keeps its single bread instead of gaining a wire or losing both, and
        // container 3, which follows the failure in the batch, did not get its bread.
        Assert.Equal([1, 1, 0], new[] { 1, 2, 3 }.Select(id => SQLite.Instance.GetItems(id, useDefault: false).Count));
        Assert.Single(SQLite.Instance.GetPickUp("Yard", useDefault: false));

        static PickUpItemData Lying(BaseItem item) => new(-1, Vector3.Zero, Quaternion.Identity, "Yard", item);
    }

    [Fact]
    public void A_property_that_cannot_be_written_costs_nothing_but_itself()
    {
        BaseItem bread = TestItems.OneOfEach().Single(item => item is FoodItem);
        // The item is stored without this value, and the logged error names its key. The property
        // "turned on" comes with the test item and shows that the others survive.
        bread.SetProperty("odd", new UriBuilder());
        Write(7, [bread]);

        Assert.Contains("'odd'", Assert.Single(_test.TakeErrors()));
        Dictionary<string, object?> read = Assert.Single(SQLite.Instance.GetItems(7, useDefault: false)).Properties;
        Assert.Equal((true, false), (read.ContainsKey("turned on"), read.ContainsKey("odd")));
    }

    [Fact]
    public void A_missing_file_has_no_rows_and_takes_none()
    {
        string file = ItemDatabase.GetDatabasePath(-1);
        File.Delete(file);

        // With the file gone, reading a container still gives the shipped content, while listing
        // the items of the game in progress gives none and both kinds of write throw.
        Assert.NotEmpty(SQLite.Instance.GetItems(1, useDefault: false));
        Assert.Empty(SQLite.GetAllItems(fromTemp: true));
        Assert.Throws<FileNotFoundException>(() => Write(1, []));
        Assert.Throws<FileNotFoundException>(() => SQLite.Instance.SavePickUp([], "Yard"));
        // SQLite normally creates a missing file when it opens one, so this makes sure that
        // neither reading nor writing left an empty database behind.
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void A_damaged_or_older_file_gives_what_can_still_be_read()
    {
        TestDatabase.Run("DROP TABLE FoodItem", shipped: true);
        // The comparison is by sequence: the remaining tables must come in the order of OfItems,
        // with only the dropped one left out.
        Assert.Equal(ItemTables.OfItems.Except(["FoodItem"]),
            SQLite.GetAllItems(fromTemp: false).Select(item => item.Table).Distinct());
        Assert.Contains("no such table", Assert.Single(_test.TakeErrors()));

        // Container 5 has three entries, each with its own defect. Broken property data costs only
        // the properties, so the Bandage is still read; an unknown table and an absent id each
        // cost their entry. Container 6 isn't JSON at all and reads as empty.
        TestDatabase.Run("""
            INSERT INTO SceneData VALUES (NULL, 5,
                '[{"Id":1,"Table":"DrugItem","Data":"{broken"},{"Id":1,"Table":"Users"},{"Id":77,"Table":"DrugItem"}]'),
              (NULL, 6, 'nonsense')
            """);
        Assert.Equal("Bandage", Assert.Single(SQLite.Instance.GetItems(5, useDefault: false)).PrefabName);
        Assert.Equal(
            ["Error getting item properties", "Unknown type: Users", "Can't find: Id: 77 Table: DrugItem"], _test.TakeErrors());
        Assert.Empty(SQLite.Instance.GetItems(6, useDefault: false));
        Assert.Single(_test.TakeErrors());

        File.WriteAllText(ItemDatabase.GetDatabasePath(-1), new string('x', 5000));
        Assert.Empty(SQLite.GetAllItems(fromTemp: true));
        Assert.NotEmpty(_test.TakeErrors());
    }

    [Fact]
    public void A_newer_catalogue_reaches_the_items_of_a_game_in_progress_but_not_their_state()
    {
        List<BaseItem> items = SQLite.GetAllItems(fromTemp: false);
        var rifle = (WeaponItem)items.First(item => item.PrefabName == "Carbine").Copy();
        // Three rounds, slot 2 and the tag are state of this one rifle, which the update has to
        // leave alone.
        rifle.Ammo!.Count = 3;
        rifle.currentSlot = 2;
        rifle.Meta.AddTag("raider_gun");
        Write(9, [rifle, items.First(item => item.PrefabName == "Bread").Copy(4),
            items.First(item => item.PrefabName == "Detector").Copy()]);
        foreach (string table in new[] { "WeaponItem", "FoodItem", "SpecialItem", "AmmoItem" })
        {
            TestDatabase.Run($"UPDATE {table} SET Price = 77, Count = 50, IconPath = 'New/Icon.object'", shipped: true);
        }

        SQLite.Instance.UpdateSave();

        List<BaseItem> read = SQLite.Instance.GetItems(9, useDefault: false);
        // Price and icon come from the new catalogue, and the name read here follows the icon
        // path, hence "Icon". Counts stay 1 and 4 although the catalogue now says 50. The Detector
        // keeps its name and its price of 420, although its table was changed too.
        Assert.Equal([("Icon", 77f, 1), ("Icon", 77f, 4), ("Detector", 420f, 1)],
            read.Select(item => (item.PrefabName, item.Price, item.Count)));
        Assert.Equal((3, 2, 77f),
            (((WeaponItem)read[0]).Ammo!.Count, ((WeaponItem)read[0]).currentSlot, ((WeaponItem)read[0]).Ammo!.Price));
        Assert.True(read[0].Meta.HasTag("raider_gun"), "Traders would buy it.");
    }

    private static void Write(int id, IReadOnlyList<BaseItem> items) => SQLite.Instance.UpdateBoxItems([(id, items)]);

    /// <summary>
    /// Counts the rows of the item tables only, not those of containers or loose items. SQLite
    /// returns a count as a 64-bit integer, so the boxed value has to be unboxed as long.
    /// </summary>
    private static long CountRows() => ItemTables.OfItems.Sum(table => (long)TestDatabase.Run($"SELECT COUNT(*) FROM {table}")!);
}
