using System;
using System.Collections.Generic;
using System.Formats.Nrbf;
using System.IO;
using System.Linq;
using System.Reflection.Metadata;
using System.Runtime.Serialization;
using Emberwold.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Emberwold;

/// <summary>
/// Saves of older builds: binary object graphs ([MS-NRBF]). They are only decoded into records, never made into objects by
/// the names in them. Rewritten as typed JSON they take the same way as every other save, with the same closed table of types.
/// <see cref="LegacyWriter"/> writes such files.
/// </summary>
internal sealed class LegacySave
{
    /// <summary>The one member of what is a choice among names.</summary>
    public const string EnumMember = "value__";

    private const int MostNesting = 60;
    private const int MostElements = 1_000_000;
    private const int MostSize = 50_000_000;

    private static readonly Dictionary<string, string> s_simpleNames = new()
    {
        ["Object"] = "object",
        ["Boolean"] = "bool",
        ["Byte"] = "byte",
        ["Int32"] = "int",
        ["Int64"] = "long",
        ["Single"] = "float",
        ["Double"] = "double",
        ["String"] = "string",
    };

    private string? _surrogateName;
    private ISurrogate? _surrogate;
    private int _elements;
    private long _size;

    /// <summary>The whole of a save. What nobody knows any more is left out of it.</summary>
    public static string ToJson(Stream file)
    {
        var save = new LegacySave();
        var entries = new JObject { ["$type"] = SaveTypes.GetName(typeof(Dictionary<string, object>)) };
        foreach ((string key, object? value) in save.ReadPairs(NrbfDecoder.DecodeClassRecord(file)))
        {
            try
            {
                entries[key] = save.Convert(value, 0);
            }
            catch (JsonSerializationException error)
            {
                Log.Warning($"'{key}' of an old save is left out: {error.Message}");
            }
        }

        return entries.ToString(Formatting.None);
    }

    /// <summary>Any object. What can't be read is an error.</summary>
    public static string ToJson(Stream file, Type? surrogateType, ISurrogate? surrogate)
    {
        var save = new LegacySave
        {
            _surrogateName = surrogateType is null ? null : SaveTypes.GetName(surrogateType),
            _surrogate = surrogate,
        };
        return save.Convert(NrbfDecoder.Decode(file), 0).ToString(Formatting.None);
    }

    private static string GetName(TypeName type)
    {
        if (type.IsArray)
        {
            return GetName(type.GetElementType()) + "[]";
        }

        if (type.IsNested && SaveTypes.Knows($"{type.DeclaringType.Name}.{type.Name}"))
        {
            return $"{type.DeclaringType.Name}.{type.Name}";
        }

        string name = type.IsConstructedGenericType ? type.GetGenericTypeDefinition().Name : type.Name;
        name = s_simpleNames.GetValueOrDefault(name, name).Split('`')[0];
        return type.IsConstructedGenericType ? $"{name}[{string.Join(',', type.GetGenericArguments().Select(GetName))}]" : name;
    }

    /// <summary>
    /// Fields may be private ones or stand behind a property: "scenePath", "_scenePath", "&lt;ScenePath&gt;k__BackingField".
    /// </summary>
    private static string GetFieldName(string member)
    {
        return member.StartsWith('<') ? member[1..member.IndexOf('>')] : member.TrimStart('_');
    }

    private JToken Convert(object? value, int depth)
    {
        if (depth > MostNesting)
        {
            throw new JsonSerializationException("it is nested too deeply");
        }

        switch (value)
        {
            case null:
                return JValue.CreateNull();
            case PrimitiveTypeRecord primitive:
                return Convert(primitive.Value, depth);
            case string text:
                return new JValue(Weigh(text));
            case SZArrayRecord<byte> bytes:
                // JSON has them as one text.
                return new JObject { ["$type"] = GetName(bytes.TypeName), ["$value"] = Read(bytes).Cast<byte>().ToArray() };
            case ArrayRecord array:
                return MakeList(Weigh(GetName(array.TypeName)), Read(array), depth);
            case ClassRecord record:
                return ConvertRecord(record, depth);
            default:
                return new JValue(value);
        }
    }

    private JToken ConvertRecord(ClassRecord record, int depth)
    {
        if (record.HasMember(EnumMember))
        {
            return Convert(record.GetRawValue(EnumMember), depth + 1);
        }

        string name = Weigh(GetName(record.TypeName));
        if (name == nameof(ItemMeta))
        {
            // Its form is its own: see MetaSerializer.
            IEnumerable<JToken> members = record.MemberNames
                .Select(member => Convert(record.GetRawValue(Weigh(member)), depth + 1));
            return new JObject { ["tags"] = members.OfType<JObject>().FirstOrDefault()?["$values"] };
        }

        SaveTypes.Instance.BindToType(null, name);
        if (name == _surrogateName)
        {
            return ConvertBySurrogate(record, depth);
        }

        if (name.StartsWith("List[", StringComparison.Ordinal))
        {
            return MakeList(name, Read(record.GetArrayRecord("_items")).Take(record.GetInt32("_size")), depth);
        }

        if (name.StartsWith("HashSet[", StringComparison.Ordinal))
        {
            return MakeList(name, Read(record.GetArrayRecord("Elements")), depth);
        }

        var made = new JObject { ["$type"] = name };
        if (name.StartsWith("Dictionary[", StringComparison.Ordinal))
        {
            foreach ((string key, object? value) in ReadPairs(record))
            {
                made[key] = Convert(value, depth + 1);
            }

            return made;
        }

        foreach (string member in record.MemberNames)
        {
            made[GetFieldName(Weigh(member))] = Convert(record.GetRawValue(member), depth + 1);
        }

        return made;
    }

    private JToken ConvertBySurrogate(ClassRecord record, int depth)
    {
        var members = record.MemberNames.ToDictionary(static name => name, name => record.GetRawValue(name) switch
        {
            SerializationRecord inner => SaveJson.ReadTyped<object>(Convert(inner, depth + 1).ToString(Formatting.None)),
            var value => value,
        });
        return JToken.Parse(SaveJson.WriteTyped(_surrogate!.SetObjectData(members)));
    }

    private JObject MakeList(string name, IEnumerable<object?> values, int depth)
    {
        return new JObject { ["$type"] = name, ["$values"] = new JArray(values.Select(value => Convert(value, depth + 1))) };
    }

    private IEnumerable<(string Key, object? Value)> ReadPairs(ClassRecord dictionary)
    {
        // A dictionary without entries has no such member.
        return !dictionary.HasMember("KeyValuePairs") ? [] : Read(dictionary.GetArrayRecord("KeyValuePairs")).Cast<ClassRecord>()
            .Select(pair => (Weigh(pair.GetRawValue("key")!.ToString()!), pair.GetRawValue("value")));
    }

    /// <summary>
    /// Counts what a name or a text comes to in JSON. Some records that name one another can stand for any number of them, and a
    /// long text for any number of long ones.
    /// </summary>
    private string Weigh(string text)
    {
        const int Least = 100;
        _size += Least + JsonConvert.ToString(text).Length;
        return _size <= MostSize ? text : throw new SerializationException("The old save is too large.");
    }

    private IEnumerable<object?> Read(ArrayRecord? array)
    {
        if (array is null)
        {
            return [];
        }

        // A few bytes can stand for any number of empty elements.
        _elements += array.Rank == 1 ? array.Lengths[0] : MostElements;
        if (_elements is < 0 or >= MostElements)
        {
            throw new SerializationException("An array of the old save is too large.");
        }

        return array switch
        {
            SZArrayRecord<SerializationRecord> records => records.GetArray(),
            SZArrayRecord<string> texts => texts.GetArray(),
            SZArrayRecord<byte> numbers => numbers.GetArray().Cast<object?>(),
            SZArrayRecord<int> numbers => numbers.GetArray().Cast<object?>(),
            SZArrayRecord<long> numbers => numbers.GetArray().Cast<object?>(),
            SZArrayRecord<float> numbers => numbers.GetArray().Cast<object?>(),
            SZArrayRecord<double> numbers => numbers.GetArray().Cast<object?>(),
            SZArrayRecord<bool> flags => flags.GetArray().Cast<object?>(),
            _ => throw new JsonSerializationException($"nothing reads '{array.TypeName.Name}'"),
        };
    }
}
