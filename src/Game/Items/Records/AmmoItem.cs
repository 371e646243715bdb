using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>Cartridges: in a stack of their own, or loaded into a weapon.</summary>
public sealed class AmmoItem : StackableItem
{
    public CALIBER Caliber { get; set; }

    public override string ToString() => $"{base.ToString()}Caliber: {Caliber}";

    public override List<SqliteParameter> GetParameters()
    {
        List<SqliteParameter> parameters = base.GetParameters();
        parameters.Add(new SqliteParameter("@Caliber", (int)Caliber));
        return parameters;
    }
}
