/*
 * Supplies items to tests, either made by hand with fixed values or copied from the shipped
 * catalogue through a temporary TestDatabase. The hand-made ones pass through Make, which fills in
 * what the kinds have in common after the caller has set what is special to one. Describe turns an
 * item into one line of text, by which two items can be compared.
 */
using System.Collections.Generic;
using System.Linq;

namespace Emberwold.Tests;

/// <summary>A small catalogue of every kind of item.</summary>
internal static class TestItems
{
    public static AmmoItem Ammo(int count = 40, string name = "Cartridges")
    {
        return Make(new AmmoItem { Caliber = CALIBER._5x45x39, Count = count }, name, 0.01f, 2f);
    }

    public static WeaponItem Rifle(int loaded = 25)
    {
        // The rounds in the weapon are an item of their own: loaded becomes the Count of that
        // item, while AmmoCount stays 30 whatever is loaded.
        var rifle = new WeaponItem { Caliber = CALIBER._5x45x39, AmmoCount = 30, Damage = 40f, currentSlot = 2,
            Ammo = Ammo(loaded), Count = 1 };
        return Make(rifle, "Rifle", 3.2f, 900f);
    }

    public static SpecialItem Special(string name, string info, int count = 1)
    {
        return Make(new SpecialItem { Info = info, Count = count }, name, 0.4f, 100f);
    }

    /// <summary>One item of each kind, with a tag, a property and an attachment.</summary>
    public static List<BaseItem> OneOfEach()
    {
        // This one object is an element of the list and is also passed to Attach for every
        // element, itself included.
        SpecialItem sight = Special("Sight", "attachment slot=1");
        var vest = new ArmorItem { Strength = 40, Count = 1, Features = [new ArmorFeature(ArmorFeature.TYPE.SlotsCount, 2)] };
        List<BaseItem> items =
        [
            Rifle(),
            Ammo(),
            Make(new AntiradinItem { AntiRadiation = 25f, Count = 3, currentSlot = 4 }, "Iodine"),
            Make(new AquaItem { HealPower = "include: Drink", Calories = 40f, Count = 3 }, "Water"),
            Make(vest, "Vest"),
            Make(new BatteryItem { Capacity = 300f, Count = 3 }, "Battery"),
            Make(new DrugItem { HealPower = "include: Bandage", Count = 3 }, "Bandage"),
            Make(new EnergyItem { Energy = 60f, Count = 3 }, "Tonic"),
            Make(new FoodItem { HealPower = "include: Eat", Calories = 250f, Count = 3 }, "Bread"),
            Make(new GarbageItem { Count = 3 }, "Wire"),
            sight,
        ];
        foreach (BaseItem item in items)
        {
            item.Meta.AddTag("trade");
            item.SetProperty("turned on", true);
            item.Attachments!.Attach(sight);
        }

        return items;
    }

    /// <summary>One of each kind as the game ships with them, each changed in all that is saved.</summary>
    public static List<BaseItem> FromCatalogue()
    {
        using var database = new TestDatabase();
        List<BaseItem> all = Inventory.AllItems;
        BaseItem sight = all.First(item => item.PrefabName == "ReflexSight").Copy();
        // Select is lazy, so the ToList at the end matters: it makes the copies while the
        // temporary database is still there, not after the method has disposed of it.
        return ItemTables.OfItems.Select(table =>
        {
            // First throws if a table has no template in the catalogue, so a kind can't be left
            // out unnoticed. Food is copied with 4, the rest with 1.
            BaseItem item = all.First(template => template.Table == table).Copy(table == "FoodItem" ? 4 : 1);
            item.Meta.AddTag("gift");
            item.SetProperty("turned on", true);
            item.Attachments!.Attach(sight);
            if (item is WeaponItem weapon)
            {
                // Needs a template that comes with ammunition, or this fails on null.
                weapon.Ammo!.Count = 3;
                weapon.currentSlot = 1;
            }

            return item;
        }).ToList();
    }

    public static string PickUp(string name) => $"Content/Loadable/Items/Pickups/{name}.object";

    /// <summary>All that a row and its reference keep.</summary>
    public static string Describe(BaseItem item)
    {
        string row = string.Join(' ', item.GetParameters().Select(value => value.Value));
        // The ammunition is described in the same way, so a difference in the loaded rounds shows
        // too; without any, this part is empty.
        string loaded = item is WeaponItem { Ammo: { } ammo } ? Describe(ammo) : "";
        return $"{item.Table} {row} {SaveJson.WriteTyped(item.Properties)} {loaded}";
    }

    /// <summary>
    /// Changes the item it is given and returns that same object, typed as its own kind. It
    /// overwrites the fields below but leaves Count and currentSlot as the caller set them.
    /// </summary>
    internal static T Make<T>(T item, string name, float weight = 0.5f, float price = 10f)
        where T : BaseItem
    {
        item.Name = name;
        item.Description = "Good.";
        item.Weight = weight;
        item.Price = price;
        item.IconSize = new ItemSize(1, 2);
        item.IconPath = $"Content/Loadable/Items/Icons/{name}.object";
        item.PickUpPath = PickUp(name);
        item.WearType = WearTypes.QuickSelect;
        item.wearState = WearState.Inventory;
        return item;
    }
}
