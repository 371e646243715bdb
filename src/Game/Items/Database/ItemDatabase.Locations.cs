using Emberwold.Engine;

namespace Emberwold;

/// <content>
/// Where the files lie: the one that the game ships with, its copy among the player's data, and one for the game in progress
/// and each saved one.
/// </content>
public sealed partial class ItemDatabase
{
    private const string saveFolder = "autosave";
    private const string dataFolder = "data";
    private const string dataName = "data";
    private const string Extension = ".db";

    /// <summary>The game in progress. <see cref="SQLite"/> understands it.</summary>
    public static string ConnectionString => SQLite.ConnectionPrefix + GetDatabasePath(-1);

    /// <summary>The catalogue, and what containers and levels hold at first.</summary>
    public static string DefaultConnectionString => SQLite.ConnectionPrefix + DefaultDatabasePath;

    public static string AutosaveDatabasePath => GetDatabasePath(0);

    /// <summary>The file that the game ships with; empty when it is missing.</summary>
    public static string DefaultDBPath => Assets.FindFile("Data", Extension) ?? "";

    internal static string DefaultDatabasePath => $"{PersistentData.Folder}/{dataFolder}/{dataName}{Extension}";

    /// <summary>The file of a save slot, beside the slot's other file; -1 is the game in progress.</summary>
    public static string GetDatabasePath(int slot)
    {
        return $"{PersistentData.Folder}/{saveFolder}/{ApplicationManager.GetSaveName(slot)}{Extension}";
    }
}
