using Newtonsoft.Json;

namespace Emberwold.Engine;

/// <summary>
/// Plain records as JSON, without type names: public fields and marked private ones in the order of their declaration,
/// enumerations as numbers, vectors as { x, y, z }. A method marked [OnDeserialized] runs after its record has been read.
/// </summary>
public static class RecordJson
{
    private static readonly JsonSerializerSettings s_settings = new()
    {
        ContractResolver = new PlainRecordContracts(),
        ConstructorHandling = ConstructorHandling.AllowNonPublicDefaultConstructor,
        DateParseHandling = DateParseHandling.None,
        ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
    };

    /// <summary>The text of a record; the empty text for none.</summary>
    public static string Write(object? record, bool indented = false)
    {
        return record is null ? "" : JsonConvert.SerializeObject(record, indented ? Formatting.Indented : Formatting.None, s_settings);
    }

    /// <summary>A new record from its text, or none from an empty text. Wrong text is a <see cref="JsonException"/>.</summary>
    public static T? Read<T>(string? text)
    {
        return string.IsNullOrEmpty(text) ? default : JsonConvert.DeserializeObject<T>(text, s_settings);
    }

    /// <summary>Sets the fields that the text names and leaves all others as they are.</summary>
    public static void Overwrite(object record, string? text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            JsonConvert.PopulateObject(text, record, s_settings);
        }
    }
}
