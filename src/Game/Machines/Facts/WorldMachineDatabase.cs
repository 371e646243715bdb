using System;
using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Named facts about the world that outlast machines and levels: who was met, how far a quest has come, when something is due.
/// What a file holds is how a new game begins; the game in progress has copies, see <see cref="PlayerQuestsHolder"/>.
/// </summary>
public sealed class WorldMachineDatabase(string id) : DataAsset, IFileAsset
{
    public static AssetKind FileKind => MachineFiles.FactsKind;

    /// <summary>The name of its file. Saves have it.</summary>
    public string Id { get; } = id;

    public Dictionary<string, WorldMachineDatabaseVariable> Variables { get; } = new();

    /// <summary>Of a file's: the copy of the game in progress, as soon as somebody has asked for it.</summary>
    public WorldMachineDatabase? RuntimeDatabase { get; internal set; }

    /// <summary>A variable by its id, or none.</summary>
    public WorldMachineDatabaseVariable? this[string id]
    {
        get => Variables.GetValueOrDefault(id);
        set => Variables[id] = value ?? throw new ArgumentNullException(nameof(value));
    }

    /// <summary>That of a file, or none.</summary>
    public static WorldMachineDatabase? GetDatabase(string id)
    {
        return MachineFiles.FindPath(id) is { } path ? Assets.Load<WorldMachineDatabase>(path) : null;
    }

    public string Serialize() => new SerializedWorldMachineDatabase().Serialize(Variables);

    /// <summary>
    /// Takes the values of a save. Facts that came into the game after it was saved keep those of their file, and so do those
    /// that can't be read.
    /// </summary>
    public void MergeWithSavedData(string savedData)
    {
        var record = SerializedWorldMachineDatabase.Deserialize(savedData);
        foreach ((string id, WorldMachineDatabaseVariable? saved) in record.Variables)
        {
            if (saved is not null)
            {
                Variables[id] = saved;
            }
        }
    }

    /// <summary>For a game in progress.</summary>
    internal WorldMachineDatabase Copy()
    {
        var copy = new WorldMachineDatabase(Id) { Name = Name };
        foreach ((string id, WorldMachineDatabaseVariable variable) in Variables)
        {
            copy.Variables.Add(id, variable.Copy());
        }

        return copy;
    }
}
