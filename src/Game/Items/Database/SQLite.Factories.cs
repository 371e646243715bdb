using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <content>Turns rows into items.</content>
public sealed partial class SQLite
{
    private static readonly Dictionary<string, Func<ItemRow, BaseItem>> itemFactory = new()
    {
        [ItemTables.Ammunition] = MakeAmmo,
        ["AntiradinItem"] = row => new AntiradinItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), row.GetFloat(10), (WearTypes)row.GetInt(11), (WearState)row.GetInt(12), row.GetInt(13), row.GetText(14)),
        ["ArmorItem"] = row => new ArmorItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(10), (WearTypes)row.GetInt(12), (WearState)row.GetInt(13), row.GetText(14), ReadFeatures(row.GetText(11))),
        ["EnergyItem"] = row => new EnergyItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), row.GetFloat(10), (WearTypes)row.GetInt(11), (WearState)row.GetInt(12), row.GetInt(13), row.GetText(14)),
        ["FoodItem"] = row => new FoodItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), row.GetText(10), row.GetFloat(11), (WearTypes)row.GetInt(12), (WearState)row.GetInt(13), row.GetInt(14), row.GetText(15)),
        ["GarbageItem"] = row => new GarbageItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), (WearTypes)row.GetInt(10), (WearState)row.GetInt(11), row.GetText(12)),
        ["AquaItem"] = row => new AquaItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), row.GetText(10), row.GetFloat(11), (WearTypes)row.GetInt(12), (WearState)row.GetInt(13), row.GetInt(14), row.GetText(15)),
        [ItemTables.Weapons] = MakeWeapon,
        ["DrugItem"] = row => new DrugItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), row.GetText(10), (WearTypes)row.GetInt(11), (WearState)row.GetInt(12), row.GetInt(13), row.GetText(14)),
        ["BatteryItem"] = row => new BatteryItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), row.GetFloat(10), (WearTypes)row.GetInt(11), (WearState)row.GetInt(12), row.GetInt(13), row.GetText(14)),
        ["SpecialItem"] = row => new SpecialItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetText(10), row.GetText(11), (WearTypes)row.GetInt(12), (WearState)row.GetInt(13), row.GetInt(9), row.GetText(14)),
    };

    private static readonly int s_weaponColumns = ItemTables.GetColumns(ItemTables.Weapons).Count;

    private static AmmoItem MakeAmmo(ItemRow row)
    {
        return new AmmoItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetInt(9), (CALIBER)row.GetInt(10), (WearTypes)row.GetInt(11), (WearState)row.GetInt(12), row.GetText(13));
    }

    /// <summary>The row of a weapon goes on with that of what is loaded into it.</summary>
    private static WeaponItem MakeWeapon(ItemRow row)
    {
        return MakeWeapon(row, row.GetInt(20), MakeAmmo(row.After(s_weaponColumns, ItemTables.Ammunition)));
    }

    private static WeaponItem MakeWeapon(ItemRow row, int slot, AmmoItem? ammo)
    {
        return new WeaponItem(
            row.Table, row.Id, row.Name, row.Description, row.Weight, row.Price, row.IconSize, row.IconPath, row.PickUpPath,
            row.GetText(9), (CALIBER)row.GetInt(11), row.GetInt(12), row.GetFloat(13), row.GetFloat(14), row.GetFloat(15),
            row.GetFloat(16), (WearTypes)row.GetInt(17), (WearState)row.GetInt(18), slot, ammo, row.GetText(21));
    }

    private static ArmorFeature[]? ReadFeatures(string text)
    {
        try
        {
            return SaveJson.Read<ArmorFeature[]>(text);
        }
        catch (JsonException error)
        {
            Log.Exception(error);
            return null;
        }
    }
}
