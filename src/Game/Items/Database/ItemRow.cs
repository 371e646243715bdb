using System;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>
/// A row of a table under the reader, which may go on with that of another table. A cell without a value, and one that an older
/// file lacks, reads as 0 or an empty text.
/// </summary>
internal readonly struct ItemRow(SqliteDataReader reader, string table, int first = 0)
{
    /// <summary>The row of the other table that a joined one goes on with.</summary>
    public ItemRow After(string otherTable) => new(reader, otherTable, first + ItemTables.GetColumns(table).Length);

    public int GetInt(string column) => Find(column) is { } place ? unchecked((int)reader.GetInt64(place)) : 0;

    public float GetFloat(string column) => Find(column) is { } place ? (float)reader.GetDouble(place) : 0f;

    public string GetText(string column) => Find(column) is { } place ? reader.GetString(place) : "";

    private int? Find(string column)
    {
        int place = first + Array.IndexOf(ItemTables.GetColumns(table), column);
        return place < reader.FieldCount && !reader.IsDBNull(place) ? place : null;
    }
}
