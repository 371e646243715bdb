using System;
using System.Collections.Generic;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold.QuestSystem;

/// <content>What the game remembers of the world.</content>
public sealed partial class PlayerQuestsHolder
{
    private const string DatabaseKey = "Database save data: ";

    /// <summary>Copies of the files' databases, each made when it is first asked for.</summary>
    private readonly Dictionary<string, WorldMachineDatabase> databases = new();

    /// <summary>Whom to tell of each load. None of them is kept in memory for it.</summary>
    private readonly List<(WeakReference Listener, MethodInfo Callback)> onDatabaseLoaded = new();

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

    /// <summary>
    /// Calls back whenever the facts of a game are there, a new or a loaded one, as long as the object lives whose method that
    /// is; a static one as long as this holder. A lambda that holds local variables is soon forgotten: nothing else keeps them.
    /// Nobody asks for it yet.
    /// </summary>
    public void SubscribeOnDatabaseLoaded(Action callback)
    {
        onDatabaseLoaded.RemoveAll(static known => !known.Listener.Target.Exists());
        onDatabaseLoaded.Add((new WeakReference(callback.Target ?? this), callback.Method));
    }

    private void TellOfLoad()
    {
        foreach ((WeakReference listener, MethodInfo callback) in onDatabaseLoaded.ToArray())
        {
            if (listener.Target.IfExists() is { } target)
            {
                Step(callback.CreateDelegate<Action>(callback.IsStatic ? null : target), static tell => tell(), null);
            }
        }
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
