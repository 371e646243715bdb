/*
 * Builds items from database rows in two steps: a factory chosen by table name fills what only
 * that kind has, then MakeItem fills the columns that the item tables share. ReadItems runs
 * MakeItem on each row and, for a weapon, Load on the ammunition joined to it. The factory's keys
 * are also the names that IsItemTable accepts, so a table without an entry here can't be named by
 * a reference.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <content>Turns rows into items.</content>
public sealed partial class SQLite
{
    /// <summary>For each table an item with what only its kind has.</summary>
    private static readonly Dictionary<string, Func<ItemRow, BaseItem>> itemFactory = new()
    {
        [ItemTables.Ammunition] = static row => new AmmoItem { Caliber = (CALIBER)row.GetInt("Caliber") },
        ["AntiradinItem"] = static row => new AntiradinItem { AntiRadiation = row.GetFloat("Antiradin") },
        ["ArmorItem"] = static row => new ArmorItem
        {
            Strength = row.GetInt("Strength"),
            Features = ReadFeatures(row.GetText("Features")),
        },
        ["EnergyItem"] = static row => new EnergyItem { Energy = row.GetFloat("Energy") },
        ["FoodItem"] = static row => new FoodItem { HealPower = row.GetText("HealPower"), Calories = row.GetFloat("Calories") },
        ["GarbageItem"] = static _ => new GarbageItem(),
        ["AquaItem"] = static row => new AquaItem { HealPower = row.GetText("HealPower"), Calories = row.GetFloat("Calories") },
        [ItemTables.Weapons] = static row => new WeaponItem
        {
            ModelPath = row.GetText("ModelPath"),
            Caliber = (CALIBER)row.GetInt("Caliber"),
            AmmoCount = row.GetInt("AmmoCount"),
            Accuracy = row.GetFloat("Accuracy"),
            Comfort = row.GetFloat("Comfort"),
            Damage = row.GetFloat("Damage"),
            FireRate = row.GetFloat("FireRate"),
            currentSlot = row.GetInt("CurrentSlot"),
        },
        ["DrugItem"] = static row => new DrugItem { HealPower = row.GetText("HealPower") },
        ["BatteryItem"] = static row => new BatteryItem { Capacity = row.GetFloat("Capacity") },
        [ItemTables.Specials] = static row => new SpecialItem
        {
            Info = row.GetText("Info"),
            PrefabPath = row.GetText("PrefabPath"),
        },
    };

    /// <summary>
    /// The table has to be a key of the factory and the one that the row was made with, since cells
    /// are found by their position in that table.
    /// </summary>
    private static BaseItem MakeItem(ItemRow row, string table)
    {
        BaseItem item = itemFactory[table](row);
        item.Id = row.GetInt("Id");
        item.Name = row.GetText("Name");
        item.Description = row.GetText("Description");
        item.Weight = row.GetFloat("Weight");
        item.Price = row.GetFloat("Price");
        // The row goes first here, though the table has IconColumn before IconRow.
        item.IconSize = new ItemSize(row.GetInt("IconRow"), row.GetInt("IconColumn"));
        item.IconPath = row.GetText("IconPath");
        item.PickUpPath = row.GetText("PickUpPath");
        // Weapons and armor count as one whatever their row says; GetItem may still put a
        // reference's own count over it.
        item.Count = item is WeaponItem or ArmorItem ? 1 : row.GetInt("Count");
        item.WearType = (WearTypes)row.GetInt("WearType");
        item.wearState = (WearState)row.GetInt("WearState");
        item.Meta = MetaSerializer.FromText(row.GetText("Meta"));
        // A kind that derives from UsedItem needs a CurrentSlot column in ItemTables, or the
        // lookup lands one cell before the row.
        if (item is UsedItem used)
        {
            used.currentSlot = row.GetInt("CurrentSlot");
        }

        return item;
    }

    /// <summary>The row of a weapon goes on with that of what is loaded into it, which has to fit.</summary>
    private static void Load(WeaponItem weapon, ItemRow row)
    {
        // The join puts the weapon's 22 columns first, so the ammunition's Id is read at position
        // 22 and its Caliber at 32.
        var ammo = (AmmoItem)MakeItem(row.After(ItemTables.Ammunition), ItemTables.Ammunition);
        if (ammo.Caliber == weapon.Caliber)
        {
            weapon.Ammo = ammo;
        }
        else
        {
            // The weapon is still listed, only without this ammunition.
            Log.Info($"{weapon.Name} {weapon.Caliber} try load {ammo.Caliber}");
        }
    }

    /// <summary>
    /// Null stands for an empty list too. Malformed JSON is logged and costs only the features, not
    /// the item or the rows after it.
    /// </summary>
    private static List<ArmorFeature>? ReadFeatures(string text)
    {
        try
        {
            return SaveJson.Read<List<ArmorFeature>>(text) is { Count: > 0 } features ? features : null;
        }
        catch (JsonException error)
        {
            Log.Exception(error);
            return null;
        }
    }
}
