using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <content>Beginning a new game, and bringing one that is in progress up to a newer catalogue.</content>
public sealed partial class SQLite
{
    /// <summary>What has tags keeps them: they may tell in which spot it grew, or that raiders had it.</summary>
    private const string Tags = "Meta = IIF(Meta <> @NoTags, Meta, @Meta)";

    /// <summary>What a stored item keeps when the catalogue changes.</summary>
    private static readonly string[] s_keptColumns =
    [
        "Id", "Name", "Count", "Caliber", "WearState", "CurrentSlot", "AmmoId",
    ];

    /// <summary>
    /// From which catalogue the items of the game in progress have their values: each has a number of its own. 0 in games that
    /// are older than this note.
    /// </summary>
    public int Catalogue
    {
        get
        {
            int number = 0;
            Use(ItemDatabase.ConnectionString, session =>
            {
                number = Convert.ToInt32(session.Command("PRAGMA user_version").ExecuteScalar(), CultureInfo.InvariantCulture);
            });
            return number;
        }

        set
        {
            string note = string.Create(CultureInfo.InvariantCulture, $"PRAGMA user_version = {value}");
            Change(ItemDatabase.ConnectionString, session => session.Command(note).ExecuteNonQuery());
        }
    }

    /// <summary>Forgets what containers and levels hold, so that the defaults count.</summary>
    public void ClearSavedData(string connectionString)
    {
        Change(connectionString, session =>
        {
            session.Begin();
            session.Command("DELETE FROM SceneData").ExecuteNonQuery();
            session.Command("DELETE FROM PickUpData").ExecuteNonQuery();
            session.Commit();
        });
    }

    /// <summary>
    /// Gives all rows of the game in progress the new catalogue's values, found by their names. Special items stay as they are.
    /// </summary>
    public void UpdateSave()
    {
        var items = new Dictionary<string, BaseItem>();
        Use(ItemDatabase.DefaultConnectionString, session =>
        {
            // Weapons last, and also those without ammunition.
            foreach (string table in ItemTables.OfItems.Where(table => table != ItemTables.Weapons).Append(ItemTables.Weapons))
            {
                Guard(() => ReadNames(session, table, items));
            }
        });
        Change(ItemDatabase.ConnectionString, session =>
        {
            session.Begin();
            foreach ((string name, BaseItem item) in items)
            {
                if (item is not SpecialItem)
                {
                    session.Try(() => UpdateItem(session, name, item));
                }
            }

            session.Commit();
        });
    }

    /// <summary>The first item of a name counts.</summary>
    private static void ReadNames(DatabaseSession session, string table, Dictionary<string, BaseItem> items)
    {
        using SqliteDataReader reader = session.Command("SELECT * FROM " + table).ExecuteReader();
        while (reader.Read())
        {
            var row = new ItemRow(reader, table);
            items.TryAdd(row.GetText("Name"), MakeItem(row, table));
        }
    }

    private static void UpdateItem(DatabaseSession session, string name, BaseItem item)
    {
        string table = item.Table;
        string[] columns = ItemTables.GetColumns(table).Except(s_keptColumns).ToArray();
        string values = string.Join(", ", columns.Select(column => column == "Meta" ? Tags : $"{column} = @{column}"));
        SqliteCommand command = session.Command(
            $"UPDATE {table} SET {values} WHERE Name = @Key", ("@Key", name), ("@NoTags", MetaSerializer.NoTags));
        command.Parameters.AddRange(item.GetParameters().Where(value => columns.Contains(value.ParameterName[1..])));
        command.ExecuteNonQuery();
    }
}
