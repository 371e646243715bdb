using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Keeps the player going for a while.</summary>
public sealed class EnergyItem : UsedItem
{
    public EnergyItem()
    {
    }

    public EnergyItem(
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
        float energy,
        WearTypes wearType,
        WearState wearState,
        string? meta)
        : this(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, energy, wearType, wearState, NoSlot, meta)
    {
    }

    public EnergyItem(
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
        float energy,
        WearTypes wearType,
        WearState wearState,
        int slot,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, meta, slot)
    {
        Energy = energy;
    }

    /// <summary>How many seconds the effect lasts.</summary>
    public float Energy { get; set; }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Energy", Energy));
        return parameters;
    }
}
