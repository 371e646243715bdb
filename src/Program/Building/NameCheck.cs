/*
 * Checks the names in the game's content in two steps, which Run calls in order. Read loads
 * machines, item scripts, scenes, objects and assets, and _notes gathers which file gives or uses
 * which name. Compare then holds the notes against the names given by content, by marked constants
 * and by the sources in _known. The stamp file keeps the print of the last run without errors, so
 * an unchanged state ends the check early.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>
/// Sees whether every name that content uses is that of something. Which fields hold names is said by their marks,
/// <see cref="UsesNameAttribute"/> and <see cref="GivesNameAttribute"/>. Some also have to say how many of a thing they
/// mean.
/// </summary>
internal sealed class NameCheck(string stamp)
{
    private static readonly string[] s_texts = [".scene", ".object", ".asset"];

    private readonly NameNotes _notes = new();

    /// <summary>Names that no text gives.</summary>
    private readonly Dictionary<string, Func<IEnumerable<string>>> _known = new()
    {
        ["level"] = static () => Assets.ListPaths("", ".scene").Select(Path.GetFileName)!,
        ["achievement"] = static () => Assets.ListPaths("Achievements", ".asset").Select(Path.GetFileName)!,
        ["item"] = static () => Assets.ListPaths(ItemReference.Folder, Assets.TemplateExtension).Select(Path.GetFileName)!,
        ["tag"] = static () => Assets.ListPaths("Items/Tags", ".asset").Select(Path.GetFileName).Concat(
            ReadCatalogue().SelectMany(static item => item.Meta.Tags))!,
        ["item script"] = static () => Assets.ListPaths(ScriptExecutor.Folder, ".txt").Select(Path.GetFileName)!,
        ["operation"] = static () => ScriptExecutor.Operations,
        ["button"] = static () => zt_Input.UsualButtons,
        ["shader"] = static () => Material.ShaderNames,
        ["layer"] = static () => Layers.Names,
        ["state"] = ListActivities,
    };

    /// <summary>Gives what is wrong, file by file. What was right is left alone until a file or the code has changed.</summary>
    public IReadOnlyList<string> Run()
    {
        string print = Print();
        if (File.Exists(stamp) && File.ReadAllText(stamp) == print)
        {
            return [];
        }

        IReadOnlyList<string> errors = Read();
        // Names in files that couldn't be read may be missing from the notes, and comparing would
        // then report right names as unknown. So errors of reading are given alone.
        if (errors.Count == 0)
        {
            errors = Compare();
        }

        // With errors the stamp isn't renewed, so the same errors come again at the next run until
        // they are gone.
        if (errors.Count == 0)
        {
            File.WriteAllText(stamp, print);
        }

        return errors;
    }

    /// <summary>Each activity of a character is also a state.</summary>
    private static IEnumerable<string> ListActivities()
    {
        return from type in TypeNames.All
            where type.IsSubclassOf(typeof(zt_EventHandler))
            from field in type.GetFields()
            where field.FieldType.IsAssignableTo(typeof(zt_Activity))
            select field.Name;
    }

    /// <summary>All items that the game ships with.</summary>
    private static List<BaseItem> ReadCatalogue()
    {
        string file = ItemDatabase.DefaultDBPath;
        return file.Length == 0 ? [] : SQLite.GetAllItems(SQLite.ConnectionPrefix + file);
    }

    private static HashSet<string> ListStacks()
    {
        return ReadCatalogue().Where(static item => item.IsStackable)
            .Select(static item => Path.GetFileNameWithoutExtension(item.PickUpPath)).ToHashSet();
    }

    private static string Print()
    {
        // The print covers the module ids of the program's assemblies and the path, time and
        // length of each content file, not the text inside. The code counts because marks and
        // constants in it also decide which names are right.
        StringBuilder text = new StringBuilder().AppendJoin(
            ' ', TypeNames.Assemblies.Select(static own => own.ManifestModule.ModuleVersionId));
        foreach (FileInfo file in Assets.Folders.SelectMany(static folder =>
            new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)))
        {
            text.Append(CultureInfo.InvariantCulture, $"{file.FullName} {file.LastWriteTimeUtc.Ticks} {file.Length}\n");
        }

        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())));
    }

    private List<string> Read()
    {
        var errors = new List<string>();
        Assets.Forget();
        // Loading writes its notes through this static property, so it is set before the first
        // load and emptied after the last. Only the item scripts get _notes handed over directly.
        NameNotes.Current = _notes;
        foreach (string name in MachineFiles.ListNames())
        {
            Try(() => Assets.Load<WorldMachineDatabase>(MachineFiles.FindPath(name)!));
        }

        foreach (string path in Assets.ListPaths(ScriptExecutor.Folder, ".txt"))
        {
            Try(() => ItemScriptReader.NoteNames(Assets.Load<TextAsset>(path)!.Text, path + ".txt", _notes));
        }

        foreach (string extension in s_texts)
        {
            foreach (string path in Assets.ListPaths("", extension))
            {
                Try(() => Assets.ReadWhole(path + extension));
            }
        }

        NameNotes.Current = null;
        Assets.Forget();
        return errors;

        // One broken file must not hide the errors of the rest, so a ContentException becomes a
        // line and reading goes on. Other exceptions pass through and end the run.
        void Try(System.Action read)
        {
            try
            {
                read();
            }
            catch (ContentException error)
            {
                errors.Add(error.Message);
            }
        }
    }

    private List<string> Compare()
    {
        Dictionary<string, HashSet<string>> given = GatherGiven();
        var errors = new List<string>();
        HashSet<string> none = new();
        HashSet<string> stacks = ListStacks();
        // A lookup gives an empty sequence for a kind that nothing uses, where a dictionary would
        // throw.
        ILookup<string, string> used = All(NameRole.Used).ToLookup(static note => note.Kind, static note => note.Name);
        foreach ((string file, List<NameNote> notes) in _notes.Files.OrderBy(static file => file.Key, StringComparer.Ordinal))
        {
            foreach (NameNote note in notes)
            {
                HashSet<string> known = given.GetValueOrDefault(note.Kind, none);
                // A name that is given but unused is reported only if it looks like a slip of one
                // that is used; without such a neighbour it is let through. An uncounted use is
                // wrong only when the item can be stacked.
                string? wrong = note.Role switch
                {
                    NameRole.Used when !known.Contains(note.Name) =>
                        $"there is no {note.Kind} '{note.Name}'{Spelling.Suggest(note.Name, known)}",
                    NameRole.UsedUncounted when stacks.Contains(note.Name) =>
                        $"'{note.Name}' can lie in stacks, and this means a whole one; say how many, such as '1 {note.Name}'",
                    NameRole.GivenToBeUsed when !used[note.Kind].Contains(note.Name)
                        && used[note.Kind].Any(name => Spelling.IsSlip(note.Name, name)) =>
                        $"nothing uses the {note.Kind} '{note.Name}'{Spelling.Suggest(note.Name, used[note.Kind])}",
                    _ => null,
                };
                if (wrong is not null)
                {
                    // ContentCheck takes this form apart again with its pattern: the start
                    // 'cave.scene:12: ' becomes the path of the file with (12) behind it, so the
                    // two colons and the number must stay. A text that already ends in a question
                    // mark gets no full stop.
                    errors.Add($"{file}:{note.Line}: {wrong}{(wrong.EndsWith('?') ? "" : ".")}");
                }
            }
        }

        return errors;
    }

    private IEnumerable<NameNote> All(params NameRole[] roles)
    {
        return _notes.Files.Values.SelectMany(static notes => notes).Where(note => roles.Contains(note.Role));
    }

    private Dictionary<string, HashSet<string>> GatherGiven()
    {
        IEnumerable<string> levels = _notes.Files.Keys.Where(static file => Path.GetExtension(file) == ".scene");
        Dictionary<string, HashSet<string>> given = All(NameRole.Given, NameRole.GivenToBeUsed)
            .Concat(GatherFromCode()).Concat(levels.SelectMany(GatherFromLevel))
            .GroupBy(static note => note.Kind).ToDictionary(
                static kind => kind.Key, static kind => kind.Select(static note => note.Name).ToHashSet());
        // Sources in _known are asked only for kinds that some Used note has, so other kinds cost
        // no listing and no reading of the catalogue. What a source gives is joined with the names
        // from content and code, not put in their place.
        foreach (string kind in _known.Keys.Intersect(All(NameRole.Used).Select(static note => note.Kind)))
        {
            given[kind] = _known[kind]().Concat(given.GetValueOrDefault(kind, [])).ToHashSet();
        }

        return given;
    }

    /// <summary>Constants that are marked.</summary>
    private static IEnumerable<NameNote> GatherFromCode()
    {
        const BindingFlags Constants = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        // Only constants count, and a marked one has to be a string, or the cast throws. The line
        // is 0 because these notes serve only as given names and don't reach a message.
        return from type in TypeNames.All
            from field in type.GetFields(Constants)
            where field.IsLiteral
            let mark = field.GetCustomAttribute<GivesNameAttribute>()
            where mark is not null
            select new NameNote(NameRole.Given, mark.Kind, (string)field.GetRawConstantValue()!, 0);
    }

    /// <summary>The names that belong to one level, wherever in its templates they stand.</summary>
    private IEnumerable<NameNote> GatherFromLevel(string level)
    {
        string name = Path.GetFileNameWithoutExtension(level);
        var files = new List<string> { level };
        // The list grows while it is walked, so templates within templates are followed too; an
        // index allows that where foreach would throw. The Contains test keeps templates that hold
        // each other from going round forever. In Valley.scene, a name Door comes out as
        // 'Valley/Door'.
        for (int i = 0; i < files.Count; i++)
        {
            foreach (NameNote note in _notes.Files.GetValueOrDefault(files[i], []))
            {
                if (note.Role == NameRole.Template && !files.Contains(note.Name))
                {
                    files.Add(note.Name);
                }
                else if (note.Role == NameRole.GivenInLevel)
                {
                    yield return note with { Name = $"{name}/{note.Name}" };
                }
            }
        }
    }
}
