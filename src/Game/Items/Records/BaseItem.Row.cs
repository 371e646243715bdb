using System;
using System.Collections.Generic;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <content>The item as a row of its table.</content>
public abstract partial class BaseItem
{
    /// <summary>The named parameters of a whole row, in the order of the columns.</summary>
    public string Values => ItemTables.GetValues(Table);

    /// <summary>The values for them. The id is left to the database.</summary>
    public virtual List<SqliteParameter> GetParameters()
    {
        return
        [
            new SqliteParameter("@Id", DBNull.Value),
            new SqliteParameter("@Name", Name),
            new SqliteParameter("@Description", Description),
            new SqliteParameter("@Weight", Weight),
            new SqliteParameter("@Price", Price),
            new SqliteParameter("@IconColumn", IconSize.column),
            new SqliteParameter("@IconRow", IconSize.row),
            new SqliteParameter("@IconPath", IconPath),
            new SqliteParameter("@PickUpPath", PickUpPath),
            new SqliteParameter("@Count", Count),
            new SqliteParameter("@WearType", (int)WearType),
            new SqliteParameter("@WearState", (int)wearState),
            new SqliteParameter("@Meta", MetaSerializer.ToText(Meta)),
        ];
    }
}
