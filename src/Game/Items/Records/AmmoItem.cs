using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Cartridges: in a stack of their own, or loaded into a weapon.</summary>
public sealed class AmmoItem : StackableItem
{
    public AmmoItem()
    {
    }

    public AmmoItem(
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
        CALIBER caliber,
        WearTypes wearType,
        WearState wearState,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, meta)
    {
        Caliber = caliber;
    }

    public CALIBER Caliber { get; set; }

    public override string ToString() => $"{base.ToString()}Caliber: {Caliber}";

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Caliber", (int)Caliber));
        return parameters;
    }
}
