/*
 * Adds calories to the drug item and appends them to what the base class gives, both in the text
 * form and in the SQL parameters.
 */
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Something to eat or drink.</summary>
public abstract class EdibleItem : DrugItem
{
    public float Calories { get; set; }

    public override string ToString() => $"{base.ToString()}Healpower: {HealPower}, Calories: {Calories}";

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Calories", Calories));
        return parameters;
    }
}
