using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Keeps the player going for a while.</summary>
public sealed class EnergyItem : UsedItem
{
    /// <summary>How many seconds the effect lasts.</summary>
    public float Energy { get; set; }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Energy", Energy));
        return parameters;
    }
}
