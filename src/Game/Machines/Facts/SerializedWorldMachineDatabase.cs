/*
 * Turns a database's facts into JSON and back. Serialize fills the list from live facts and writes
 * this object; Deserialize restores the list, and Variables makes the facts from it when first
 * asked.
 */
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>The facts of a database as saves hold them.</summary>
public sealed class SerializedWorldMachineDatabase
{
    [Authored] private List<SerializedVariable> variables = new();

    /// <summary>
    /// Made once and then reused, so everyone who reads Variables gets the same fact objects. It
    /// isn't marked Authored as the list is.
    /// </summary>
    private Dictionary<string, WorldMachineDatabaseVariable?>? deserializedVariables;

    public IReadOnlyList<SerializedVariable> VariablesList => variables;

    /// <summary>By id; none stands for one that can't be read.</summary>
    public IReadOnlyDictionary<string, WorldMachineDatabaseVariable?> Variables => deserializedVariables ??= ReadVariables();

    public static SerializedWorldMachineDatabase Deserialize(string json)
    {
        // A text that yields no record gives an empty one, so merging it changes no facts.
        return RecordJson.Read<SerializedWorldMachineDatabase>(json) ?? new SerializedWorldMachineDatabase();
    }

    public string Serialize(IReadOnlyDictionary<string, WorldMachineDatabaseVariable> variablesToSave)
    {
        // Emptied first, or a second call would write each id twice.
        variables.Clear();
        foreach ((string id, WorldMachineDatabaseVariable variable) in variablesToSave)
        {
            variables.Add(SerializedVariable.Serialize(id, variable));
        }

        return RecordJson.Write(this, indented: true);
    }

    private Dictionary<string, WorldMachineDatabaseVariable?> ReadVariables()
    {
        var read = new Dictionary<string, WorldMachineDatabaseVariable?>();
        foreach (SerializedVariable variable in variables)
        {
            // The first entry of an id wins, even if it couldn't be read and stands as null; later
            // ones are logged and dropped.
            if (read.ContainsKey(variable.Id))
            {
                Log.Error("Variable already exists in dictionary " + variable.Id);
            }
            else
            {
                read.Add(variable.Id, variable.Deserialized);
            }
        }

        return read;
    }
}
