/*
 * Keeps the marked parts of a machine as text and puts their values back later. Serialize walks
 * the list of parts and stores each marked one under its index; Deserialize turns the text into a
 * new snapshot, whose Restore overwrites each part whose ID equals a stored id. An ID must
 * therefore mean the same place at loading as the index did at saving.
 */
using System.Collections.Generic;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>A snapshot of the variables of a machine, as text.</summary>
public sealed class SerializedStateMachine
{
    public List<SerializedStatemachineElement> savedElements = new();

    public static SerializedStateMachine Deserialize(string text) => RecordJson.Read<SerializedStateMachine>(text)!;

    public string Serialize(IReadOnlyList<StateMachineObject?> objects, StateMachine stateMachine)
    {
        // Without this, a second call on the same snapshot would store its parts twice.
        savedElements.Clear();
        for (int i = 0; i < objects.Count; i++)
        {
            StateMachineObject? part = objects[i];
            if (part == null)
            {
                Log.Error("Found null object while saving", stateMachine);
            }
            else if (stateMachine.CanBeSaved(part)
                && part.GetType().GetCustomAttribute<SerializableStateMachineObjectAttribute>(false) is not null)
            {
                // The index counts gaps too: in [a, null, b] the part b gets id 2, not 1.
                savedElements.Add(new SerializedStatemachineElement { id = i, serializedData = RecordJson.Write(part) });
            }
        }

        return RecordJson.Write(this, indented: true);
    }

    /// <summary>Puts the saved values back. What isn't in the snapshot keeps its own.</summary>
    public void Restore(IReadOnlyList<StateMachineObject?> objects)
    {
        foreach (StateMachineObject? part in objects)
        {
            if (part == null)
            {
                Log.Error("Found null object while loading");
                continue;
            }

            if (savedElements.Find(element => element.id == part.ID) is { } saved)
            {
                Log.Debug(saved.serializedData, part);
                RecordJson.Overwrite(part, saved.serializedData);
            }
        }
    }
}
