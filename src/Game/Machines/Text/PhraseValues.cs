/*
 * Turns the words that a phrase leaves for a field into a value of the kind that field takes. Read
 * chooses the way by the field's type: an entry of the reader table, else an enum name, else an
 * asset. A variable field first asks the reader for a variable of the file by that name, and
 * otherwise gets a VariableLiteral, which SaidPart turns into a variable only when the fields are
 * set. PhraseBook.Read catches a FormatException from here and goes on to the next phrase, so
 * words that don't suit a field should fail with that type.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Emberwold.Engine;
using Emberwold.Localization;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>
/// What the words for a field mean, by the field's type. A type of its own that phrases should hold gets its reader here. What
/// can't be read is a <see cref="FormatException"/> that says what was expected.
/// </summary>
internal static class PhraseValues
{
    /// <summary>Marks in every level the place where one comes in by road.</summary>
    private const string ArrivalTag = "Road";

    /// <summary>
    /// Keyed by the exact field type, so neither a subclass nor another kind of list finds an
    /// entry. The field itself is passed for DatabaseVaribleReference, whose kind is taken from it.
    /// Lists split at a word with spaces round it: "Rope or 2 Rope" gives two item references,
    /// while the other split lists use " and ". The DialogueTextStatement entry looks up its
    /// translations inside the literal, so the text counts as used only once the statement is made.
    /// </summary>
    private static readonly Dictionary<Type, Func<FieldInfo, string, MachineReader, object?>> s_readers = new()
    {
        [typeof(string)] = static (_, text, _) => text,
        [typeof(bool)] = static (_, text, _) => ReadBool(text),
        [typeof(int)] = static (_, text, _) => ReadWhole(text),
        [typeof(float)] = static (_, text, _) => ReadNumber(text),
        [typeof(DatabaseVaribleReference)] = static (field, text, reader) =>
            reader.FindFact(text, DatabaseVaribleReference.GetKind(field)),
        [typeof(SceneObjectReference)] = static (_, text, _) => new SceneObjectReference(text),
        [typeof(FractionReference)] = static (_, text, _) => FractionReference.Find(text),
        [typeof(List<FractionReference>)] = static (_, text, _) =>
            text.Split(" and ", StringSplitOptions.TrimEntries).Select(FractionReference.Find).ToList(),
        [typeof(List<Entity>)] = static (_, text, _) => FindCharacters(text),
        [typeof(SceneReference)] = static (_, text, _) => FindScene(text),
        [typeof(ItemReference)] = static (_, text, _) => FindItem(text),
        [typeof(Transfer)] = static (_, text, reader) => ReadTransfer(text, reader),
        [typeof(DialogueWindowTypeReference)] = static (_, text, _) => FindWindow(text),
        [typeof(DialogueWindowTypeReferenceVariable)] = static (_, text, reader) => Find<DialogueWindowTypeReferenceVariable>(
            text, reader, static text => VariableLiteral.Of<DialogueWindowTypeReferenceVariable>(
                made => made.Reference.Type = FindWindow(text).Type)),
        [typeof(DialogueTextStatement)] = static (_, text, reader) => VariableLiteral.Of<DialogueTextStatement>(
            made => made.SetPairs(reader.Texts.FindBundle(text).ToLanguageStringPair())),
        [typeof(List<ItemReference>)] = static (_, text, _) =>
            text.Split(" or ", StringSplitOptions.TrimEntries).Select(FindItem).ToList(),
        [typeof(List<MetaTag>)] = static (_, text, _) => text.Split(" and ", StringSplitOptions.TrimEntries)
            .Select(static path => (MetaTag)FindAsset(typeof(MetaTag), path)).ToList(),
        [typeof(Color)] = static (_, text, _) => Color.TryParse(text, out Color color) ? color
            : throw new FormatException($"'{text}' is no colour"),
        [typeof(Rect)] = static (_, text, _) =>
            text.Split(' ').Select(ReadNumber).ToArray() is [var x, var y, var width, var height]
            ? new Rect(x, y, width, height) : throw new FormatException("here should be x, y, width and height"),
        [typeof(LocalizedStringBundle)] = static (_, text, reader) => reader.Texts.FindBundle(text),
        [typeof(Variable)] = static (_, text, reader) => Find<Variable>(text, reader, ReadLiteral),
        [typeof(BoolVariable)] = static (_, text, reader) => Find<BoolVariable>(text, reader, static text => Of(ReadBool(text))),
        [typeof(IntegerVariable)] = static (_, text, reader) =>
            Find<IntegerVariable>(text, reader, static text => Of(ReadWhole(text))),
        [typeof(FloatVariable)] = static (_, text, reader) =>
            Find<FloatVariable>(text, reader, static text => Of(ReadNumber(text))),
        [typeof(StringVariable)] = static (_, text, reader) => Find<StringVariable>(text, reader, Of),
        [typeof(ObjectVariable)] = static (_, text, reader) => Find<ObjectVariable>(
            text, reader, static text => throw new FormatException($"there is no variable '{text}'")),
    };

    /// <summary>
    /// Serves both the words of a line and the constants in a phrase's Sets. A type that nothing
    /// here covers throws NotSupportedException, which PhraseBook.Read doesn't catch, so no further
    /// phrase is tried.
    /// </summary>
    public static object? Read(FieldInfo field, string text, MachineReader reader)
    {
        Type type = field.FieldType;
        // The table comes first, so an enum or an asset type can still be given a reader of its
        // own there.
        return s_readers.TryGetValue(type, out Func<FieldInfo, string, MachineReader, object?>? read) ? read(field, text, reader)
            : type.IsEnum ? ReadEnum(type, text)
            : typeof(EngineObject).IsAssignableFrom(type) ? FindAsset(type, text)
            : throw new NotSupportedException($"No phrase can hold a {type.Name}.");
    }

    /// <summary>
    /// Tells beforehand whether Read has a way for a type. Its three tests must stay the same as
    /// those in Read, or a type accepted here would throw NotSupportedException there.
    /// </summary>
    public static bool CanRead(Type type)
    {
        return s_readers.ContainsKey(type) || type.IsEnum || typeof(EngineObject).IsAssignableFrom(type);
    }

    /// <summary>
    /// Case doesn't matter here, so "Yes" and "TRUE" pass, while ReadLiteral takes only "yes" and
    /// "no" in small letters.
    /// </summary>
    public static bool ReadBool(string text) => text.ToLowerInvariant() switch
    {
        "yes" or "true" => true,
        "no" or "false" => false,
        _ => throw new FormatException($"here should be yes or no, not '{text}'"),
    };

    /// <summary>"Adit", or "Adit by Ladder north" for another way in than the road.</summary>
    private static Transfer ReadTransfer(string text, MachineReader reader)
    {
        // Cuts at the first " by " only, so the tag may hold that word again. "Adit by Ladder
        // north" gives "Adit" and "Ladder north".
        string[] parts = text.Split(" by ", 2, StringSplitOptions.TrimEntries);
        string tag = parts.Length > 1 ? parts[1] : ArrivalTag;
        // Level and tag are noted as one name, because a tag means something only within its
        // level: plain "Adit" is noted as "Adit/Road".
        reader.NoteName(NameRole.Used, "arrival", $"{parts[0]}/{tag}");
        return new Transfer(FindScene(parts[0]), tag);
    }

    /// <summary>"yes", "3", "0.5" or a text in quotes.</summary>
    public static VariableLiteral ReadLiteral(string text)
    {
        // The order decides the type. "3" would parse as a float too, so whole numbers are tried
        // before it, and quotes keep a number in them a text. The quote pattern needs two marks,
        // so a lone one doesn't match. Invariant culture keeps the decimal point the same on every
        // system.
        return text is "yes" or "no" ? Of(text == "yes")
            : text is ['"', .., '"'] ? Of(text[1..^1])
            : int.TryParse(text, CultureInfo.InvariantCulture, out int whole) ? Of(whole)
            : float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? Of(number)
            : throw new FormatException($"'{text}' is no variable of this file and no value");
    }

    /// <summary>
    /// The C# type of the value picks the overload and so the class of the variable. The value is
    /// set only when MakeIn runs, so nothing enters a machine while phrases are still being tried.
    /// </summary>
    private static VariableLiteral Of(bool value) => VariableLiteral.Of<BoolVariable>(made => made.BoolValue = value);

    private static VariableLiteral Of(int value) => VariableLiteral.Of<IntegerVariable>(made => made.IntegerValue = value);

    private static VariableLiteral Of(float value) => VariableLiteral.Of<FloatVariable>(made => made.FloatValue = value);

    private static VariableLiteral Of(string value) => VariableLiteral.Of<StringVariable>(made => made.Value = value);

    /// <summary>A variable of the file by its name, or one that the text writes out.</summary>
    private static object Find<T>(string text, MachineReader reader, Func<string, VariableLiteral> readLiteral)
        where T : Variable
    {
        // Variables of the file come first, so a name wins over a value spelled the same. A known
        // variable is returned itself, to be shared by the lines that name it, while a literal
        // makes a new one. A known variable of the wrong class is an error and isn't tried as a
        // literal.
        Variable? known = reader.FindVariable(text);
        return known == null ? readLiteral(text)
            : known is T ? known
            : throw new FormatException($"'{text}' is a {known.GetType().Name}, and here should be a {typeof(T).Name}");
    }

    private static int ReadWhole(string text)
    {
        // Takes a sign but no decimal point: "3.0" fails here, though ReadNumber accepts it.
        return int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number
            : throw new FormatException($"'{text}' is no whole number");
    }

    /// <summary>"21:30" is an hour.</summary>
    private static float ReadNumber(string text)
    {
        // "21:30" is cut into 21 and 30, and 30 / 60f makes it 21.5; without the f the division
        // would cut to 0. With no colon the minutes are "0" and add nothing.
        int colon = text.IndexOf(':');
        string minutes = colon < 0 ? "0" : text[(colon + 1)..];
        return float.TryParse(colon < 0 ? text : text[..colon], CultureInfo.InvariantCulture, out float whole)
            && int.TryParse(minutes, CultureInfo.InvariantCulture, out int sixtieths)
            ? whole + (sixtieths / 60f)
            : throw new FormatException($"'{text}' is no number");
    }

    private static object ReadEnum(Type type, string text)
    {
        // Signs become the names of comparison members, so an enum without those members refuses
        // them. Other texts lose their spaces, and as case is ignored below, "less or equal" finds
        // LessOrEqual.
        string name = text switch
        {
            "<" => "Less",
            "<=" => "LessOrEqual",
            "=" or "is" => "Equal",
            ">=" => "GreaterOrEqual",
            ">" => "Greater",
            _ => text.Replace(" ", ""),
        };
        // Enum.TryParse also takes numbers, even ones that no member has, so a text starting with
        // a digit is turned away first. The text must not be empty, as its first character is
        // read.
        return !char.IsDigit(name[0]) && Enum.TryParse(type, name, ignoreCase: true, out object? value) ? value
            : throw new FormatException($"'{text}' should be one of {string.Join(", ", Enum.GetNames(type))}");
    }

    /// <summary>"4 Creatures/Wolf" are four templates of one that walks and is saved.</summary>
    private static List<Entity> FindCharacters(string text)
    {
        // "4 Creatures/Wolf" has its space at 1, so the count is 4 and the path starts at 2.
        // Without a space IndexOf gives -1: the count is 1 and the path starts at 0. Anything
        // before the first space must be a whole number.
        int space = text.IndexOf(' ');
        int count = space < 0 ? 1 : ReadWhole(text[..space]);
        string path = text[(space + 1)..];
        Entity? template = Assets.Load<Entity>(path);
        // The list repeats the one loaded template and holds no copies of it.
        return template != null && template.Get<NPCSaver>() != null && template.Get<NavigationAgent>() != null
            ? [.. Enumerable.Repeat(template, count)] : throw new FormatException($"there is no character '{path}'");
    }

    /// <summary>Texts may speak of a level before it is there. Until then nobody is in it.</summary>
    public static SceneReference FindScene(string name)
    {
        Scene? scene = Engine.SceneChanger.Find(name);
        if (scene is null)
        {
            Log.Warning($"There is no level '{name}' yet.");
        }

        // An unknown level still gets a reference, to the path made from its name, so the line is
        // accepted with only a warning.
        return new SceneReference(scene?.Path ?? $"{Assets.PathPrefix}Levels/{name}.scene");
    }

    /// <summary>"Rope" or "2 Rope".</summary>
    public static ItemReference FindItem(string text)
    {
        // Skips a count in front: in "2 Rope" the name starts at 2, and without a space at 0.
        // TryParse below gets the whole text, since the count belongs to the reference.
        string name = text[(text.IndexOf(' ') + 1)..];
        // Parsing alone doesn't show that the item exists, so its template file is looked for as
        // well.
        return ItemReference.TryParse(text, out ItemReference item)
            && Assets.FindFile(ItemReference.Folder + name, Assets.TemplateExtension) is not null ? item
            : throw new FormatException($"there is no item '{name}'" + Spelling.Suggest(
                name, Assets.ListPaths(ItemReference.Folder, Assets.TemplateExtension)
                    .Select(static path => path[ItemReference.Folder.Length..])));
    }

    private static DialogueWindowTypeReference FindWindow(string name)
    {
        Type window = typeof(DialogueWindow);
        // The assembly and namespace come from DialogueWindow, so a line writes only the short
        // class name.
        return new DialogueWindowTypeReference
        {
            Type = window.Assembly.GetType($"{window.Namespace}.{name}", throwOnError: true),
        };
    }

    /// <summary>Machines go by their name, all else by its path.</summary>
    private static EngineObject FindAsset(Type type, string name)
    {
        bool isMachine = typeof(StateMachine).IsAssignableFrom(type);
        // A machine name without a file gives no path, so nothing is loaded and the error suggests
        // near names.
        string? path = isMachine ? MachineFiles.FindPath(name) : name;
        EngineObject? asset = path is null ? null : Assets.Load(path, type);
        return asset != null ? asset
            : throw new FormatException(
                $"there is no {type.Name} '{name}'{(isMachine ? Spelling.Suggest(name, MachineFiles.ListNames()) : "")}");
    }
}
