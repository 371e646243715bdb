using Emberwold.Engine;
using Newtonsoft.Json;

namespace Emberwold;

/// <summary>
/// The two JSON forms of saved data, both with <see cref="DataPrefs.ConvertersToUse"/>. The typed one begins every record and
/// collection with its name from <see cref="SaveTypes"/>, so that untyped values come back as what they were. The other has
/// no names; its reader must say what it expects. For plain records without converters there is <see cref="RecordJson"/>.
/// Wrong text is a <see cref="JsonException"/>.
/// </summary>
public static class SaveJson
{
    private static readonly JsonSerializerSettings s_untyped = MakeSettings(TypeNameHandling.None);
    private static readonly JsonSerializerSettings s_typed = MakeSettings(TypeNameHandling.All);

    public static string WriteTyped(object? value) => JsonConvert.SerializeObject(value, s_typed);

    public static T? ReadTyped<T>(string text) => JsonConvert.DeserializeObject<T>(text, s_typed);

    public static string Write(object? value) => JsonConvert.SerializeObject(value, s_untyped);

    public static T? Read<T>(string text) => JsonConvert.DeserializeObject<T>(text, s_untyped);

    private static JsonSerializerSettings MakeSettings(TypeNameHandling names)
    {
        return new JsonSerializerSettings
        {
            ContractResolver = new RecordContracts(),
            Converters = DataPrefs.ConvertersToUse,
            SerializationBinder = SaveTypes.Instance,
            TypeNameHandling = names,
            TypeNameAssemblyFormatHandling = TypeNameAssemblyFormatHandling.Full,
            ConstructorHandling = ConstructorHandling.AllowNonPublicDefaultConstructor,
            ObjectCreationHandling = ObjectCreationHandling.Replace,
            ReferenceLoopHandling = ReferenceLoopHandling.Ignore,
            DateParseHandling = DateParseHandling.None,
        };
    }
}
