using System;
using System.IO;

namespace Emberwold.Engine;

/// <summary>Where the program keeps what must outlive it: saves, settings, databases.</summary>
public static class PersistentData
{
    /// <summary>What the system answers for a file that another program holds: Linux, macOS, Windows.</summary>
    private static readonly int[] s_taken = [11, 35, unchecked((int)0x80070020)];

    private static FileStream? s_lock;

    /// <summary>Without a "/" at its end, with "/" between its parts on every system. Tests set a folder of their own.</summary>
    public static string Folder { get; set; } = FindFolder();

    /// <summary>
    /// Takes the folder for this program alone, until it ends; false when another one has it. Two would write over each other's
    /// files. Where there can be no folder, the program gets one that won't last.
    /// </summary>
    public static bool TryReserve()
    {
        try
        {
            Directory.CreateDirectory(Folder);
            s_lock = new FileStream(Folder + "/running.lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (Array.IndexOf(s_taken, error.HResult) >= 0)
            {
                return false;
            }

            Log.Error($"Nothing that is saved will outlive the program: {error.Message}");
            Folder = Directory.CreateTempSubdirectory("emberwold-").FullName.Replace('\\', '/');
        }

        return true;
    }

    private static string FindFolder()
    {
        string home = Environment.GetFolderPath(
            Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(home.Length > 0 ? home : AppContext.BaseDirectory, AppDomain.CurrentDomain.FriendlyName).Replace('\\', '/');
    }
}
