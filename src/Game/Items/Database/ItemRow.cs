using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>A row of an item table under the reader, from a column on. A cell without a value reads as 0 or an empty text.</summary>
internal readonly struct ItemRow(SqliteDataReader reader, string table, int first = 0)
{
    public string Table { get; } = table;

    public int Id => GetInt(0);

    public string Name => GetText(1);

    public string Description => GetText(2);

    public float Weight => GetFloat(3);

    public float Price => GetFloat(4);

    public ItemSize IconSize => new(row: GetInt(6), column: GetInt(5));

    public string IconPath => GetText(7);

    public string PickUpPath => GetText(8);

    /// <summary>The row of another table that a joined one goes on with.</summary>
    public ItemRow After(int columns, string otherTable) => new(reader, otherTable, first + columns);

    public int GetInt(int column) => reader.IsDBNull(first + column) ? 0 : unchecked((int)reader.GetInt64(first + column));

    public float GetFloat(int column) => reader.IsDBNull(first + column) ? 0f : (float)reader.GetDouble(first + column);

    public string GetText(int column) => reader.IsDBNull(first + column) ? "" : reader.GetString(first + column);
}
