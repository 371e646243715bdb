using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Takes radiation out of the body.</summary>
public sealed class AntiradinItem : UsedItem
{
    public float AntiRadiation { get; set; }

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Antiradin", AntiRadiation));
        return parameters;
    }
}
