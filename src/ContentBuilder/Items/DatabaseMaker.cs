using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>Makes the item database that the game ships with: the catalogue, and what containers and levels hold at first.</summary>
public sealed class DatabaseMaker : IContentMaker
{
    /// <summary>
    /// What is loaded into weapons are rows of their own. They come after those of the catalogue, because the first row with a
    /// path is the one that counts.
    /// </summary>
    private const int FirstLoadedId = 1000;

    public string Name => "ItemDatabase";

    public IEnumerable<string> Sources =>
    [
        "src/ContentBuilder/Items/DatabaseMaker.cs", "src/ContentBuilder/Items/ItemSource.cs", "src/Game/Items/Database/ItemTables.cs",
        ItemSource.Folder,
    ];

    public void Make(ContentOutput output)
    {
        List<ItemSource> items = ItemSource.ReadAll(output.ProjectRoot);
        Dictionary<string, ItemSource> byKey = items.ToDictionary(item => item.Key);
        string file = output.GetPath("Data.db");
        File.Delete(file);
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        connection.Open();
        using SqliteTransaction transaction = connection.BeginTransaction();
        using SqliteCommand schema = connection.CreateCommand();
        schema.CommandText = ItemTables.GetSchema();
        schema.ExecuteNonQuery();
        foreach (ItemSource item in items)
        {
            if (item.Table == ItemTables.Weapons)
            {
                Load(connection, item, byKey);
            }

            Insert(connection, item.Table, item.Columns);
        }

        FillContainers(connection, (JObject)ItemSource.Read(output.ProjectRoot, "Containers"), byKey);
        FillLevels(connection, (JObject)ItemSource.Read(output.ProjectRoot, "Levels"), byKey);
        transaction.Commit();
    }

    /// <summary>Adds the row of a weapon's cartridges. Blades and clubs have one, too, or they wouldn't be found.</summary>
    private static void Load(SqliteConnection connection, ItemSource weapon, Dictionary<string, ItemSource> items)
    {
        Dictionary<string, object> row;
        if (weapon.Loaded.Key is { } key)
        {
            row = new Dictionary<string, object>(Find(items, key).Columns);
        }
        else
        {
            row = ItemTables.GetColumns(ItemTables.Ammunition).ToDictionary(column => column, _ => (object)0);
            row["Name"] = row["Description"] = "";
            row["IconPath"] = row["PickUpPath"] = ItemSource.MakePath("Items", "NoAmmo");
            row["Caliber"] = (int)CALIBER.NoAmmo;
            row["Meta"] = """{"tags":[]}""";
        }

        row["Id"] = FirstLoadedId + weapon.Id;
        row["Count"] = weapon.Loaded.Count;
        Insert(connection, ItemTables.Ammunition, row);
        weapon.Columns["AmmoId"] = row["Id"];
        weapon.Columns["Caliber"] = row["Caliber"];
    }

    /// <summary>The containers by their ids, each with short names and counts.</summary>
    private static void FillContainers(SqliteConnection connection, JObject containers, Dictionary<string, ItemSource> items)
    {
        int id = 1;
        foreach (JProperty container in containers.Properties())
        {
            IEnumerable<JObject> references = ((JObject)container.Value).Properties()
                .SelectMany(content => Refer(Find(items, content.Name), content.Value.Value<int>()));
            Insert(connection, ItemTables.Containers, new Dictionary<string, object>
            {
                ["Id"] = id++,
                ["BoxId"] = int.Parse(container.Name),
                ["Item"] = new JArray(references).ToString(Formatting.None),
            });
        }
    }

    /// <summary>The levels by their names, each with what lies where: short name, place, turn about the upright axis, count.</summary>
    private static void FillLevels(SqliteConnection connection, JObject levels, Dictionary<string, ItemSource> items)
    {
        int id = 1;
        foreach (JProperty level in levels.Properties())
        {
            foreach (JToken thing in level.Value)
            {
                double[] place = thing["at"]!.Values<double>().ToArray();
                double half = (thing.Value<double?>("turn") ?? 0.0) * Math.PI / 360.0;
                Insert(connection, ItemTables.PickUps, new Dictionary<string, object>
                {
                    ["Id"] = id++,
                    ["PositionX"] = place[0],
                    ["PositionY"] = place[1],
                    ["PositionZ"] = place[2],
                    ["RotationX"] = 0.0,
                    ["RotationY"] = (double)(float)Math.Sin(half),
                    ["RotationZ"] = 0.0,
                    ["RotationW"] = (double)(float)Math.Cos(half),
                    ["Item"] = Refer(Find(items, thing.Value<string>("item")!), thing.Value<int?>("count") ?? 1).First()
                        .ToString(Formatting.None),
                    ["SceneName"] = level.Name,
                });
            }
        }
    }

    private static ItemSource Find(Dictionary<string, ItemSource> items, string key)
    {
        return items.GetValueOrDefault(key) ?? throw new InvalidDataException($"{ItemSource.Folder}: there is no item '{key}'.");
    }

    /// <summary>A stack is one reference with a count; everything else is one reference a piece.</summary>
    private static IEnumerable<JObject> Refer(ItemSource item, int count)
    {
        return Enumerable.Repeat(0, item.IsStack ? 1 : count).Select(_ => new JObject
        {
            ["Id"] = item.Id,
            ["Table"] = item.Table,
            ["Data"] = null,
            ["Count"] = item.IsStack ? count : null,
        });
    }

    private static void Insert(SqliteConnection connection, string table, Dictionary<string, object> row)
    {
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = $"INSERT INTO {table} VALUES {ItemTables.GetValues(table)}";
        foreach (string column in ItemTables.GetColumns(table))
        {
            command.Parameters.AddWithValue("@" + column, row[column]);
        }

        command.ExecuteNonQuery();
    }
}
