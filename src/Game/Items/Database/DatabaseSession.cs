using System;
using System.Collections.Generic;
using System.IO;
using Emberwold.Engine;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Emberwold;

/// <summary>A database file that is open for one operation, with the statements prepared for it.</summary>
internal sealed class DatabaseSession : IDisposable
{
    private readonly SqliteConnection _connection;
    private readonly Dictionary<string, SqliteCommand> _commands = new();
    private SqliteTransaction? _transaction;

    private DatabaseSession(SqliteConnection connection)
    {
        _connection = connection;
    }

    /// <summary>None when there is no file: opening never makes one.</summary>
    public static DatabaseSession? Open(string file)
    {
        if (!File.Exists(file))
        {
            return null;
        }

        var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = file,
            Mode = SqliteOpenMode.ReadWrite,
            Pooling = false,
        }.ToString());
        try
        {
            // Of a file that another program holds the database itself would say that it is read-only or none.
            using (SafeFile.Share(file))
            {
                connection.Open();
            }

            var session = new DatabaseSession(connection);

            // What is written is a copy, which is flushed as a whole before it takes the file's place.
            session.Command("PRAGMA synchronous = OFF").ExecuteNonQuery();
            session.Command("PRAGMA journal_mode = MEMORY").ExecuteScalar();
            return session;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    /// <summary>All that follows reaches the file together, with <see cref="Commit"/>, or not at all.</summary>
    public void Begin() => _transaction = _connection.BeginTransaction();

    public void Commit() => _transaction!.Commit();

    /// <summary>
    /// Does one part of the transaction. After an error in what it does, which is logged, this part alone is undone; an error of
    /// the file is one of the whole.
    /// </summary>
    public bool Try(Action part)
    {
        Command("SAVEPOINT part").ExecuteNonQuery();
        try
        {
            part();
            Command("RELEASE part").ExecuteNonQuery();
            return true;
        }
        catch (SqliteException error)
            when (error.SqliteErrorCode is raw.SQLITE_ERROR or raw.SQLITE_CONSTRAINT or raw.SQLITE_MISMATCH)
        {
            Log.Error(error.Message);
            Command("ROLLBACK TO part").ExecuteNonQuery();
            return false;
        }
    }

    /// <summary>The statement with its values. It must be done with before the same text is asked for again.</summary>
    public SqliteCommand Command(string text, params ReadOnlySpan<(string Name, object? Value)> values)
    {
        if (!_commands.TryGetValue(text, out SqliteCommand? command))
        {
            command = _connection.CreateCommand();
            command.CommandText = text;
            _commands.Add(text, command);
        }

        command.Parameters.Clear();
        foreach ((string name, object? value) in values)
        {
            command.Parameters.AddWithValue(name, value ?? DBNull.Value);
        }

        return command;
    }

    public void Dispose()
    {
        foreach (SqliteCommand command in _commands.Values)
        {
            command.Dispose();
        }

        _transaction?.Dispose();
        _connection.Dispose();
    }
}
