using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Threading;

namespace Emberwold.Engine;

/// <summary>
/// All that is loaded by path. A path is relative to the content folders and has no extension: "Props/Crate". What people
/// write or draw lies in the first folder; what the content builder makes lies in the last and gives way to it. Workers may ask,
/// too: one reads at a time, and what has been read is there for all without a wait.
/// </summary>
public static class Assets
{
    /// <summary>What stored template paths and scene paths begin with.</summary>
    public const string PathPrefix = "Content/Loadable/";

    internal const string SceneExtension = ".scene";
    public const string TemplateExtension = ".object";
    internal const string DataExtension = ".asset";

    /// <summary>Held while something is read, and never for longer than one template or file takes.</summary>
    internal static readonly Lock Gate = new();

    private static readonly ConcurrentDictionary<(string Path, Type Type), EngineObject> s_ready = new();

    /// <summary>Replaced as a whole: a worker may be looking through it.</summary>
    private static string[] s_folders = [];
    private static readonly ConcurrentDictionary<Type, AssetKind?> s_kinds = new();
    private static readonly Dictionary<(string Path, Type Kind), DataAsset> s_files = new();
    private static readonly Dictionary<string, IReadOnlyDictionary<string, DataAsset>> s_data = new();
    private static readonly Dictionary<string, Template> s_templates = new();
    private static readonly HashSet<string> s_openTemplates = new();
    private static Dictionary<string, Scene>? s_scenes;
    private static int s_depth;

    /// <summary>All that was loaded has been let go. Who keeps something made of it lets go as well.</summary>
    public static event Action? Forgotten;

    public static IReadOnlyList<string> Folders => s_folders;

    /// <summary>Told of each file that is about to be read, for those who ask what something was made from.</summary>
    internal static Action<string>? FileFound { get; set; }

    /// <summary>Names the content folders, the first of which wins, and forgets all that was loaded.</summary>
    public static void Open(params string[] folders)
    {
        Forget();
        s_folders = [.. folders];
    }

    /// <summary>Lets go of everything loaded; the next request reads the files anew.</summary>
    public static void Forget()
    {
        lock (Gate)
        {
            s_ready.Clear();
            s_files.Clear();
            s_data.Clear();
            s_templates.Clear();
            s_scenes = null;
        }

        Forgotten?.Invoke();
    }

    /// <summary>Lets go of the files' assets that nothing else refers to. It holds up the game for a full collection.</summary>
    public static void ReleaseUnused()
    {
        using Lock.Scope scope = Gate.EnterScope();
        KeyValuePair<(string, Type), WeakReference<DataAsset>>[] loaded =
            [.. s_files.Select(entry => KeyValuePair.Create(entry.Key, new WeakReference<DataAsset>(entry.Value)))];
        s_ready.Clear();
        s_files.Clear();
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (((string, Type) key, WeakReference<DataAsset> reference) in loaded)
        {
            if (reference.TryGetTarget(out DataAsset? asset))
            {
                s_files.TryAdd(key, asset);
            }
        }
    }

    /// <summary>
    /// A template (<see cref="Entity"/>), a component of a template, a data asset or a file such as a texture; none when
    /// there is nothing of that type at the path. Each is loaded once and shared. "Models/House#Door" is a part of a file.
    /// </summary>
    public static T? Load<T>(string path)
        where T : class
    {
        return Load(path, typeof(T)) as T;
    }

    public static EngineObject? Load(string path, Type type)
    {
        if (s_ready.TryGetValue((path, type), out EngineObject? asset) && asset != null)
        {
            return asset;
        }

        lock (Gate)
        {
            s_depth++;
            try
            {
                asset = Read(path, type);
            }
            finally
            {
                s_depth--;
            }

            // What is still being read may refer to this one, and the other way round: only then is all of it whole.
            if (s_depth == 0 && asset != null)
            {
                s_ready[(path, type)] = asset;
            }

            return asset;
        }
    }

    private static EngineObject? Read(string path, Type type)
    {
        if (type == typeof(Entity))
        {
            return LoadTemplate(path)?.Root;
        }

        if (FindKind(type) is { } kind)
        {
            return LoadFile(path, type, kind);
        }

        if (typeof(DataAsset).IsAssignableFrom(type))
        {
            return LoadData(path, type);
        }

        return LoadTemplate(path)?.Root.Get(type);
    }

    /// <summary>All of a type in a folder and below it, in the order of their paths.</summary>
    public static List<T> LoadAll<T>(string folder)
        where T : EngineObject
    {
        string[] extensions = typeof(T) == typeof(Entity) ? [TemplateExtension]
            : FindKind(typeof(T)) is { } kind ? kind.Extensions
            : typeof(DataAsset).IsAssignableFrom(typeof(T)) ? [DataExtension] : [TemplateExtension];
        var found = new List<T>();
        foreach (string path in ListPaths(folder, extensions))
        {
            if (Load<T>(path) is { } asset)
            {
                found.Add(asset);
            }
        }

        return found;
    }

    /// <summary>Paths without extension of all files in a folder and below it, sorted.</summary>
    public static IReadOnlyList<string> ListPaths(string folder, params string[] extensions)
    {
        if (!StaysInside(folder))
        {
            return [];
        }

        var paths = new SortedSet<string>(StringComparer.Ordinal);
        foreach (string root in s_folders)
        {
            string start = Path.Combine(root, folder);
            if (!Directory.Exists(start))
            {
                continue;
            }

            foreach (string file in Directory.EnumerateFiles(start, "*", SearchOption.AllDirectories))
            {
                if (extensions.Contains(Path.GetExtension(file)))
                {
                    paths.Add(Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/'));
                }
            }
        }

        return paths.ToArray();
    }

    /// <summary>
    /// The file of an asset path with one of the extensions, or none. Paths come out of saves, too, and those may come from
    /// anybody: none leads out of the content folders.
    /// </summary>
    public static string? FindFile(string path, params ReadOnlySpan<string> extensions)
    {
        if (!StaysInside(path))
        {
            return null;
        }

        foreach (string root in s_folders)
        {
            foreach (string extension in extensions)
            {
                string file = Path.Combine(root, path + extension);
                if (File.Exists(file))
                {
                    FileFound?.Invoke(file);
                    return file;
                }
            }
        }

        return null;
    }

    internal static Scene? FindScene(string nameOrPath)
    {
        using Lock.Scope scope = Gate.EnterScope();
        if (s_scenes is null)
        {
            var scenes = new Dictionary<string, Scene>();
            foreach (string path in ListPaths("", SceneExtension))
            {
                var scene = new Scene(path[(path.LastIndexOf('/') + 1)..], PathPrefix + path + SceneExtension);
                scenes[scene.Path] = scene;
                if (!scenes.TryAdd(scene.Name, scene))
                {
                    throw new ContentException($"Two scenes have the name '{scene.Name}': {scenes[scene.Name].Path}, {scene.Path}.");
                }
            }

            s_scenes = scenes;
        }

        return s_scenes.GetValueOrDefault(nameOrPath);
    }

    internal static string GetPath(Scene scene) => scene.Path[PathPrefix.Length..^SceneExtension.Length];

    internal static SceneReading ReadScene(Scene scene)
    {
        string path = GetPath(scene);
        string file = FindFile(path, SceneExtension) ?? throw new ContentException($"{scene.Path} is missing.");
        return new SceneReading(new ContentReader(File.ReadAllText(file), path + SceneExtension));
    }

    /// <summary>
    /// Reads a level, a template or a data asset to its end, as a step of the build does to see whether that can be done. Gives
    /// the roots of a level or template.
    /// </summary>
    public static IReadOnlyList<Entity> ReadWhole(string file)
    {
        string path = Path.ChangeExtension(file, null);
        switch (Path.GetExtension(file))
        {
            case TemplateExtension:
                return [Load<Entity>(path)!];
            case DataExtension:
                Load<DataAsset>(path);
                return [];
            default:
                SceneReading reading = ReadScene(FindScene(PathPrefix + file)!);
                while (reading.MoveNext())
                {
                }

                return reading.Roots;
        }
    }

    /// <summary>Whether there is a file to this path that holds a picture, model, movement or sound.</summary>
    internal static bool IsPicturedOrHeard(string path, Type type)
    {
        int mark = path.IndexOf('#');
        return mark != 0 && type.Assembly == typeof(Assets).Assembly && type != typeof(TextAsset)
            && FindKind(type) is { } kind && FindFile(mark < 0 ? path : path[..mark], kind.Extensions) is not null;
    }

    internal static Template? LoadTemplate(string path)
    {
        if (s_templates.TryGetValue(path, out Template? template))
        {
            return template;
        }

        if (FindFile(path, TemplateExtension) is not { } file)
        {
            return null;
        }

        if (!s_openTemplates.Add(path))
        {
            throw new ContentException($"{path}{TemplateExtension} contains itself.");
        }

        try
        {
            using var reader = new ContentReader(File.ReadAllText(file), path + TemplateExtension);
            template = reader.ReadTemplate(path);
            s_templates[path] = template;
            reader.Finish();
            return template;
        }
        catch
        {
            s_templates.Remove(path);
            throw;
        }
        finally
        {
            s_openTemplates.Remove(path);
        }
    }

    private static bool StaysInside(string path)
    {
        return !Path.IsPathRooted(path) && !path.Contains(':') && !path.Split('/', '\\').Contains("..");
    }

    /// <summary>None for classes that don't say it themselves: those are read from our own text.</summary>
    private static AssetKind? FindKind(Type type)
    {
        if (!s_kinds.TryGetValue(type, out AssetKind? kind))
        {
            const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly;
            bool saysIt = typeof(IFileAsset).IsAssignableFrom(type);
            s_kinds[type] = kind = saysIt ? (AssetKind?)type.GetProperty(nameof(IFileAsset.FileKind), Own)?.GetValue(null) : null;
        }

        return kind;
    }

    private static DataAsset? LoadFile(string path, Type type, AssetKind kind)
    {
        if (s_files.TryGetValue((path, type), out DataAsset? asset) && asset != null)
        {
            return asset;
        }

        int mark = path.IndexOf('#');
        if (FindFile(mark < 0 ? path : path[..mark], kind.Extensions) is not { } file)
        {
            return null;
        }

        try
        {
            asset = kind.Load(path, file);
        }
        catch (Exception error) when (error is not ContentException)
        {
            throw new ContentException($"{path}{Path.GetExtension(file)}: {error.Message}", error);
        }

        asset.Name = path[(path.LastIndexOfAny(['/', '#']) + 1)..];
        s_files[(path, type)] = asset;
        return asset;
    }

    /// <summary>"Quests/Smuggler" is the first object of its file, "Quests/Smuggler#bye" the one with that id.</summary>
    private static DataAsset? LoadData(string path, Type type)
    {
        int mark = path.IndexOf('#');
        string id = mark < 0 ? "" : path[(mark + 1)..];
        path = mark < 0 ? path : path[..mark];
        if (!s_data.TryGetValue(path, out IReadOnlyDictionary<string, DataAsset>? objects))
        {
            if (FindFile(path, DataExtension) is not { } file)
            {
                return null;
            }

            using var reader = new ContentReader(File.ReadAllText(file), path + DataExtension);
            objects = reader.ReadAssets(path[(path.LastIndexOf('/') + 1)..]);
            s_data[path] = objects;
            try
            {
                reader.Finish();
            }
            catch
            {
                s_data.Remove(path);
                throw;
            }
        }

        return objects.TryGetValue(id, out DataAsset? asset) && type.IsInstanceOfType(asset) && asset != null ? asset : null;
    }
}
