using System;
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Medicine. Food and drink work like it.</summary>
public class DrugItem : UsedItem
{
    private const string includeString = "include:";

    public DrugItem()
    {
    }

    public DrugItem(
        string table,
        int id,
        string name,
        string description,
        float weight,
        float price,
        ItemSize iconSize,
        string iconPath,
        string pickUpPath,
        int count,
        string healpower,
        WearTypes wearType,
        WearState wearState,
        string? meta)
        : this(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, healpower, wearType, wearState, NoSlot, meta)
    {
    }

    public DrugItem(
        string table,
        int id,
        string name,
        string description,
        float weight,
        float price,
        ItemSize iconSize,
        string iconPath,
        string pickUpPath,
        int count,
        string healpower,
        WearTypes wearType,
        WearState wearState,
        int slot,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, meta, slot)
    {
        HealPower = healpower;
    }

    /// <summary>What the drug does: "include:" and the name of a script.</summary>
    public string HealPower { get; set; } = "";

    public string? ScriptName
    {
        get => HealPower.StartsWith(includeString, StringComparison.Ordinal) ? HealPower[includeString.Length..].Trim() : null;
    }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@HealPower", HealPower));
        return parameters;
    }
}
