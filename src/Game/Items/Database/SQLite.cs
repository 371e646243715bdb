using System;
using System.IO;
using Emberwold.Engine;
using Microsoft.Data.Sqlite;

namespace Emberwold;

/// <summary>
/// Reads and writes the files of the item database. Each operation opens its file, and nothing stays open after it: whole
/// files are copied and replaced between the calls. Errors of the database are logged, and the operation gives what it has
/// read or keeps what it has finished.
/// </summary>
public sealed partial class SQLite
{
    internal const string ConnectionPrefix = "URI=file:";

    private SQLite()
    {
    }

    public static SQLite Instance { get; } = new();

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
        if (File.Exists(SafeFile.Current(file)))
        {
            SafeFile.Together(() =>
            {
                SafeFile.Change(file);
                Use(connectionString, work);
            });
        }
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
