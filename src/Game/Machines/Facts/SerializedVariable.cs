using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>One fact in a save: its kind, and its fields as a text of their own.</summary>
public sealed class SerializedVariable
{
    /// <summary>Saves come from outside, so no other class is ever made from a name in them.</summary>
    private static readonly Dictionary<string, Type> s_kinds = new Type[]
    {
        typeof(IntegerDatabaseVariable), typeof(BoolDatabaseVariable), typeof(TimeSpanDatabaseVariable),
        typeof(IntegerDatabaseSet), typeof(StringDatabaseSet), typeof(QuestPartStateVariable),
    }.ToDictionary(static kind => kind.Name);

    [Authored] private string id = "";
    [Authored] private string serialized = "";
    [Authored] private string typeName = "";

    public string Id => id;

    /// <summary>The variable made anew, or none.</summary>
    public WorldMachineDatabaseVariable? Deserialized
    {
        get
        {
            try
            {
                var variable = (WorldMachineDatabaseVariable)ClassInfo.Of(s_kinds[typeName]).Make();
                RecordJson.Overwrite(variable, serialized);
                return variable;
            }
            catch (Exception error)
            {
                Log.Error($"Error while deserializing variable {id} {typeName} {serialized} {error.Message} {error.StackTrace}");
                return null;
            }
        }
    }

    public static SerializedVariable Serialize(string id, WorldMachineDatabaseVariable variable)
    {
        return new SerializedVariable
        {
            id = id,
            serialized = RecordJson.Write(variable, indented: true),
            typeName = variable.GetType().Name,
        };
    }
}
