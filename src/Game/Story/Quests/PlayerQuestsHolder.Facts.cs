using System.Collections.Generic;

namespace Emberwold.QuestSystem;

/// <content>What the game remembers of the world.</content>
public sealed partial class PlayerQuestsHolder
{
    private const string DatabaseKey = "Database save data: ";

    /// <summary>Copies of the files' databases, each made when it is first asked for.</summary>
    private readonly Dictionary<string, WorldMachineDatabase> databases = new();

    /// <summary>The facts of a file as this game has them, or none for an unknown one.</summary>
    public WorldMachineDatabase? GetDatabase(string id)
    {
        if (databases.TryGetValue(id, out WorldMachineDatabase? known))
        {
            return known;
        }

        WorldMachineDatabase? file = WorldMachineDatabase.GetDatabase(id);
        if (file == null)
        {
            return null;
        }

        WorldMachineDatabase copy = file.Copy();
        if (PlayerSaveManager.LoadSave<string>(DatabaseKey + id) is { } saved)
        {
            copy.MergeWithSavedData(saved);
        }

        file.RuntimeDatabase = copy;
        databases.Add(id, copy);
        return copy;
    }

    /// <summary>Saves the facts. Those that nobody has asked for since the load are still in the save.</summary>
    private void SaveDatabases()
    {
        foreach ((string id, WorldMachineDatabase database) in databases)
        {
            PlayerSaveManager.AddSave(DatabaseKey + id, database.Serialize());
        }
    }
}
