using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Fills the batteries of lamps and devices.</summary>
public sealed class BatteryItem : UsedItem
{
    public float Capacity { get; set; }

    /// <summary>Unlike other stacks, the part keeps telling the listener of the whole until it gets one of its own.</summary>
    public override BaseItem Copy(int count)
    {
        var copy = (BatteryItem)Clone();
        copy.SetCount(count);
        return copy;
    }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Capacity", Capacity));
        return parameters;
    }
}
