using System;
using Emberwold.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Emberwold;

/// <summary>The JSON form of an item's tags, the same in saves and in the item database.</summary>
public sealed class MetaSerializer : JsonConverter
{
    public const string NoTags = """{"tags":[]}""";

    private static readonly MetaSerializer s_converter = new();

    /// <summary>Most items have no tags, and a save writes very many of them.</summary>
    public static string ToText(ItemMeta meta) => meta.Tags.Count == 0 ? NoTags : JsonConvert.SerializeObject(meta, s_converter);

    /// <summary>What doesn't read as tags gives an item without any.</summary>
    public static ItemMeta FromText(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return new ItemMeta();
        }

        try
        {
            return JsonConvert.DeserializeObject<ItemMeta>(text, s_converter) ?? new ItemMeta();
        }
        catch (JsonException error)
        {
            Log.Exception(error);
            return new ItemMeta();
        }
    }

    public override bool CanConvert(Type objectType) => objectType == typeof(ItemMeta);

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer)
    {
        if (value is not ItemMeta meta)
        {
            return;
        }

        writer.WriteStartObject();
        writer.WritePropertyName("tags");
        writer.WriteStartArray();
        foreach (string tag in meta.Tags)
        {
            writer.WriteValue(tag);
        }

        writer.WriteEndArray();
        writer.WriteEndObject();
    }

    /// <summary>Whatever isn't an object, or can't be read, gives none.</summary>
    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (reader.TokenType != JsonToken.StartObject)
        {
            reader.Skip();
            return null;
        }

        try
        {
            ItemMeta meta = existingValue as ItemMeta ?? new ItemMeta();
            if (JObject.Load(reader)["tags"] is JArray tags)
            {
                foreach (JToken tag in tags)
                {
                    meta.AddTag(tag.Value<string>() ?? "");
                }
            }

            return meta;
        }
        catch (Exception error) when (error is JsonException or InvalidCastException or FormatException or ArgumentException)
        {
            Log.Exception(error);
            Log.Error("Source " + reader);
            return null;
        }
    }
}
