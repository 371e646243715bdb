using System;
using System.IO;
using Emberwold.Engine;
using Microsoft.Data.Sqlite;

namespace Emberwold.Tests;

/// <summary>A folder with the shipped item database and a game in progress that has just begun.</summary>
internal sealed class TestDatabase : IDisposable
{
    private readonly string _former = PersistentData.Folder;

    public TestDatabase()
    {
        PersistentData.Folder = Directory.CreateTempSubdirectory("emberwold-items-").FullName;
        string shipped = Path.Combine(Project.Root, "Content", "Built", "Data.db");
        foreach (string file in new[] { ItemDatabase.DefaultDatabasePath, ItemDatabase.GetDatabasePath(-1) })
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.Copy(shipped, file);
        }

        SQLite.Instance.ClearSavedData(ItemDatabase.ConnectionString);
        ItemCatalogue.allItems = null;
    }

    /// <summary>Runs a statement on the game in progress, a saved one or the shipped content, and gives the first value.</summary>
    public static object? Run(string statement, bool shipped = false, int slot = -1)
    {
        string file = shipped ? ItemDatabase.DefaultDatabasePath : ItemDatabase.GetDatabasePath(slot);
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False;Mode=ReadWrite");
        connection.Open();
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = statement;
        return command.ExecuteScalar();
    }

    public void Dispose()
    {
        Directory.Delete(PersistentData.Folder, recursive: true);
        PersistentData.Folder = _former;
        ItemCatalogue.allItems = null;
    }
}
