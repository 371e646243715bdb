/*
 * Turns the program's own classes into two Markdown pages, phrases.md and components.md, by
 * reflection over their attributes and authored fields. ContentCheck.Run makes an instance and
 * calls Write before it checks the content. The constructor gathers the summaries of the code's
 * comments, which then stand behind classes and fields on both pages. While fields are described,
 * Describe collects in _parts the classes that need an entry of their own, and WriteComponents
 * writes those last.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Writes into the documents what content may say, as the code has it: the phrases of machines, and the components and assets
/// with their fields. A page that hasn't changed isn't touched.
/// </summary>
internal sealed class CodePages
{
    private const string Note = "The build writes this page from the code. Commit it with what you change there.";

    private readonly Summaries _summaries = new();

    /// <summary>Classes that stand in fields of others, with fields of their own.</summary>
    private readonly SortedDictionary<string, Type> _parts = new(StringComparer.Ordinal);

    public CodePages()
    {
        // Each program needs its XML file beside it; a missing one throws here, before a page is
        // written.
        foreach (Assembly program in TypeNames.Assemblies)
        {
            _summaries.Add(program);
        }
    }

    public void Write(string folder)
    {
        // The order matters: describing the fields of phrases also fills _parts, and only the
        // second page lists those parts. Neither call creates the folder, so it has to exist.
        Save(Path.Combine(folder, "phrases.md"), WritePhrases());
        Save(Path.Combine(folder, "components.md"), WriteComponents());
    }

    private static void Save(string path, string text)
    {
        if (!File.Exists(path) || File.ReadAllText(path) != text)
        {
            File.WriteAllText(path, text);
        }
    }

    private string WritePhrases()
    {
        StringBuilder page = new StringBuilder("# What machines, quests and talks can say\n\n").Append(Note).Append("\n\n")
            .Append("Words in braces are fields of the class behind the name; words in brackets may be left out. How files are ")
            .Append("written: [handbook.md](handbook.md). What belongs to quests, talks or the player stands behind the rest, ")
            .Append("under a heading of its own.\n");
        // A class with several phrases can come several times, hence Distinct. It is sorted by its
        // first pattern, and the lookup and the later grouping keep that order, so classes stay
        // sorted below each heading.
        ILookup<string, Type> kinds = PhraseBook.All.Select(static phrase => phrase.Class).Distinct()
            .OrderBy(static type => type.GetCustomAttributes<PhraseAttribute>(false).First().Pattern, StringComparer.Ordinal)
            .ToLookup(static type => type.IsSubclassOf(typeof(Condition)) ? "Conditions, behind `when` and `if`"
                : type.IsSubclassOf(typeof(WorldMachine.Action)) ? "Actions" : "Lines below others");
        foreach (IGrouping<string, Type> kind in kinds.OrderBy(static kind => kind.Key, StringComparer.Ordinal))
        {
            page.Append($"\n## {kind.Key}\n");
            foreach (IGrouping<string, Type> menu in kind.GroupBy(FindMenu).OrderBy(static menu => menu.Key))
            {
                page.Append(menu.Key.Length > 0 ? $"\n### {menu.Key}\n" : "");
                foreach (Type type in menu)
                {
                    AppendPhrases(page, type);
                }
            }
        }

        return page.ToString();
    }

    /// <summary>"Quest system: Dialogues", or nothing for what has no place of its own.</summary>
    private static string FindMenu(Type type)
    {
        // The last word is the entry itself and is dropped: 'Quest system/Dialogues/Say' gives
        // 'Quest system: Dialogues'. A single word, or no attribute, gives empty text.
        string[] words = type.GetCustomAttribute<MenuLocationAttribute>()?.Location.Split('/') ?? [""];
        return string.Join(": ", words[..^1]);
    }

    private void AppendPhrases(StringBuilder page, Type type)
    {
        PhraseAttribute[] said = type.GetCustomAttributes<PhraseAttribute>(false).ToArray();
        page.Append('\n').AppendJoin('\n', said.Select(static way =>
            $"- `{way.Pattern}`{(way.Not.Length > 0 ? ", also with `not`" : "")}")).Append('\n');
        page.Append($"\n  {Introduce(type)}\n");
        AppendFields(page, ClassInfo.Of(type).Fields.Where(field => IsNamed(field, said)), "  ");
    }

    private static bool IsNamed(AuthoredField field, PhraseAttribute[] said)
    {
        // The tripled braces put literal ones around the name, so a field called count needs a
        // pattern with {count}, in the same case.
        return said.Any(way => way.Pattern.Contains($"{{{field.Name}}}", StringComparison.Ordinal));
    }

    private string WriteComponents()
    {
        StringBuilder page = new StringBuilder("# What levels, templates and assets can hold\n\n").Append(Note).Append("\n\n")
            .Append("A class that stands behind a colon has the fields of that class, too.\n");
        Type[] types = TypeNames.All.Where(static type => !type.IsGenericType && !type.Name.StartsWith('<'))
            .OrderBy(static type => type.Name, StringComparer.Ordinal)
            .ThenBy(static type => type.FullName, StringComparer.Ordinal).ToArray();
        AppendClasses(page, "Components", types.Where(static type => type.IsSubclassOf(typeof(Component))));
        AppendClasses(page, "Assets", types.Where(static type =>
            type.IsSubclassOf(typeof(DataAsset)) && !type.IsSubclassOf(typeof(StateMachineObject))));

        // Parts may hold further parts.
        var written = new SortedDictionary<string, string>(StringComparer.Ordinal);
        // Describing one part can add more to _parts, so the search starts anew after each, and no
        // enumeration is open while the dictionary changes. Parts already written are passed over,
        // which ends the loop even when two classes hold each other. When none is left, the
        // default pair has a null Value and the pattern fails.
        while (_parts.FirstOrDefault(part => !written.ContainsKey(part.Key)) is { Value: { } next, Key: var name })
        {
            var text = new StringBuilder();
            AppendClass(text, next);
            written.Add(name, text.ToString());
        }

        return page.Append("\n## Parts of these\n").AppendJoin("", written.Values).ToString();
    }

    private void AppendClasses(StringBuilder page, string title, IEnumerable<Type> types)
    {
        page.Append($"\n## {title}\n");
        foreach (Type type in types)
        {
            AppendClass(page, type);
        }
    }

    private void AppendClass(StringBuilder page, Type type)
    {
        // Inherited fields are left to the entry of the base, which Introduce names behind a
        // colon; those from a generic base are repeated here with each heir.
        AuthoredField[] own = ClassInfo.Of(type).Fields.Where(field => Owns(type, field.Info.DeclaringType!)).ToArray();
        page.Append($"\n{Introduce(type)}\n");
        AppendFields(page, own, "");
    }

    /// <summary>Generic bases have no entry of their own.</summary>
    private static bool Owns(Type type, Type declaring) => declaring == type || declaring.IsGenericType;

    private string Introduce(Type type)
    {
        Type? parent = type.BaseType;
        string above = parent is { IsGenericType: false } && TypeNames.Assemblies.Contains(parent.Assembly)
            && parent != typeof(Component) && parent != typeof(DataAsset) && !parent.IsAssignableFrom(typeof(Condition))
            && !parent.IsAssignableFrom(typeof(WorldMachine.Action)) ? " : " + parent.Name : "";
        string kind = type.IsAbstract ? " (only as a base)" : "";
        return $"**{type.Name}**{above}{kind}{(_summaries.Find(type) is { } text ? " · " + text : "")}";
    }

    private void AppendFields(StringBuilder page, IEnumerable<AuthoredField> fields, string indent)
    {
        string[] lines = fields
            .Select(field => $"{indent}- `{field.Name}`: {Describe(field.Info)}{Explain(field.Info)}\n").ToArray();
        if (lines.Length > 0)
        {
            page.Append('\n').AppendJoin("", lines);
        }
    }

    private string Explain(FieldInfo field) => _summaries.Find(field) is { } text ? " · " + text : "";

    private string Describe(FieldInfo field)
    {
        // A mark on the field wins over its type, and HoldsAttribute wins over both. The type of a
        // fact without a name mark is still described, so its class can land in _parts all the
        // same.
        string what = field.GetCustomAttribute<UsesNameAttribute>() is { } uses ? $"name ({uses.Kind})"
            : field.GetCustomAttribute<GivesNameAttribute>() is { } gives ? $"name for others ({gives.Kind})"
            : Describe(field.FieldType);
        return field.GetCustomAttribute<HoldsAttribute>() is { } holds ? $"fact ({holds.Kind.Name})" : what;
    }

    private string Describe(Type type)
    {
        if (type.GetCustomAttribute<UsesNameAttribute>() is { } uses)
        {
            return $"name ({uses.Kind})";
        }

        if (Nullable.GetUnderlyingType(type) is { } value)
        {
            return Describe(value);
        }

        if (type.IsArray)
        {
            return "list of " + Describe(type.GetElementType()!);
        }

        if (type.IsGenericType)
        {
            // A List of int gives 'list of whole number', a Dictionary from string to int gives
            // 'Dictionary of text, whole number'. Inner types go through the same steps, so
            // classes inside a list reach _parts too.
            string[] inner = type.GetGenericArguments().Select(Describe).ToArray();
            return type.GetGenericTypeDefinition() == typeof(List<>) ? "list of " + inner[0]
                : $"{type.Name[..type.Name.IndexOf('`')]} of {string.Join(", ", inner)}";
        }

        // Enums have to be caught before the switch below, where GetTypeCode gives the code of the
        // underlying number and would turn them into 'whole number'. With thirteen names or more,
        // the first twelve and an ellipsis are shown.
        if (type.IsEnum)
        {
            return string.Join(" | ", Enum.GetNames(type).Take(12)) + (Enum.GetNames(type).Length > 12 ? " …" : "");
        }

        if (TypeNames.Assemblies.Contains(type.Assembly) && !type.IsSubclassOf(typeof(EngineObject))
            && type != typeof(EngineObject) && !type.IsInterface && ClassInfo.Of(type).Fields.Count > 0)
        {
            // The short name leads the key for sorting, and the full name keeps two classes of the
            // same short name apart.
            _parts[$"{type.Name} {type.FullName}"] = type;
        }

        // The range covers the eight integer codes from SByte to UInt64. Char and Decimal lie
        // outside it and appear under their type names, as classes do.
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => "yes or no",
            TypeCode.String => "text",
            TypeCode.Single or TypeCode.Double => "number",
            >= TypeCode.SByte and <= TypeCode.UInt64 => "whole number",
            _ => type.Name,
        };
    }
}
