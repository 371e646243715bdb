using System.Collections.Generic;
using System.IO;

namespace Emberwold.ContentBuilder;

/// <summary>Where a maker writes to, from several threads if it likes. Files that it no longer writes are removed.</summary>
public sealed class ContentOutput(string root, string folder)
{
    private readonly List<string> _written = new();

    /// <summary>The project's root, for reading text sources.</summary>
    public string ProjectRoot { get; } = root;

    public IReadOnlyList<string> Written => _written;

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
