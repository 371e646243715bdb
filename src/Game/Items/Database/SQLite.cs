using System;
using System.IO;
using Emberwold.Engine;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>
/// Reads and writes the files of the item database. Each operation opens its file, and nothing stays open after it: whole
/// files are copied and replaced between the calls. What can't be read is logged, and the operation gives the rest. What can't
/// be written is an <see cref="IOException"/>, and the file stays as it was: a save without its items must not count as one.
/// </summary>
public sealed partial class SQLite
{
    internal const string ConnectionPrefix = "URI=file:";

    private SQLite()
    {
    }

    public static SQLite Instance { get; } = new();

    /// <summary>
    /// Refuses a file that is no whole item database. One from elsewhere could also have views and triggers, which run at each
    /// use.
    /// </summary>
    /// <exception cref="InvalidDataException"/>
    public static void Check(string file)
    {
        const string Strangers =
            "SELECT count(*) FROM sqlite_master WHERE type IN ('view', 'trigger') OR sql LIKE 'CREATE VIRTUAL%'";
        try
        {
            using DatabaseSession session = DatabaseSession.Open(file) ?? throw new FileNotFoundException(null, file);
            if (session.Command("PRAGMA quick_check(1)").ExecuteScalar() is not "ok"
                || session.Command(Strangers).ExecuteScalar() is not 0L)
            {
                throw new InvalidDataException("The item database is damaged.");
            }

            foreach (string table in ItemTables.All)
            {
                session.Command($"SELECT 1 FROM {table} LIMIT 1").ExecuteScalar();
            }
        }
        catch (SqliteException error)
        {
            throw new InvalidDataException($"The item database is damaged: {error.Message}", error);
        }
    }

    /// <summary>Works on a file, unless it is missing, and logs what the database finds wrong.</summary>
    private static void Use(string connectionString, Action<DatabaseSession> work)
    {
        Guard(() =>
        {
            using DatabaseSession? session = DatabaseSession.Open(SafeFile.Current(connectionString[ConnectionPrefix.Length..]));
            if (session is not null)
            {
                work(session);
            }
        });
    }

    /// <summary>
    /// Works on a copy of the file, which then takes its place. So the file itself is always whole, and what is written during
    /// a save takes effect together with the rest of it.
    /// </summary>
    private static void Change(string connectionString, Action<DatabaseSession> work)
    {
        string file = connectionString[ConnectionPrefix.Length..];
        if (!SafeFile.Exists(file))
        {
            throw new FileNotFoundException("The items can't be written: their file is gone.", file);
        }

        SafeFile.Together(() =>
        {
            try
            {
                using DatabaseSession session = DatabaseSession.Open(SafeFile.Change(file))!;
                work(session);
            }
            catch (SqliteException error)
            {
                throw new IOException($"The items can't be written: {error.Message}", error);
            }

            SaveSeal.Set(file);
        });
    }

    private static void Guard(Action work)
    {
        try
        {
            work();
        }
        catch (SqliteException error)
        {
            Log.Error(error.Message);
        }
    }
}
