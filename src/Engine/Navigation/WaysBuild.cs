using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Emberwold.Engine;

/// <summary>
/// A step of the build: reads each level and each piece of land as the game does, without running it, and writes the cells of its
/// ways. That is done again when a file has changed that was read for it, or the code that finds the cells; a stamp names them.
/// </summary>
public sealed class WaysBuild(string root)
{
    private const string Code = "src/Engine/Navigation";

    /// <summary>What the form of things doesn't depend on.</summary>
    private static readonly string[] s_seenOnly = [".png", ".ogg", ".wav", ".ttf"];

    private readonly string _built = Path.Combine(root, "Content", "Built");
    private readonly string _stamps = Path.Combine(root, ".build", "ways");
    private readonly Dictionary<string, string> _prints = new();
    private readonly List<ContentException> _errors = new();

    /// <summary>Gives what can't be read.</summary>
    public IReadOnlyList<ContentException> Run()
    {
        Directory.CreateDirectory(_stamps);
        foreach (string path in Assets.ListPaths("", ".scene"))
        {
            RunIfChanged(path + ".scene");
        }

        foreach (string path in Assets.ListPaths("Places", Assets.TemplateExtension))
        {
            RunIfChanged(path + Assets.TemplateExtension);
        }

        return _errors;
    }

    /// <summary>The stamp's first lines are the files written, then an empty one, then those read with their prints.</summary>
    private void RunIfChanged(string path)
    {
        string stamp = Path.Combine(_stamps, path.Replace('/', '.') + ".txt");
        string[] former = File.Exists(stamp) ? File.ReadAllLines(stamp) : [];
        int gap = Array.IndexOf(former, "");
        if (gap >= 0 && former.Take(gap).All(file => File.Exists(Path.Combine(_built, file)))
            && former.Skip(gap + 1).All(line => line == Print(line[..line.IndexOf('|')])))
        {
            return;
        }

        var watch = Stopwatch.StartNew();
        var read = new SortedSet<string>(StringComparer.Ordinal);
        Assets.Forget();
        Assets.FileFound = file => read.Add(Path.GetRelativePath(root, file));
        List<string> written;
        try
        {
            written = Make(path);
        }
        catch (ContentException error)
        {
            _errors.Add(error);
            return;
        }
        finally
        {
            Assets.FileFound = null;
        }

        read.UnionWith(Directory.EnumerateFiles(Path.Combine(root, Code)).Select(file => Path.GetRelativePath(root, file)));
        IEnumerable<string> prints = read.Where(file => !s_seenOnly.Contains(Path.GetExtension(file))).Select(Print);
        File.WriteAllLines(stamp, [.. written, "", .. prints]);
        if (written.Count > 0)
        {
            Console.WriteLine($"Ways of {path}: {watch.Elapsed.TotalSeconds:0.0} s");
        }
    }

    private List<string> Make(string path)
    {
        IReadOnlyList<Entity> roots = Assets.ReadWhole(path);
        var written = new List<string>();
        foreach (NavigationSurface surface in roots.SelectMany(root => root.GetAllInChildren<NavigationSurface>(includeInactive: true)))
        {
            bool isPiece = path.EndsWith(Assets.TemplateExtension, StringComparison.Ordinal);
            if (surface.Entity.IsSelfActive && surface.IsPiece == isPiece)
            {
                string file = surface.GetFile(Path.GetFileNameWithoutExtension(path)) + WalkGridFile.Extension;
                WalkGridFile.Write(Path.Combine(_built, file), surface.FindCells(surface.IsPiece ? [surface.Entity] : roots));
                written.Add(file);
            }
        }

        return written;
    }

    private static byte[] ReadCode(string path) => Encoding.UTF8.GetBytes(string.Concat(
        File.ReadLines(path).Where(line => !line.TrimStart().StartsWith("//", StringComparison.Ordinal))));

    /// <summary>A file with its contents' print; a changed comment in code is no change.</summary>
    private string Print(string file)
    {
        if (!_prints.TryGetValue(file, out string? print))
        {
            string path = Path.Combine(root, file);
            byte[] bytes = !File.Exists(path) ? [] : Path.GetExtension(file) == ".cs" ? ReadCode(path) : File.ReadAllBytes(path);
            _prints[file] = print = $"{file}|{Convert.ToHexString(SHA256.HashData(bytes))}";
        }

        return print;
    }
}
