/*
 * Writes Data.db from scratch out of JSON sources: first the items, then what containers hold,
 * then the things lying in levels. Make reads and checks the items before anything else and keeps
 * them by key, and the later steps use these keys to turn short names into ids and tables. A
 * weapon passes through Load before its own row is written, since its cartridges get a row too, to
 * which it has to point. Rows are written by Insert, within one transaction that is committed at
 * the end, and a wrong source throws and so ends the run.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>Makes the item database that the game ships with: the catalogue, and what containers and levels hold.</summary>
internal sealed class DatabaseMaker : IContentMaker
{
    /// <summary>What medicine and food do to the body.</summary>
    private const string ScriptFolder = "Content/Loadable/Item scripts";

    private const string LevelFolder = "Content/Loadable/Levels";

    private const string Containers = "Containers", Levels = "Levels";

    /// <summary>
    /// What is loaded into weapons are rows of their own. They come after those of the catalogue, because the first row with a
    /// path is the one that counts.
    /// </summary>
    private const int FirstLoadedId = 1000;

    /// <summary>Things begin this far above what they lie on, so that they don't stick in it.</summary>
    private const float Gap = 0.005f;

    /// <summary>The families of items, whose models tell how things lie.</summary>
    private static readonly ItemFamily[] s_families = [new Weapons(), new Ammunition(), new Supplies(), new Gear(), new Goods()];

    public IEnumerable<string> Sources => [ItemSource.Folder];

    public void Make(ContentOutput output)
    {
        // Reading and the check of keys and ids come before the old database is deleted, so an
        // error there leaves that file in place. All steps share these objects, which matters
        // because Load changes their columns.
        ItemSource[] items = ItemTables.OfItems.SelectMany(table => ItemSource.ReadAll(output, table)).ToArray();
        Dictionary<string, ItemSource> byKey = Name(items);
        string file = output.GetPath("Data.db");
        File.Delete(file);
        // A pooled connection could keep the file open after it is disposed; without pooling the
        // file is free again when Make ends.
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file,
            Pooling = false }.ToString());
        connection.Open();
        using SqliteTransaction transaction = connection.BeginTransaction();
        using SqliteCommand schema = connection.CreateCommand();
        schema.CommandText = ItemTables.GetSchema();
        schema.ExecuteNonQuery();
        string[] scripts = output.ListNames(ScriptFolder).ToArray();
        foreach (ItemSource item in items)
        {
            item.CheckScript(scripts);
            // Only called because it throws for an item that no family has a model for; the result
            // isn't needed here.
            FindFamily(item);
            if (item.Table == ItemTables.Weapons)
            {
                // Has to come before Insert, because it sets the AmmoId and Caliber that belong in
                // the weapon's row.
                Load(connection, item, byKey);
            }

            Insert(connection, item.Table, item.Columns);
        }

        FillContainers(connection, (JObject)ItemSource.Read(output, Containers), byKey);
        var levels = (JObject)ItemSource.Read(output, Levels);
        string[] names = output.ListNames(LevelFolder).ToArray();
        if (levels.Properties().FirstOrDefault(level => !names.Contains(level.Name)) is { } unknown)
        {
            throw ItemSource.Unknown(Levels, unknown, "level", unknown.Name, names);
        }

        FillLevels(connection, levels, byKey);
        // An exception before this point disposes the transaction without a commit, which rolls
        // back the schema and the rows.
        transaction.Commit();
    }

    /// <summary>The items by their short names.</summary>
    private static Dictionary<string, ItemSource> Name(ItemSource[] items)
    {
        // Keys must be unique over all tables, since containers and levels name an item by its key
        // alone. Ids must be unique only within a table: a weapon and a cartridge may both be 3.
        var byKey = new Dictionary<string, ItemSource>();
        var ids = new HashSet<(string Table, int Id)>();
        foreach (ItemSource item in items)
        {
            if (!byKey.TryAdd(item.Key, item))
            {
                throw item.Wrong("another item has this key");
            }

            if (!ids.Add((item.Table, item.Id)))
            {
                throw item.Wrong($"another item has the id {item.Id}");
            }
        }

        return byKey;
    }

    /// <summary>Adds the row of a weapon's cartridges. Blades and clubs have one, too, or they wouldn't be found.</summary>
    private static void Load(SqliteConnection connection, ItemSource weapon, Dictionary<string, ItemSource> items)
    {
        Dictionary<string, object> row;
        if (weapon.Loaded.Key is { } key)
        {
            // A copy, because Id and Count are replaced below, while the cartridge's own columns
            // are still needed for its catalogue row and for other weapons.
            row = new Dictionary<string, object>(
                items.TryGetValue(key, out ItemSource? cartridge) && cartridge.Table == ItemTables.Ammunition ? cartridge.Columns
                    : throw weapon.WrongAmmo(items.Keys.Where(known => items[known].Table == ItemTables.Ammunition)));
        }
        else
        {
            // Starts with 0 in each column, so that Insert finds a value for all of them; those
            // that need something else are then overwritten.
            row = ItemTables.GetColumns(ItemTables.Ammunition).ToDictionary(column => column, _ => (object)0);
            row["Name"] = row["Description"] = "";
            row["IconPath"] = row["PickUpPath"] = ItemSource.MakePath("Items", "NoAmmo");
            row["Caliber"] = (int)CALIBER.NoAmmo;
            row["Meta"] = """{"tags":[]}""";
        }

        // Weapon ids are unique, so these are too: weapon 7 gets row 1007. Catalogue cartridges
        // share the table and must stay clear of these ids.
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
                .SelectMany(content => Refer(Find(items, content.Name, Containers, content), content.Value.Value<int>()));
            Insert(connection, ItemTables.Containers, new Dictionary<string, object>
            {
                ["Id"] = id++,
                ["BoxId"] = int.Parse(container.Name),
                ["Item"] = new JArray(references).ToString(Formatting.None),
            });
        }
    }

    /// <summary>The levels by their names, each with groups of things that have a place and a direction in common.</summary>
    private static void FillLevels(SqliteConnection connection, JObject levels, Dictionary<string, ItemSource> items)
    {
        int id = 1;
        foreach (JProperty level in levels.Properties())
        {
            foreach (JToken group in level.Value)
            {
                // The group's pose is applied after the thing's own, so things move and turn with
                // their group: in an unturned group at 10, 0, 5, a thing at 1, 0, 0 ends up at 11,
                // 0, 5.
                Matrix4x4 pose = ReadPose(group);
                foreach (JToken thing in group["things"]!)
                {
                    ItemSource item = Find(items, thing.Value<string>("item")!, Levels, thing);
                    (Vector3 position, Quaternion rotation) = Lay(item, ReadPose(thing) * pose);
                    Insert(connection, ItemTables.PickUps, new Dictionary<string, object>
                    {
                        ["Id"] = id++,
                        ["PositionX"] = position.X,
                        ["PositionY"] = position.Y,
                        ["PositionZ"] = position.Z,
                        ["RotationX"] = rotation.X,
                        ["RotationY"] = rotation.Y,
                        ["RotationZ"] = rotation.Z,
                        ["RotationW"] = rotation.W,
                        ["Item"] = Refer(item, thing.Value<int?>("count") ?? 1).First().ToString(Formatting.None),
                        ["SceneName"] = level.Name,
                    });
                }
            }
        }
    }

    private static Matrix4x4 ReadPose(JToken json)
    {
        float[] at = json["at"]!.Values<float>().ToArray();
        return Pieces.Pose(at[0], at[1], at[2], turnY: json.Value<float?>("turn") ?? 0f);
    }

    /// <summary>Puts a thing onto the point where it was placed: flat ones on their backs, all others upright.</summary>
    private static (Vector3 Position, Quaternion Rotation) Lay(ItemSource item, Matrix4x4 place)
    {
        (Vector3 low, Vector3 high) = FindFamily(item).MakeModel(item).Measure();
        Vector3 size = high - low;
        // A model 0.3 high and 0.05 deep is flat, as 0.05 < 0.084. It is tipped a quarter turn
        // about its own X axis before the turn of the place is applied, and its depth then counts
        // as its height. Unless LeastThickness is more, its middle goes 0.025 + 0.005 above the
        // place.
        bool isFlat = size.Z < size.Y * 0.28f;
        Quaternion rotation = Quaternion.CreateFromRotationMatrix(place);
        rotation = isFlat ? rotation * Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2f) : rotation;
        float height = MathF.Max(isFlat ? size.Z : size.Y, ItemFamily.LeastThickness);
        return (place.Translation + new Vector3(0f, (height / 2f) + Gap, 0f), rotation);
    }

    private static ItemFamily FindFamily(ItemSource item)
    {
        return Array.Find(s_families, family => family.Has(item)) ?? throw item.Wrong("it has no model");
    }

    private static ItemSource Find(Dictionary<string, ItemSource> items, string key, string file, JToken place)
    {
        return items.GetValueOrDefault(key) ?? throw ItemSource.Unknown(file, place, "item", key, items.Keys);
    }

    /// <summary>A stack is one reference with a count; everything else is one reference a piece.</summary>
    private static IEnumerable<JObject> Refer(ItemSource item, int count)
    {
        // Thirty of a stack give one reference with Count 30; three of anything else give three
        // references with Count null, and zero give none.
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
        // SQL takes no parameter for a table's name, so that is part of the text, while the values
        // are bound. The row must hold each column of the table, or the lookup below throws; other
        // entries are ignored.
        command.CommandText = $"INSERT INTO {table} VALUES {ItemTables.GetValues(table)}";
        foreach (string column in ItemTables.GetColumns(table))
        {
            command.Parameters.AddWithValue("@" + column, row[column]);
        }

        command.ExecuteNonQuery();
    }
}
