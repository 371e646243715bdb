/*
 * Adds a capacity to the record of a used item and appends it to the row parameters that the base
 * class has gathered.
 */
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Fills the batteries of lamps and devices.</summary>
public sealed class BatteryItem : UsedItem
{
    public float Capacity { get; set; }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Capacity", Capacity));
        return parameters;
    }
}
