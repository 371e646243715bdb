/*
 * Reads items from JSON and turns each into column values for its table, along with what the
 * templates and models need. ReadAll loads a file through Read and builds one ItemSource for each
 * object in it. The constructor takes the known words out of the JSON object one after another;
 * TakeKind then handles the words of the particular table, and TakeColumns treats what is left as
 * plain numeric columns. That order matters, because a word not yet taken would be refused as an
 * unknown column. Errors become a SourceException with file and line, made by the Wrong and
 * Unknown methods.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>
/// An item as it is written down in Content/Sources/Items, in the file named like its table. What isn't a column of the table
/// is one of the words below; a typing error is named with its file and item.
/// </summary>
internal sealed class ItemSource
{
    public const string Folder = "Content/Sources/Items";

    /// <summary>
    /// MakePath puts this and the ending round a folder and key: "Items/Icons" and "Bread" give
    /// "Content/Loadable/Items/Icons/Bread.object".
    /// </summary>
    private const string PathPrefix = "Content/Loadable/";
    private const string PathEnding = ".object";

    /// <summary>
    /// Join needs a text in each of these and writes the sections in this order, so a language
    /// added here must be added to the texts of all items too.
    /// </summary>
    private static readonly string[] s_languages = ["en", "ru", "pt", "es"];

    /// <summary>
    /// Used up while reading: TryTake removes what it returns, and TakeColumns judges the
    /// remainder.
    /// </summary>
    private readonly JObject _json;
    /// <summary>
    /// The token of the key, kept for its line number, which Wrong reports for errors about the
    /// item as a whole.
    /// </summary>
    private readonly JToken _place;
    private readonly JToken? _script;
    /// <summary>
    /// Kept as a token so that WrongAmmo can point at the line of the ammunition and not at that of
    /// the item.
    /// </summary>
    private JToken? _ammo;

    private ItemSource(string table, JObject json)
    {
        Table = table;
        _json = json;
        // The key comes before the other words, because Wrong names the item by Key and takes the
        // line from _place.
        _place = Take("key");
        Key = _place.Value<string>()!;
        Id = Take("id").Value<int>();
        Columns["Id"] = Id;
        Columns["Name"] = Join(Take("name"));
        Columns["Description"] = Join(Take("text")) + TakePages();
        // Entries that are null in the JSON are dropped, and an item without the word gets an
        // empty array.
        Components = TryTake("components")?.Values<string>().OfType<string>().ToArray() ?? [];
        Columns["IconPath"] = MakePath("Items/Icons", Key);
        Columns["PickUpPath"] = MakePath("Items/Pickups", Key);
        Columns["Weight"] = Take("weight").Value<double>();
        Columns["Price"] = Take("price").Value<double>();
        // Column count first, then row count. Two numbers are required; any after them are
        // ignored.
        int[] size = Take("size").Values<int>().ToArray();
        Columns["IconColumn"] = size[0];
        Columns["IconRow"] = size[1];
        Columns["WearType"] = (int)TakeFlags<WearTypes>("wear");
        Columns["WearState"] = 0;
        Columns["Count"] = 1;
        Columns["CurrentSlot"] = -1;
        // Stored as compact JSON text; an item without tags gets {"tags":[]}.
        Columns["Meta"] = new JObject { ["tags"] = TryTake("tags") ?? new JArray() }.ToString(Formatting.None);
        // Must be taken before TakeKind, which builds HealPower from it.
        _script = TryTake("script");
        TakeKind();
        TakeColumns();
    }

    public string Table { get; }

    /// <summary>The short name: that of the model, the icon and the templates.</summary>
    public string Key { get; }

    public int Id { get; }

    /// <summary>
    /// Values by column name. The constructor sets the common ones, and TakeColumns may replace
    /// them, as when an item writes its own "Count" in place of 1.
    /// </summary>
    public Dictionary<string, object> Columns { get; } = new();

    /// <summary>What its template has besides the usual, written as in a template.</summary>
    public string[] Components { get; }

    /// <summary>Whether many of them lie in one place of a container.</summary>
    public bool IsStack { get; private set; } = true;

    /// <summary>The short name of the ammunition that a weapon takes, and how many cartridges it holds from the start.</summary>
    public (string? Key, int Count) Loaded { get; private set; }

    public static string GetFile(string name) => $"{Folder}/{name}.json";

    /// <summary>
    /// The file is read at the call, but the items are built only while the result is enumerated.
    /// Building empties the JSON objects, so go through the result once and keep a list if it is
    /// needed again. Elements that aren't objects are skipped.
    /// </summary>
    public static IEnumerable<ItemSource> ReadAll(ContentOutput output, string table)
    {
        return Read(output, table).Children<JObject>().Select(json => new ItemSource(table, json));
    }

    public static JContainer Read(ContentOutput output, string name)
    {
        using var reader = new JsonTextReader(new StreamReader(output.GetSource(GetFile(name))));
        try
        {
            // A property written twice raises a JsonReaderException, which the catch below turns
            // into an error with its line; by default the later value would silently win. The root
            // must be an array or object for the cast to hold.
            return (JContainer)JToken.Load(reader, new JsonLoadSettings
            {
                CommentHandling = CommentHandling.Ignore,
                DuplicatePropertyNameHandling = DuplicatePropertyNameHandling.Error,
            });
        }
        catch (JsonReaderException error)
        {
            throw new SourceException(GetFile(name), error.LineNumber, error.Message);
        }
    }

    public static string MakePath(string folder, string key) => $"{PathPrefix}{folder}/{key}{PathEnding}";

    public static SourceException Wrong(string name, JToken part, string what)
    {
        return new SourceException(GetFile(name), ((IJsonLineInfo)part).LineNumber, what);
    }

    /// <summary>The error that nothing of that kind has the name which stands there.</summary>
    public static SourceException Unknown(string name, JToken part, string kind, string wrong, IEnumerable<string> known)
    {
        return Wrong(name, part, $"there is no {kind} '{wrong}'{Spelling.Suggest(wrong, known)}");
    }

    public SourceException Wrong(string what) => Wrong(Table, _place, $"{Key}: {what}");

    /// <summary>The error that a weapon takes something which isn't among these cartridges.</summary>
    public SourceException WrongAmmo(IEnumerable<string> known) => Unknown(Table, _ammo!, "ammunition", Loaded.Key!, known);

    /// <summary>Refuses an effect on the body that isn't among these.</summary>
    public void CheckScript(IReadOnlyCollection<string> scripts)
    {
        // An item without a script passes unchecked.
        if (_script?.Value<string>() is { } name && !scripts.Contains(name))
        {
            throw Unknown(Table, _script, "item script", name, scripts);
        }
    }

    private void TakeKind()
    {
        // Tables not named here need no words of their own; their items keep IsStack at true and
        // go straight on to TakeColumns.
        switch (Table)
        {
            case ItemTables.Weapons:
                IsStack = false;
                Columns["ModelPath"] = MakePath("Weapons", Key);
                _ammo = TryTake("ammo");
                // A weapon without "ammo" gets a null Key, and without "loaded" a count of 0.
                Loaded = (_ammo?.Value<string>(), TryTake("loaded")?.Value<int>() ?? 0);
                break;
            case ItemTables.Ammunition:
                Columns["Caliber"] = (int)ReadEnum<CALIBER>(Take("caliber"));
                break;
            case ItemTables.Specials:
                JToken does = Take("does");
                // Checked while they are still tokens, since the plain strings taken next no
                // longer know their line.
                Array.ForEach(does.ToArray(), CheckFeature);
                string[] features = does.Values<string>().ToArray()!;
                // Only this exact text makes the item stack; "stackable=0" or no such feature
                // leaves it single.
                IsStack = features.Contains("stackable=1");
                Columns["Info"] = string.Join('\n', features);
                Columns["PrefabPath"] = TryTake("worn")?.Value<bool>() == true ? MakePath("Items/Worn", Key) : "";
                break;
            case "ArmorItem":
                IsStack = false;
                // Without protections the column holds the four letters null, which is JSON text
                // like the array that ToText writes.
                Columns["Features"] = TryTake("protects") is JObject protections ? ToText(protections) : "null";
                break;
            case "DrugItem" or "FoodItem" or "AquaItem":
                Columns["HealPower"] = _script is null ? "" : "include:" + _script;
                break;
        }
    }

    /// <summary>The rest must be columns, and no column may be left without a value.</summary>
    private void TakeColumns()
    {
        IReadOnlyList<string> columns = ItemTables.GetColumns(Table);
        foreach (JProperty property in _json.Properties())
        {
            if (!columns.Contains(property.Name))
            {
                throw Wrong($"'{property.Name}' is no column of {Table}");
            }

            // Numbers are stored as double, even whole ones, and true becomes 1. An array or
            // object fails at the cast.
            Columns[property.Name] = Convert.ToDouble(((JValue)property.Value).Value, CultureInfo.InvariantCulture);
        }

        // Caliber and AmmoId may stay unset without an error; the weapon branch of TakeKind fills
        // neither.
        string[] missing = columns.Except(Columns.Keys).Except(["Caliber", "AmmoId"]).ToArray();
        if (missing.Length > 0)
        {
            throw Wrong($"{string.Join(", ", missing)} missing");
        }
    }

    private string TakePages()
    {
        return TryTake("pages") is JArray pages
            ? "--preview--" + string.Concat(pages.Select(page => $"[page]{Join(page)}[end]"))
            : "";
    }

    /// <summary>One section for each language.</summary>
    private string Join(JToken texts)
    {
        // A text "Bread" in English begins the result with <en>Bread</en>. A missing or empty
        // language stops the build for this item.
        return string.Concat(s_languages.Select(language => texts.Value<string>(language) is { Length: > 0 } text
            ? $"<{language}>{text}</{language}>"
            : throw Wrong($"a text has no '{language}'")));
    }

    /// <summary>"positive weight=25" is about "weight".</summary>
    private void CheckFeature(JToken feature)
    {
        // "positive weight=25" is cut at the equals sign to "positive weight" and then loses its
        // first word; "stackable=1" becomes "stackable" and has no such word to lose.
        string name = feature.Value<string>()!.Split('=')[0];
        name = name.Split(' ', 2) is ["positive" or "negative", var plain] ? plain : name;
        if (!FeatureNames.All.Contains(name))
        {
            throw Unknown(Table, feature, "feature", name, FeatureNames.All);
        }
    }

    private T ReadEnum<T>(JToken name)
        where T : struct, Enum
    {
        // ToText passes properties, whose name is the enum member; the other callers pass string
        // values. Upper and lower case must match the member.
        string text = name is JProperty property ? property.Name : name.Value<string>()!;
        return Enum.TryParse(text, out T value) ? value : throw Unknown(Table, name, typeof(T).Name, text, Enum.GetNames<T>());
    }

    private string ToText(JObject features)
    {
        return new JArray(features.Properties().Select(feature => new JObject
        {
            ["Type"] = (int)ReadEnum<ArmorFeature.TYPE>(feature),
            ["Power"] = feature.Value,
        })).ToString(Formatting.None);
    }

    private T TakeFlags<T>(string name)
        where T : struct, Enum
    {
        // Flags are joined bit by bit, so members worth 1 and 4 give 5, and naming one twice
        // changes nothing. Without the word the result is 0.
        int all = (TryTake(name) ?? new JArray()).Aggregate(0, (sum, flag) => sum | Convert.ToInt32(ReadEnum<T>(flag)));
        return (T)Enum.ToObject(typeof(T), all);
    }

    private JToken Take(string name) => TryTake(name) ?? throw Wrong($"'{name}' is missing");

    /// <summary>
    /// A name can be taken once only; a second call finds nothing, which Take would report as
    /// missing.
    /// </summary>
    private JToken? TryTake(string name)
    {
        JToken? value = _json[name];
        _json.Remove(name);
        return value;
    }
}
