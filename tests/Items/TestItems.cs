/*
 * Builds the item records that tests work on, without a database for most of them. Ammo, Rifle,
 * Special and Vest make single records with fixed numbers, and OneOfEach joins them with the other
 * kinds into a list. FromCatalogue instead copies the game's own items out of a TestDatabase and
 * changes them. Describe turns a record into text, so that two can be compared by what is stored.
 */
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Tests;

/// <summary>A small catalogue of every kind of item.</summary>
internal static class TestItems
{
    /// <summary>
    /// One cartridge weighs 0.01 and costs 2; tests of total weight and price rely on both. The
    /// name also sets icon and pickup, so another name makes a stack that is not equal.
    /// </summary>
    public static AmmoItem Ammo(int count = 40, string name = "Cartridges", CALIBER caliber = CALIBER._5x45x39)
    {
        return new AmmoItem(
            nameof(AmmoItem), 1, name, "", 0.01f, 2f, new ItemSize(1, 1), Icon(name), PickUp(name), count, caliber,
            WearTypes.None, WearState.None, null);
    }

    /// <summary>
    /// The tests rely on the weight of 3.2, the price of 900 and the magazine of 30. With 0 loaded
    /// the rifle still has a stack, only an empty one, and so knows its cartridges.
    /// </summary>
    public static WeaponItem Rifle(int loaded = 25)
    {
        return new WeaponItem(
            nameof(WeaponItem), 2, "Rifle", "", 3.2f, 900f, new ItemSize(1, 5), Icon("Rifle"), PickUp("Rifle"),
            "Content/Loadable/Weapons/Rifle.object", CALIBER._5x45x39, 30, 60f, 50f, 40f, 10f,
            WearTypes.LeftHand | WearTypes.RightHand, WearState.None, 2, Ammo(loaded), null);
    }

    /// <summary>
    /// The info text holds one feature per line as name=value. Weight 0.4 and price 100 are what an
    /// attached item adds to its weapon.
    /// </summary>
    public static SpecialItem Special(string name, string info, int count = 1)
    {
        return new SpecialItem(
            nameof(SpecialItem), 3, name, "", 0.4f, 100f, new ItemSize(1, 2), Icon(name), PickUp(name), info, "",
            WearTypes.TechnicalSlotA, WearState.None, count, null);
    }

    public static ArmorItem Vest()
    {
        return new ArmorItem(
            nameof(ArmorItem), 4, "Vest", "", 5f, 700f, new ItemSize(2, 2), Icon("Vest"), PickUp("Vest"), 40,
            WearTypes.Body, WearState.None, null, [new ArmorFeature(ArmorFeature.TYPE.SlotsCount, 2)]);
    }

    /// <summary>One item of each kind, with tags, properties and an attachment.</summary>
    public static List<BaseItem> OneOfEach()
    {
        (string, int, string, string, float, float, ItemSize) head = ("", 5, "", "Good.", 0.5f, 10f, new ItemSize(1, 1));
        // These values are shared by the kinds below that have no method of their own; the
        // discarded places are filled in for each item.
        var (_, id, _, text, weight, price, size) = head;
        const WearTypes quick = WearTypes.QuickSelect;
        const WearState here = WearState.Inventory;
        const string meta = """{"tags":["trade"]}""";
        // The items written out here carry the "trade" tag, while those from the methods above
        // pass null in that place. The sight has to stay last, since the loop below takes it by
        // its position.
        List<BaseItem> items =
        [
            Rifle(),
            Ammo(),
            new AntiradinItem(nameof(AntiradinItem), id, "Iodine", text, weight, price, size, Icon("Iodine"), PickUp("Iodine"), 3, 25f, quick, here, 4, meta),
            new AquaItem(nameof(AquaItem), id, "Water", text, weight, price, size, Icon("Water"), PickUp("Water"), 3, "include: Drink", 40f, quick, here, 4, meta),
            Vest(),
            new BatteryItem(nameof(BatteryItem), id, "Battery", text, weight, price, size, Icon("Battery"), PickUp("Battery"), 3, 300f, quick, here, 4, meta),
            new DrugItem(nameof(DrugItem), id, "Bandage", text, weight, price, size, Icon("Bandage"), PickUp("Bandage"), 3, "include: Bandage", quick, here, 4, meta),
            new EnergyItem(nameof(EnergyItem), id, "Tonic", text, weight, price, size, Icon("Tonic"), PickUp("Tonic"), 3, 60f, quick, here, 4, meta),
            new FoodItem(nameof(FoodItem), id, "Bread", text, weight, price, size, Icon("Bread"), PickUp("Bread"), 3, "include: Eat", 250f, quick, here, 4, meta),
            new GarbageItem(nameof(GarbageItem), id, "Wire", text, weight, price, size, Icon("Wire"), PickUp("Wire"), 3, WearTypes.None, here, meta),
            Special("Sight", "attachment slot=1"),
        ];
        // All items hold the same sight object, and the sight is attached to itself as well. A
        // test that changes an attachment therefore changes it for the whole list.
        foreach (BaseItem item in items)
        {
            item.SetProperty("turned on", true);
            item.Attachments!.Attach(items[^1]);
        }

        return items;
    }

    /// <summary>One of each kind as the game ships with them, each changed in all that is saved.</summary>
    public static List<BaseItem> FromCatalogue()
    {
        // Must stay open while the catalogue is read and the copies are made.
        using var database = new TestDatabase();
        List<BaseItem> all = Inventory.AllItems;
        BaseItem sight = all.First(item => item.PrefabName == "ReflexSight").Copy();
        // One item for each table, in the order of the tables. ToList makes the copies at once,
        // before the database is disposed on return; a lazy query would run only afterwards.
        return ItemTables.OfItems.Select(table =>
        {
            // A copy, so that the tag, property and attachment set below don't end up in the
            // catalogue. Food gets a count of 4, the others 1.
            BaseItem item = all.First(template => template.Table == table).Copy(table == "FoodItem" ? 4 : 1);
            item.Meta.AddTag("gift");
            item.SetProperty("turned on", true);
            item.Attachments!.Attach(sight);
            if (item is WeaponItem weapon)
            {
                weapon.Ammo!.Count = 3;
                weapon.currentSlot = 1;
            }

            return item;
        }).ToList();
    }

    public static string Icon(string name) => $"Content/Loadable/Items/Icons/{name}.object";

    public static string PickUp(string name) => $"Content/Loadable/Items/Pickups/{name}.object";

    /// <summary>All that a row and its reference keep.</summary>
    public static string Describe(BaseItem item)
    {
        string row = string.Join(' ', item.GetParameters().Select(value => value.Value));
        // The row doesn't include the loaded cartridges, so they are described in the same way and
        // added; without them, rifles with different loads could look the same.
        string loaded = item is WeaponItem { Ammo: { } ammo } ? Describe(ammo) : "";
        return $"{item.Table} {row} {SaveJson.WriteTyped(item.Properties)} {loaded}";
    }
}
