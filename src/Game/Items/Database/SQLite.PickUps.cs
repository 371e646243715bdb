using System.Collections.Generic;
using System.Numerics;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <content>The items that lie loose in the levels.</content>
public sealed partial class SQLite
{
    /// <summary>Metres. What had got through the ground fell on until the game was saved, and is to come back.</summary>
    private const float Deepest = -1000f;

    private const string SelectPickUps = "SELECT * FROM PickUpData WHERE SceneName = @SceneName ORDER BY Id";

    /// <summary>What lies in a level: as it was left, else, or when the defaults are wanted, as the game ships with it.</summary>
    public List<PickUpItemData> GetPickUp(string sceneName, bool useDefault)
    {
        var pickUps = new List<PickUpItemData>();
        bool isNoted = !useDefault && ReadPickUps(ItemDatabase.ConnectionString, sceneName, pickUps);
        if (!isNoted)
        {
            ReadPickUps(ItemDatabase.DefaultConnectionString, sceneName, pickUps);
        }

        return pickUps;
    }

    /// <summary>Replaces what lies in a level: by all of the new rows or, after an error, by none.</summary>
    public void SavePickUp(IReadOnlyList<PickUpItemData> pickUp, string sceneName)
    {
        Change(ItemDatabase.ConnectionString, session =>
        {
            session.Begin();
            RemovePickUp(session, sceneName);
            if (pickUp.Count == 0)
            {
                // A row that names no item: the level has been visited and cleared.
                InsertPickUp(session, new Item(-1, "{}", null), Vector3.Zero, default, sceneName);
            }

            foreach (PickUpItemData data in pickUp)
            {
                InsertPickUp(session, Insert(session, data.Item), data.Position, data.Rotation, sceneName);
            }

            session.Commit();
        });
    }

    /// <summary>False when the file has no word on the level.</summary>
    private static bool ReadPickUps(string connectionString, string sceneName, List<PickUpItemData> pickUps)
    {
        bool isNoted = false;
        Use(connectionString, session =>
        {
            var rows = new List<(int Id, Vector3 Position, Quaternion Rotation, Item? Reference)>();
            using (SqliteDataReader reader = session.Command(SelectPickUps, ("@SceneName", sceneName)).ExecuteReader())
            {
                while (reader.Read())
                {
                    isNoted = true;
                    var row = new ItemRow(reader, ItemTables.PickUps);
                    rows.Add((
                        row.GetInt("Id"),
                        new Vector3(
                            row.GetFloat("PositionX"), float.Max(row.GetFloat("PositionY"), Deepest), row.GetFloat("PositionZ")),
                        new Quaternion(
                            row.GetFloat("RotationX"), row.GetFloat("RotationY"), row.GetFloat("RotationZ"),
                                row.GetFloat("RotationW")),
                        Parse<Item>(row.GetText("Item"))));
                }
            }

            foreach ((int id, Vector3 position, Quaternion rotation, Item? reference) in rows)
            {
                if (reference is { Id: > 0 } && SavedPlace.IsReal(position, rotation) && GetItem(session, reference) is { } item)
                {
                    pickUps.Add(new PickUpItemData(id, position, rotation, sceneName, item));
                }
            }
        });
        return isNoted;
    }

    private static void RemovePickUp(DatabaseSession session, string sceneName)
    {
        var references = new List<Item>();
        using (SqliteDataReader reader = session.Command(SelectPickUps, ("@SceneName", sceneName)).ExecuteReader())
        {
            while (reader.Read())
            {
                if (Parse<Item>(new ItemRow(reader, ItemTables.PickUps).GetText("Item")) is { Id: > 0 } reference)
                {
                    references.Add(reference);
                }
            }
        }

        foreach (Item reference in references)
        {
            Delete(session, reference);
        }

        session.Command("DELETE FROM PickUpData WHERE SceneName = @SceneName", ("@SceneName", sceneName)).ExecuteNonQuery();
    }

    private static void InsertPickUp(DatabaseSession session, Item reference, Vector3 position, Quaternion rotation,
        string sceneName)
    {
        session.Command(
            "INSERT INTO PickUpData VALUES (NULL, @X, @Y, @Z, @RotationX, @RotationY, @RotationZ, @RotationW, @Item, @SceneName)",
            ("@X", position.X),
            ("@Y", position.Y),
            ("@Z", position.Z),
            ("@RotationX", rotation.X),
            ("@RotationY", rotation.Y),
            ("@RotationZ", rotation.Z),
            ("@RotationW", rotation.W),
            ("@Item", SaveJson.Write(reference)),
            ("@SceneName", sceneName)).ExecuteNonQuery();
    }
}
