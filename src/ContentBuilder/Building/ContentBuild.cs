/*
 * Brings the built content up to date. Run finds the makers by reflection and lets RunIfChanged
 * compare each one's hash from GetState with the first line of its stamp; the other lines name the
 * files it wrote. Once all makers are done, Tidy reads every stamp to find files with two owners
 * or none. Unknown templates are looked for last.
 */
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
/// Runs the makers whose code or sources have changed, side by side. What a maker wrote, and from which state of them, is
/// noted in a stamp file beside the content.
/// </summary>
public sealed class ContentBuild(string root)
{
    /// <summary>Made by a step of the build that follows this one.</summary>
    private const string Ways = "Ways/";

    private readonly string _folder = Path.Combine(root, "Content", "Built");
    private readonly string _stamps = Path.Combine(root, "Content", "Built", ".stamps");

    public void Run()
    {
        // This makes the content folder as well, since the stamps lie inside it.
        Directory.CreateDirectory(_stamps);
        IContentMaker[] makers = Assembly.GetExecutingAssembly().GetTypes()
            .Where(type => !type.IsAbstract && typeof(IContentMaker).IsAssignableFrom(type))
            .OrderBy(type => type.FullName, StringComparer.Ordinal)
            .Select(type => (IContentMaker)Activator.CreateInstance(type)!)
            .ToArray();
        // The call returns only when all makers have finished, so Tidy finds a stamp for each. If
        // one throws, Run ends here and nothing is tidied.
        Parallel.ForEach(makers, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, RunIfChanged);
        Tidy(makers);
        SourceException[] errors = ThingList.FindUnknownTemplates(root).ToArray();
        if (errors.Length > 0)
        {
            throw new AggregateException(errors);
        }
    }

    private static void Hash(IncrementalHash hash, string name, byte[] bytes)
    {
        hash.AppendData(Encoding.UTF8.GetBytes(name));
        hash.AppendData(bytes);
    }

    private string GetStamp(IContentMaker maker) => Path.Combine(_stamps, maker.Name + ".txt");

    private void RunIfChanged(IContentMaker maker)
    {
        string stamp = GetStamp(maker);
        string state = GetState(maker);
        string[] former = File.Exists(stamp) ? File.ReadAllLines(stamp) : [];
        // A missing output also makes the maker run again, even when its state is the same.
        if (former.Length > 0 && former[0] == state && former.Skip(1).All(file => File.Exists(Path.Combine(_folder, file))))
        {
            return;
        }

        var watch = Stopwatch.StartNew();
        // The stamp goes before the work starts: if Make throws halfway, none is left and the next
        // build runs the maker again.
        File.Delete(stamp);
        var output = new ContentOutput(root, _folder, maker.Sources);
        maker.Make(output);
        // A maker may write a file twice. Without Distinct, Tidy would take the second mention for
        // a conflict.
        File.WriteAllLines(stamp, output.Written.Distinct().Prepend(state));
        Console.WriteLine($"{maker.Name}: {output.Written.Count} files, {watch.Elapsed.TotalSeconds:0.0} s");
    }

    /// <summary>
    /// Removes what no maker writes any more. That waits until all have run, because a file may have moved from one to another.
    /// </summary>
    private void Tidy(IContentMaker[] makers)
    {
        var owners = new Dictionary<string, string>();
        foreach (IContentMaker maker in makers)
        {
            // The stamps lie in the folder that is swept below, so they need owners too. Add
            // throws if two makers share a name, and with it a stamp.
            owners.Add(".stamps/" + maker.Name + ".txt", maker.Name);
            foreach (string file in File.ReadLines(GetStamp(maker)).Skip(1))
            {
                if (!owners.TryAdd(file, maker.Name))
                {
                    // The file holds what the last of the two wrote. Without their stamps both run
                    // again next time, so the one that keeps the file writes it anew.
                    File.Delete(GetStamp(maker));
                    File.Delete(GetStamp(makers.First(other => other.Name == owners[file])));
                    throw new InvalidOperationException($"{owners[file]} and {maker.Name} both make '{file}'.");
                }
            }
        }

        foreach (string path in Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories))
        {
            // Stamps hold paths as makers wrote them, with forward slashes; on Windows the
            // separators must be changed to match.
            string file = Path.GetRelativePath(_folder, path).Replace('\\', '/');
            if (!owners.ContainsKey(file) && !file.StartsWith(Ways, StringComparison.Ordinal))
            {
                File.Delete(path);
            }
        }
    }

    /// <summary>
    /// The hash covers the maker's code, its facts, and the path and bytes of each source file, so
    /// a renamed source counts as a change.
    /// </summary>
    private string GetState(IContentMaker maker)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        Hash(hash, CodePrint.Of(maker.GetType()), Encoding.UTF8.GetBytes(maker.Facts));
        foreach (string source in maker.Sources)
        {
            string path = Path.Combine(root, source);
            if (File.Exists(path))
            {
                Hash(hash, source, File.ReadAllBytes(path));
                continue;
            }

            // The file system promises no order, so the files are sorted to give the same hash
            // each time. A source that is neither file nor folder throws here.
            foreach (string file in Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                Hash(hash, Path.GetRelativePath(root, file), File.ReadAllBytes(file));
            }
        }

        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
