using System;
using System.IO;

namespace Emberwold.Engine;

/// <summary>Where the program keeps what must outlive it: saves, settings, databases.</summary>
public static class PersistentData
{
    /// <summary>Without a "/" at its end, with "/" between its parts on every system. Tests set a folder of their own.</summary>
    public static string Folder { get; set; } = FindFolder();

    private static string FindFolder()
    {
        string home = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        return Path.Combine(home.Length > 0 ? home : AppContext.BaseDirectory, AppDomain.CurrentDomain.FriendlyName).Replace('\\', '/');
    }
}
