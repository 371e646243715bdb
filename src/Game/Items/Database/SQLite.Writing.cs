using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <content>
/// Writing containers into the game in progress. Each stored item is a row of its own in the table of its kind; when the
/// container is written again, the old rows go and new ones come.
/// </content>
public sealed partial class SQLite
{
    /// <summary>
    /// Replaces what containers hold. When one fails it keeps what it had, the ones before it are written, and those after it
    /// are not.
    /// </summary>
    public void UpdateBoxItems(IReadOnlyList<(int Id, IReadOnlyList<BaseItem> Items)> box)
    {
        Change(ItemDatabase.ConnectionString, session =>
        {
            session.Begin();
            foreach ((int id, IReadOnlyList<BaseItem> items) in box)
            {
                if (!session.Try(() => WriteContainer(session, id, items)))
                {
                    break;
                }
            }

            session.Commit();
        });
    }

    /// <summary>Takes back what was noted of a container, so that it holds again what the game ships with.</summary>
    public void ForgetBoxItems(int id)
    {
        if (!ReadContainer(ItemDatabase.ConnectionString, id, []))
        {
            return;
        }

        Change(ItemDatabase.ConnectionString, session =>
        {
            session.Begin();
            DeleteItems(session, id);
            session.Command("DELETE FROM SceneData WHERE BoxId = @BoxId", ("@BoxId", id)).ExecuteNonQuery();
            session.Commit();
        });
    }

    private static void WriteContainer(DatabaseSession session, int id, IReadOnlyList<BaseItem> items)
    {
        bool isNoted = DeleteItems(session, id);
        string text = items.Count == 0 ? "" : SaveJson.Write(items.Select(item => Insert(session, item)).ToList());
        session.Command(
            isNoted
                ? "UPDATE SceneData SET Item = @Item WHERE BoxId = @BoxId"
                : "INSERT INTO SceneData VALUES (NULL, @BoxId, @Item)",
            ("@BoxId", id),
            ("@Item", text)).ExecuteNonQuery();
    }

    /// <summary>Deletes the rows of all that a container holds; false when there is no word on it.</summary>
    private static bool DeleteItems(DatabaseSession session, int id)
    {
        object? stored = session.Command(SelectContainer, ("@BoxId", id)).ExecuteScalar();
        foreach (Item item in Parse<List<Item>>(stored as string) ?? [])
        {
            Delete(session, item);
        }

        return stored is not null;
    }

    /// <summary>Adds a row for the item, and one for what is loaded into it.</summary>
    private static Item Insert(DatabaseSession session, BaseItem item)
    {
        string table = item.Table;
        int id = item is WeaponItem weapon
            ? InsertRow(session, table, weapon,
                ("@AmmoId", InsertRow(session, ItemTables.Ammunition, weapon.Ammo ?? MakePlaceholder(weapon))))
            : InsertRow(session, table, item);
        Dictionary<string, object?> properties = BaseItem.CopyWritable(item.Properties);
        return new Item(id, table, properties.Count == 0 ? null : SaveJson.WriteTyped(properties));
    }

    private static int InsertRow(DatabaseSession session, string table, BaseItem item,
        params ReadOnlySpan<(string, object?)> others)
    {
        SqliteCommand command = session.Command($"INSERT INTO {table} VALUES {item.Values} RETURNING Id", others);
        command.Parameters.AddRange(item.GetParameters());
        return Convert.ToInt32(command.ExecuteScalar(), CultureInfo.InvariantCulture);
    }

    private static void Delete(DatabaseSession session, Item reference)
    {
        if (!IsItemTable(reference.Table))
        {
            return;
        }

        if (reference.Table == ItemTables.Weapons)
        {
            session.Command(
                "DELETE FROM AmmoItem WHERE Id = (SELECT AmmoId FROM WeaponItem WHERE Id = @Id)",
                ("@Id", reference.Id)).ExecuteNonQuery();
        }

        session.Command($"DELETE FROM {reference.Table} WHERE Id = @Id", ("@Id", reference.Id)).ExecuteNonQuery();
    }

    /// <summary>
    /// Weapons are only found together with a row of ammunition. This one has a calibre that doesn't fit, so the weapon comes
    /// back without any.
    /// </summary>
    private static AmmoItem MakePlaceholder(WeaponItem weapon)
    {
        return new AmmoItem { Caliber = weapon.Caliber == CALIBER.None ? CALIBER.NoAmmo : CALIBER.None };
    }
}
