using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Something to eat or drink.</summary>
public abstract class EdibleItem : DrugItem
{
    protected EdibleItem(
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
        WearTypes wearType,
        WearState wearState,
        string healpower,
        float calories,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, healpower, wearType, wearState, meta)
    {
        Calories = calories;
    }

    public float Calories { get; set; }

    public override string ToString() => $"{base.ToString()}Healpower: {HealPower}, Calories: {Calories}";

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Calories", Calories));
        return parameters;
    }
}
