using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Takes radiation out of the body.</summary>
public sealed class AntiradinItem : UsedItem
{
    public AntiradinItem()
    {
    }

    public AntiradinItem(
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
        float antiRadin,
        WearTypes wearType,
        WearState wearState,
        string? meta)
        : this(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, antiRadin, wearType, wearState, NoSlot, meta)
    {
    }

    public AntiradinItem(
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
        float antiRadin,
        WearTypes wearType,
        WearState wearState,
        int slot,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, meta, slot)
    {
        AntiRadiation = antiRadin;
    }

    public float AntiRadiation { get; set; }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Antiradin", AntiRadiation));
        return parameters;
    }
}
