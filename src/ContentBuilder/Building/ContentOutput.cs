using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Emberwold.ContentBuilder;

/// <summary>
/// What a maker reads from and where it writes to, from several threads if it likes. Files that it no longer writes are removed.
/// </summary>
public sealed class ContentOutput(string root, string folder, IEnumerable<string> sources)
{
    private readonly List<string> _written = new();

    public IReadOnlyList<string> Written => _written;

    /// <summary>The full path of a source, which the maker must have named: else nobody would notice when it changes.</summary>
    public string GetSource(string relative)
    {
        return sources.Any(source => relative == source || relative.StartsWith(source + "/", StringComparison.Ordinal))
            ? Path.Combine(root, relative)
            : throw new InvalidOperationException($"'{relative}' is read, but isn't among the maker's sources.");
    }

    /// <summary>The names of the files in a folder, which needn't be a source: nothing is made of them.</summary>
    public IEnumerable<string> ListNames(string relative)
    {
        return Directory.EnumerateFiles(Path.Combine(root, relative)).Select(Path.GetFileNameWithoutExtension)!;
    }

    /// <summary>Gives the full path for a file such as "Models/Crate.glb" and makes its folder.</summary>
    public string GetPath(string relative)
    {
        string path = Path.Combine(folder, relative);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        lock (_written)
        {
            _written.Add(relative);
        }

        return path;
    }

    public void Write(string relative, byte[] bytes) => File.WriteAllBytes(GetPath(relative), bytes);

    public void Write(string relative, string text) => File.WriteAllText(GetPath(relative), text);
}
