/*
 * Checks the text that SaveJson and RecordJson write, and what they make of text that is odd or
 * hostile to the types. Some tests compare samples; two walk by reflection over SaveTypes.Records
 * and over the states that components save, so a new record there is checked without a new test.
 * These walks ask a contract resolver which members it would write: RecordContracts for the
 * records in the table, PlainRecordContracts for those written without type names. FindSavedStates
 * supplies the states, AddTextRecords gathers the records within them, and FindLost names the
 * fields that a contract leaves out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using System.Runtime.Serialization;
using Emberwold.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;
using Xunit;

namespace Emberwold.Tests;

public sealed class SaveJsonTests
{
    /// <summary>
    /// DeclaredOnly leaves out inherited fields. Whoever wants those of a base has to ask the base
    /// itself, as FindSavedStates does one level up.
    /// </summary>
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>As a save from elsewhere may say it.</summary>
    [Fact]
    public void What_cannot_be_none_is_never_read_as_none()
    {
        var saved = SaveJson.ReadTyped<ItemSaveInfo>("""
            { "$type": "ItemSaveInfo", "holdes": { "1": null, "2": { "$type": "Holder", "items": null },
              "3": { "$type": "Holder", "items": { "$type": "List[SerializedItem]", "$values": [null, { "table": null }] } } } }
            """)!;

        // Of three holders the null under "1" is dropped, which leaves 2. Holder "2" stays, with
        // an empty list in place of null.
        Assert.Equal((2, 0), (saved.holdes.Count, saved.holdes[2].items.Count));
        // The same holds within a list: its null entry goes, the other one stays, and its null
        // table is read as empty text.
        Assert.Equal("", Assert.Single(saved.holdes[3].items).table);
        Assert.Empty(SaveJson.ReadTyped<ItemSaveInfo>("""{ "holdes": null }""")!.holdes);
    }

    [Fact]
    public void Typed_values_come_back_as_what_they_were()
    {
        // The first text looks like a date on purpose: by default Json.NET turns such strings into
        // DateTime when the target is object.
        var data = new Dictionary<string, object?>
        {
            ["text"] = "2024-05-06T07:08:09",
            ["int"] = 7,
            ["float"] = 3f,
            ["bool"] = true,
            ["none"] = null,
            ["scene"] = new SceneReference("Content/Loadable/Levels/Farm.scene"),
            ["vectors"] = new List<Vector3> { new(1f, 0.1f, -2f) },
            ["sets"] = new Dictionary<string, HashSet<int>> { ["a"] = [1, 2] },
            ["array"] = new[] { new SceneReference("b.scene") },
        };

        string text = SaveJson.WriteTyped(data);
        var read = SaveJson.ReadTyped<Dictionary<string, object?>>(text)!;

        // The float is written as 3.0, not 3, or it would come back as a whole number. Dates,
        // numbers and truth values carry no type name; the scene does, since its type couldn't be
        // told from the text.
        Assert.StartsWith("""{"$type":"Dictionary[string,object]","text":"2024-05-06T07:08:09","int":7,"float":3.0,"bool":true,"none":null,"scene":{"$type":"SceneReference","scenePath":""", text);
        Assert.Contains("""{"$type":"List[Vector3]","$values":[{"$type":"Vector3","x":1.0,"y":0.1,"z":-2.0}]}""", text);
        // Plain numbers don't keep their width in a slot of type object: the int 7 returns as a
        // long and the float 3 as a double. Code that unboxes them straight to int or float would
        // throw.
        Assert.Equal(["2024-05-06T07:08:09", 7L, 3.0, true, null], [read["text"], read["int"], read["float"], read["bool"], read["none"]]);
        Assert.Equal("Farm", Assert.IsType<SceneReference>(read["scene"]).SceneName);
        Assert.Equal([new Vector3(1f, 0.1f, -2f)], Assert.IsType<List<Vector3>>(read["vectors"]));
        Assert.Equal([1, 2], Assert.IsType<Dictionary<string, HashSet<int>>>(read["sets"])["a"]);
        Assert.Equal("b", Assert.IsType<SceneReference[]>(read["array"])[0].SceneName);
    }

    /// <summary>
    /// Real types outside the table, with and without their assembly, a generic name without its
    /// argument, brackets that are missing or left over, and lists nested very deep.
    /// </summary>
    [Theory]
    [InlineData("System.IO.FileInfo, System.IO.FileSystem")]
    [InlineData("System.IO.FileInfo")]
    [InlineData("List")]
    [InlineData("List[int")]
    [InlineData("List[int]]")]
    [InlineData("List[List[List[List[List[List[List[List[List[List[int]]]]]]]]]]")]
    public void Text_chooses_no_type_outside_the_table(string name)
    {
        // The target is object, to which anything could be assigned, so only the lookup of the
        // name can refuse it.
        Assert.Throws<JsonSerializationException>(() => SaveJson.ReadTyped<object>($$"""{"$type":"{{name}}"}"""));
    }

    [Fact]
    public void Every_saved_record_can_be_written_with_all_its_fields()
    {
        var contracts = new RecordContracts();
        foreach (Type type in SaveTypes.Records)
        {
            // The cast is a check too: a record that Json.NET would treat as a list or a
            // dictionary fails here.
            var contract = (JsonObjectContract)contracts.ResolveContract(type);
            foreach (JsonProperty field in contract.Properties)
            {
                Type inner = field.PropertyType!;
                // A field's type needs a name in the table unless it is written as a primitive, is
                // abstract, so that no value has exactly that type, or has a converter that writes
                // it its own way.
                bool needsName = contracts.ResolveContract(inner) is not JsonPrimitiveContract && !inner.IsAbstract
                    && !DataPrefs.ConvertersToUse.Any(converter => converter.CanConvert(inner));
                if (needsName)
                {
                    // The name isn't used. The call is the check, and the test fails if it throws.
                    SaveTypes.GetName(inner);
                }
            }
        }
    }

    /// <summary>Properties and read-only fields aren't written. What a record needn't keep says so: [RunTimeOnly].</summary>
    [Fact]
    public void Nothing_that_a_saved_record_holds_is_lost()
    {
        var plain = new PlainRecordContracts();
        var texts = new HashSet<Type>();
        foreach (Type state in FindSavedStates())
        {
            AddTextRecords(state, plain, texts);
        }

        // Guards the search itself: if it found nothing, the last assertion would pass without
        // having looked at a single record.
        Assert.Contains(typeof(TransformData), texts);
        Assert.Empty(SaveTypes.Records.SelectMany(type => FindLost(type, new RecordContracts())));
        Assert.Empty(texts.SelectMany(type => FindLost(type, plain)));
    }

    [Fact]
    public void A_plain_record_is_written_whole_and_read_over_an_existing_one()
    {
        var record = new PlainRecord { Kind = LogLevel.Error, Place = new Vector2(1f, 2f) };
        // The enum is written as its number. Null text, scene and list are written as empty ones,
        // the private field loses its underscore, and Map, Reference and ReadCount don't appear.
        Assert.Equal(
            """{"Kind":3,"Place":{"x":1.0,"y":2.0},"Text":"","Inner":{"scenePath":""},"Numbers":[],"hidden":5}""",
            RecordJson.Write(record));

        record.Numbers = [1, 2];
        record.Text = "kept";
        RecordJson.Overwrite(record, """{"Numbers":[3],"hidden":6,"Place":{"x":3,"y":9}}""");

        // The list is replaced, not added to: [1, 2] becomes [3]. Text isn't mentioned in the JSON
        // and so keeps its value. ReadCount is 1 because the callback ran once and already saw 6
        // in the hidden field.
        Assert.Equal(
            ("kept", "3", new Vector2(3f, 9f), 1),
            (record.Text, string.Join(',', record.Numbers), record.Place, record.ReadCount));
        Assert.Equal(record.Place, RecordJson.Read<PlainRecord>(RecordJson.Write(record))!.Place);
    }

    /// <summary>What components save, whether they derive from the base for that or have states of their own.</summary>
    private static IEnumerable<Type> FindSavedStates()
    {
        // The base's fields are read through the derived type, where the type argument is filled
        // in. Seen from the generic base alone, the argument is still a parameter, and the last
        // filter drops it.
        return typeof(SaveTypes).Assembly.GetTypes()
            .SelectMany(type => type.GetFields(Declared).Concat(type.BaseType?.GetFields(Declared) ?? []))
            .Select(field => field.FieldType)
            .Where(type => type.IsConstructedGenericType && type.GetGenericTypeDefinition() == typeof(SavedState<>))
            .Select(type => type.GetGenericArguments()[0])
            .Where(type => !type.IsGenericParameter);
    }

    private static void AddTextRecords(Type type, RecordContracts contracts, HashSet<Type> records)
    {
        // Add comes last, so that only real records get into the set. It returns false for one
        // that is already there, which ends the recursion where records contain each other.
        bool isRecord = type.Assembly == typeof(SaveTypes).Assembly && SaveTypes.FindName(type) is null
            && contracts.ResolveContract(type) is JsonObjectContract && records.Add(type);
        // What isn't a record is looked through: an array leads to its element type, a List or
        // Dictionary to its type arguments. A type with neither has no parts, and the branch ends.
        IEnumerable<Type> parts = isRecord
            ? ((JsonObjectContract)contracts.ResolveContract(type)).Properties.Select(property => property.PropertyType!)
            : type.IsArray ? [type.GetElementType()!] : type.GetGenericArguments();
        foreach (Type part in parts)
        {
            AddTextRecords(part, contracts, records);
        }
    }

    private static IEnumerable<string> FindLost(Type record, RecordContracts contracts)
    {
        var contract = (JsonObjectContract)contracts.ResolveContract(record);
        // Compared by UnderlyingName, the name in C#, because the written one may differ, as
        // "hidden" does from _hidden. Delegates and [RunTimeOnly] fields may be missing.
        return record.GetFields(Declared)
            .Where(field => !contract.Properties.Any(property => property.UnderlyingName == field.Name))
            .Where(field => !field.IsDefined(typeof(RunTimeOnlyAttribute)) && !typeof(Delegate).IsAssignableFrom(field.FieldType))
            .Select(field => $"{record}: {field.Name}");
    }

    private sealed class PlainRecord
    {
        public LogLevel Kind;
        public Vector2 Place;
        public string? Text;
        public SceneReference? Inner;
        public List<int>? Numbers;
        public Dictionary<string, int> Map = new();
        public Entity? Reference;
        [RunTimeOnly] public int ReadCount;
        [Authored] private int _hidden = 5;

        /// <summary>
        /// Json.NET calls this after it has filled in the fields. It counts only when _hidden is
        /// above its initial 5, so the count also shows that the new value was there in time.
        /// </summary>
        [OnDeserialized]
        private void OnRead(StreamingContext context) => ReadCount += _hidden > 5 ? 1 : 0;
    }
}
