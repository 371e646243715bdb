using System.Collections.Generic;
using System.IO;
using System.Linq;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>
/// The files in which machines and facts are written. A name finds its file in any of the folders and is the id of what the file
/// holds, also in saves, so no two files have the same.
/// </summary>
internal static class MachineFiles
{
    public const string Quest = ".quest";
    public const string Talk = ".talk";
    public const string TalkFolder = "_Emberwold/Dialogues/";

    private const string Facts = ".facts";
    private const string Machine = ".machine";

    private static readonly MachineKind[] s_kinds =
    [
        new("World machine databases/", Facts, static (name, text, _) => new MachineFile(name, Facts, text)),
        new("_Emberwold/State machines/", Machine, static (name, text, texts) =>
            new MachineReader(name, Machine, text, texts, new StateMachine(), "machine")),
        new("_Emberwold/Quests/", Quest, static (name, text, texts) => new QuestReader(name, text, texts)),
        new(TalkFolder, Talk, static (name, text, texts) => new TalkReader(name, text, texts)),
    ];

    private static readonly Dictionary<string, MachineFile> s_open = new();

    static MachineFiles()
    {
        Assets.Forgotten += s_open.Clear;
    }

    /// <summary>What may hold facts. A machine that has none is a database without variables.</summary>
    public static AssetKind FactsKind { get; } = new(
        static (path, file) => Open(path, file).Facts, [.. s_kinds.Select(static kind => kind.Extension)]);

    public static AssetKind MachinesKind { get; } = new(
        LoadMachine, [.. s_kinds.Select(static kind => kind.Extension).Where(static extension => extension != Facts)]);

    /// <summary>For a class of machines with files of its own.</summary>
    public static StateMachine LoadMachine(string path, string file) => ((MachineReader)Open(path, file)).Machine;

    /// <summary>The path of a file by its name, or none.</summary>
    public static string? FindPath(string name)
    {
        string? found = null;
        foreach (MachineKind kind in s_kinds)
        {
            if (Assets.FindFile(kind.Folder + name, kind.Extension) is null)
            {
                continue;
            }

            found = found is null ? kind.Folder + name
                : throw new ContentException(
                    $"Error adding database {name}: {kind.Folder}{name} needs another name, there is {found} already.");
        }

        return found;
    }

    /// <summary>The names of all files, folder by folder.</summary>
    public static IEnumerable<string> ListNames()
    {
        return s_kinds.SelectMany(static kind => Assets.ListPaths(kind.Folder, kind.Extension)).Select(GetName);
    }

    /// <summary>Files may speak of one another in a circle: each is there before its steps are read.</summary>
    private static MachineFile Open(string path, string file)
    {
        string name = GetName(path);
        if (s_open.TryGetValue(name, out MachineFile? known))
        {
            return known;
        }

        string extension = Path.GetExtension(file);
        var texts = new MachineTexts(name, Assets.FindFile(path, ".texts"));
        MachineFile opened = s_kinds.First(kind => kind.Extension == extension).Read(name, File.ReadAllText(file), texts);
        s_open.Add(name, opened);
        try
        {
            opened.ReadSteps();
            return opened;
        }
        catch
        {
            s_open.Remove(name);
            throw;
        }
    }

    private static string GetName(string path) => path[(path.LastIndexOf('/') + 1)..];
}
