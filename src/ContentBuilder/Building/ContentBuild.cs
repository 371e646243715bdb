using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Runs the makers whose sources have changed, side by side. What a maker wrote, and from which sources, is noted in a stamp
/// file beside the content.
/// </summary>
public sealed class ContentBuild(string root)
{
    private const string BuilderFolder = "src/ContentBuilder/";

    private readonly string _folder = Path.Combine(root, "Content", "Built");
    private readonly string _stamps = Path.Combine(root, "Content", "Built", ".stamps");

    public void Run()
    {
        Directory.CreateDirectory(_stamps);
        IContentMaker[] makers = Assembly.GetExecutingAssembly().GetTypes()
            .Where(type => !type.IsAbstract && typeof(IContentMaker).IsAssignableFrom(type))
            .OrderBy(type => type.FullName, StringComparer.Ordinal)
            .Select(type => (IContentMaker)Activator.CreateInstance(type)!)
            .ToArray();
        RemoveStampsOfOthers(makers);
        Parallel.ForEach(makers, RunIfChanged);
    }

    private static void Hash(IncrementalHash hash, string name, byte[] bytes)
    {
        hash.AppendData(Encoding.UTF8.GetBytes(name));
        hash.AppendData(bytes);
    }

    private void RunIfChanged(IContentMaker maker)
    {
        string stamp = Path.Combine(_stamps, maker.Name + ".txt");
        string state = HashSources(maker.Sources.Append(BuilderFolder + "Building"));
        string[] former = File.Exists(stamp) ? File.ReadAllLines(stamp) : [];
        if (former.Length > 0 && former[0] == state && former.Skip(1).All(file => File.Exists(Path.Combine(_folder, file))))
        {
            return;
        }

        var watch = Stopwatch.StartNew();
        File.Delete(stamp);
        var output = new ContentOutput(root, _folder);
        maker.Make(output);
        foreach (string file in former.Skip(1).Except(output.Written))
        {
            File.Delete(Path.Combine(_folder, file));
        }

        File.WriteAllLines(stamp, output.Written.Distinct().Prepend(state));
        Console.WriteLine($"{maker.Name}: {output.Written.Count} files, {watch.Elapsed.TotalSeconds:0.0} s");
    }

    private void RemoveStampsOfOthers(IEnumerable<IContentMaker> makers)
    {
        foreach (string stamp in Directory.GetFiles(_stamps))
        {
            if (makers.Any(maker => maker.Name == Path.GetFileNameWithoutExtension(stamp)))
            {
                continue;
            }

            foreach (string file in File.ReadLines(stamp).Skip(1))
            {
                File.Delete(Path.Combine(_folder, file));
            }

            File.Delete(stamp);
        }
    }

    private string HashSources(IEnumerable<string> sources)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string source in sources)
        {
            string path = Path.Combine(root, source);
            if (File.Exists(path))
            {
                Hash(hash, source, File.ReadAllBytes(path));
                continue;
            }

            foreach (string file in Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                Hash(hash, Path.GetRelativePath(root, file), File.ReadAllBytes(file));
            }
        }

        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
