using System.Collections.Generic;
using Emberwold.Engine;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;

namespace Emberwold;

/// <content>Reading items: the whole catalogue, single ones, and what a container holds.</content>
public sealed partial class SQLite
{
    private const string SelectContainer = "SELECT Item FROM SceneData WHERE BoxId = @BoxId";

    /// <summary>Every row of every item table, weapons first: of the game in progress, or of the catalogue.</summary>
    public static List<BaseItem> GetAllItems(bool fromTemp)
    {
        return GetAllItems(fromTemp ? ItemDatabase.ConnectionString : ItemDatabase.DefaultConnectionString);
    }

    /// <summary>The same of any file.</summary>
    public static List<BaseItem> GetAllItems(string connectionString)
    {
        var items = new List<BaseItem>();
        Use(connectionString, session =>
        {
            foreach (string table in ItemTables.OfItems)
            {
                Guard(() => ReadItems(session.Command(SelectItems(table)), table, items));
            }
        });
        return items;
    }

    /// <summary>
    /// What a container holds: as the game in progress has noted it, else, or when the defaults are wanted, as the game ships
    /// with it.
    /// </summary>
    public List<BaseItem> GetItems(int id, bool useDefault)
    {
        var items = new List<BaseItem>();
        bool isNoted = !useDefault && ReadContainer(ItemDatabase.ConnectionString, id, items);
        if (!isNoted)
        {
            ReadContainer(ItemDatabase.DefaultConnectionString, id, items);
        }

        return items;
    }

    /// <summary>False when the file has no word on the container. One that was emptied has: the empty text.</summary>
    private static bool ReadContainer(string connectionString, int id, List<BaseItem> items)
    {
        bool isNoted = false;
        Use(connectionString, session =>
        {
            object? stored = session.Command(SelectContainer, ("@BoxId", id)).ExecuteScalar();
            isNoted = stored is not null;
            foreach (Item reference in Parse<List<Item>>(stored as string) ?? [])
            {
                if (!IsItemTable(reference.Table))
                {
                    Log.Error("Unknown type: " + reference.Table);
                }
                else if (GetItem(session, reference) is { } item)
                {
                    items.Add(item);
                }
                else
                {
                    Log.Error("Can't find: " + reference);
                }
            }
        });
        return isNoted;
    }

    /// <summary>The item that a reference names, with its own count and properties; none when there is no such row.</summary>
    private static BaseItem? GetItem(DatabaseSession session, Item reference)
    {
        if (!IsItemTable(reference.Table))
        {
            Log.Error("Unknown table: " + reference.Table);
            return null;
        }

        var found = new List<BaseItem>(1);
        ReadItems(session.Command(SelectItem(reference.Table!), ("@Id", reference.Id)), reference.Table!, found);
        if (found.Count == 0)
        {
            return null;
        }

        BaseItem item = found[0];
        item.Count = reference.Count ?? item.Count;
        item.Properties = ParseProperties(reference.Data) ?? item.Properties;
        return item;
    }

    private static void ReadItems(SqliteCommand command, string table, List<BaseItem> items)
    {
        using SqliteDataReader reader = command.ExecuteReader();
        while (reader.Read())
        {
            var row = new ItemRow(reader, table);
            BaseItem item = MakeItem(row, table);
            if (item is WeaponItem weapon)
            {
                Load(weapon, row);
            }

            items.Add(item);
        }
    }

    /// <summary>Weapons come with what is loaded into them.</summary>
    private static string SelectItems(string table)
    {
        return table == ItemTables.Weapons
            ? "SELECT * FROM WeaponItem, AmmoItem WHERE AmmoItem.Id = WeaponItem.AmmoId ORDER BY WeaponItem.Id"
            : "SELECT * FROM " + table;
    }

    private static string SelectItem(string table)
    {
        return table == ItemTables.Weapons
            ? "SELECT * FROM WeaponItem, AmmoItem WHERE WeaponItem.Id = @Id AND AmmoItem.Id = WeaponItem.AmmoId"
            : $"SELECT * FROM {table} WHERE Id = @Id";
    }

    /// <summary>References come out of files: no statement is made with a name that isn't one of ours.</summary>
    private static bool IsItemTable(string? name) => name is not null && itemFactory.ContainsKey(name);

    private static Dictionary<string, object?>? ParseProperties(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : SaveJson.ReadTyped<Dictionary<string, object?>>(text);
        }
        catch (JsonException)
        {
            Log.Error("Error getting item properties");
            return null;
        }
    }

    private static T? Parse<T>(string? text)
        where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : SaveJson.Read<T>(text);
        }
        catch (JsonException error)
        {
            Log.Exception(error);
            return null;
        }
    }
}
