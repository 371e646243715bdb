/*
 * Turns the set into JSON text inside a JSON string value, and back. The inner list is handled by
 * JsonConvert without the passed serializer, whose own settings therefore don't reach it.
 */
using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Emberwold.Vantrel;

/// <summary>A set of relations lies in saves as one text, which holds their list.</summary>
public sealed class RelationInfoSerializer : JsonConverter<HashSet<RelationInfo>>
{
    public override void WriteJson(JsonWriter writer, HashSet<RelationInfo>? value, JsonSerializer serializer)
    {
        // A null set is written as an empty list.
        writer.WriteValue(JsonConvert.SerializeObject(new List<RelationInfo>(value ?? [])));
    }

    public override HashSet<RelationInfo> ReadJson(
        JsonReader reader, Type objectType, HashSet<RelationInfo>? existing, bool hasExisting, JsonSerializer serializer)
    {
        // Builds a new set and leaves the existing one alone; equal entries merge.
        return [.. JsonConvert.DeserializeObject<List<RelationInfo>>(reader.Value as string ?? "") ?? []];
    }
}
