using System;
using System.IO;
using System.Linq;

namespace Emberwold.Engine;

/// <summary>Where the program keeps what must outlive it: saves, settings, databases.</summary>
public static class PersistentData
{
    /// <summary>What the system answers when the disk is full: Linux and macOS, Windows.</summary>
    private static readonly int[] s_full = [28, unchecked((int)0x80070070)];

    private static FileStream? s_lock;

    /// <summary>Without a "/" at its end, with "/" between its parts on every system. Tests set a folder of their own.</summary>
    public static string Folder { get; set; } = FindFolder();

    /// <summary>Takes the folder for this program alone, until it ends: two would write over each other's files.</summary>
    public static DataFolderState Reserve()
    {
        try
        {
            SafeFile.MakeFolder(Folder);
            s_lock = Lock(Folder + "/running.lock");
            TryWriting();
            return DataFolderState.Reserved;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (SafeFile.IsHeld(error))
            {
                return DataFolderState.Taken;
            }

            s_lock?.Dispose();
            Log.Warning(error.Message);
            return HasReadableFiles() ? DataFolderState.ReadOnly : DataFolderState.OutOfReach;
        }
    }

    /// <summary>Takes a new folder that won't last, where there can be no other.</summary>
    public static void UseTemporaryFolder()
    {
        Folder = Directory.CreateTempSubdirectory("emberwold-").FullName.Replace('\\', '/');
    }

    /// <summary>A file that an administrator has made by starting the game once can be held all the same.</summary>
    private static FileStream Lock(string file)
    {
        bool isReadOnly = File.Exists(file) && new FileInfo(file).IsReadOnly;
        return new FileStream(file, FileMode.OpenOrCreate, isReadOnly ? FileAccess.Read : FileAccess.ReadWrite, FileShare.None);
    }

    /// <summary>A full disk is no error here: it may have room again when something is saved.</summary>
    private static void TryWriting()
    {
        string trial = SafeFile.Beside(Folder + "/trial");
        try
        {
            File.WriteAllBytes(trial, []);
            SafeFile.Insist(() => File.Delete(trial));
        }
        catch (IOException error) when (s_full.Contains(error.HResult))
        {
        }
    }

    private static bool HasReadableFiles()
    {
        try
        {
            return Directory.EnumerateFileSystemEntries(Folder).Any();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string FindFolder()
    {
        string home = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(home.Length > 0 ? home : AppContext.BaseDirectory, AppDomain.CurrentDomain.FriendlyName).Replace('\\', '/');
    }
}
