using System;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Keeps the files of the item database: the shipped catalogue, the game in progress, which begins as a copy of it, and a copy
/// for each saved game. Whoever restores something waits until it is ready.
/// </summary>
public sealed partial class ItemDatabase : Singleton<ItemDatabase>
{
    /// <summary>Another program holds one of the files.</summary>
    private bool isHeld;

    /// <summary>Both files are in place, in a level that has a database.</summary>
    public static bool IsReady => Instance != null && Instance.Ready;

    public bool Ready { get; private set; }

    /// <summary>The files can't be put in place. The log tells why.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>
    /// Copies the game in progress to a slot, or a slot over the game in progress. A source that is missing or damaged replaces
    /// nothing.
    /// </summary>
    public static void CloneDatabase(int slot, bool forward)
    {
        string source = GetDatabasePath(forward ? -1 : slot);
        string target = GetDatabasePath(forward ? slot : -1);
        SafeFile.Together(() =>
        {
            CheckFile(source);
            SafeFile.Copy(source, target);
            SaveSeal.Set(target);
        });
    }

    /// <summary>The items of the game in progress can be read. Says in the log why not.</summary>
    public static bool IsWorkingCopyWhole()
    {
        try
        {
            CheckFile(GetDatabasePath(-1));
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException
            && !SafeFile.IsHeld(error))
        {
            Log.Warning($"The items of the working save can't be read: {error.Message}");
            return false;
        }
    }

    public static void DeleteSave(int slot)
    {
        if (File.Exists(GetDatabasePath(slot)))
        {
            SafeFile.Delete(GetDatabasePath(slot));
        }
    }

    /// <summary>Ends the game in progress. The next level makes a new one.</summary>
    public static void ClearTemp() => DeleteSave(-1);

    public static void ClearTempDatabase() => ClearTemp();

    public static void ClearAutosave() => DeleteSave(0);

    /// <summary>Refuses what can't be read.</summary>
    public static void WriteDatabaseToTemp(byte[] db)
    {
        SafeFile.Together(() =>
        {
            SafeFile.WriteBytes(GetDatabasePath(-1), db);
            SQLite.Check(SafeFile.Current(GetDatabasePath(-1)));
            SaveSeal.Set(GetDatabasePath(-1));
        });
    }

    public static byte[] ReadTempDatabaseData() => SafeFile.ReadBytes(GetDatabasePath(-1));

    public void DeletePresistent()
    {
        try
        {
            if (File.Exists(DefaultDatabasePath))
            {
                File.Delete(DefaultDatabasePath);
            }
        }
        catch (Exception error)
        {
            Log.Error(error.ToString(), this);
        }
    }

    /// <summary>None when the file can't be read.</summary>
    public string? GetMD5(string path)
    {
        try
        {
            return GetMD5(SafeFile.ReadBytes(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning(error.Message, this);
            return null;
        }
    }

    public string GetMD5(byte[] file) => Convert.ToHexString(MD5.HashData(file));

    public bool SameDbFile(string pathFrom, string pathTo) => GetMD5(pathFrom) is { } digest && digest == GetMD5(pathTo);

    /// <summary>Puts the files in place once more; <see cref="Ready"/> stays as it is.</summary>
    public IEnumerator<Wait> RewriteDatabase() => WriteDatabase();

    protected override void OnStarted() => StartRoutine(Install());

    private static void CheckFile(string file)
    {
        if (!SaveSeal.MayFit(file))
        {
            throw new InvalidDataException("Hash error");
        }

        SQLite.Check(SafeFile.Current(file));
    }

    private IEnumerator<Wait> Install()
    {
        Ready = false;
        yield return Wait.For(WriteDatabase());
        while (isHeld)
        {
            // A game that is restored without its items would lose them.
            yield return Wait.RealSeconds(0.5f);
            yield return Wait.For(WriteDatabase());
        }

        Ready = SafeFile.Exists(DefaultDatabasePath) && SafeFile.Exists(GetDatabasePath(-1));
        HasFailed = !Ready;
        if (HasFailed)
        {
            Log.Error("The item database is missing", this);
        }
    }

    private IEnumerator<Wait> WriteDatabase()
    {
        bool wasHeld = isHeld;
        isHeld = false;
        try
        {
            string file = DefaultDBPath;
            byte[] shipped = file.Length > 0
                ? SafeFile.ReadBytes(file)
                : throw new IOException("The game ships without its item database.");
            SafeFile.Together(() => PutInPlace(shipped));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            isHeld = SafeFile.IsHeld(error);
            if (!isHeld || !wasHeld)
            {
                Log.Error(error.Message, this);
            }
        }

        yield return Wait.EndOfFrame;
    }

    private void PutInPlace(byte[] shipped)
    {
        if (!File.Exists(DefaultDatabasePath) || GetMD5(DefaultDatabasePath) != GetMD5(shipped))
        {
            SafeFile.WriteBytes(DefaultDatabasePath, shipped);
            ItemCatalogue.allItems = null;
        }

        // The game in progress may have been loaded from a slot that is older than the catalogue, or come from another computer.
        int catalogue = BitConverter.ToInt32(MD5.HashData(shipped));
        if (!File.Exists(GetDatabasePath(-1)))
        {
            SafeFile.WriteBytes(GetDatabasePath(-1), shipped);
            SQLite.Instance.ClearSavedData(ConnectionString);
        }
        else if (SQLite.Instance.Catalogue != catalogue)
        {
            SQLite.Instance.UpdateSave();
        }
        else
        {
            return;
        }

        SQLite.Instance.Catalogue = catalogue;
    }
}
