using System;
using System.IO;
using System.Runtime.CompilerServices;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>An empty data folder for one test. Tests without one share a folder that goes at the end: never the player's own.</summary>
public sealed class TestSaves : IDisposable
{
    private readonly string _former = PersistentData.Folder;
    private readonly bool _isKept;

    /// <summary>A folder that is named stays afterwards.</summary>
    public TestSaves(string? folder = null)
    {
        _isKept = folder is not null;
        Use(folder ?? MakeFolder());
    }

    /// <summary>Reads the files anew, as a program does that was started now.</summary>
    public static void Restart()
    {
        SafeFile.FinishInterrupted();
        PlayerSaveManager.Reload();
    }

    public void Dispose()
    {
        string folder = PersistentData.Folder;
        Use(_former);
        if (!_isKept)
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [ModuleInitializer]
    internal static void SetShared()
    {
        string folder = MakeFolder();
        PersistentData.Folder = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }

    private static string MakeFolder() => Directory.CreateTempSubdirectory("emberwold-data-").FullName.Replace('\\', '/');

    private static void Use(string folder)
    {
        PersistentData.Folder = folder;
        Restart();
    }
}
