using System;
using System.IO;
using System.Text;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A content folder for one test; the real one is back afterwards.</summary>
public sealed class TestContent : IDisposable
{
    private readonly string[] _former = [.. Assets.Folders];
    private readonly string _folder = Directory.CreateTempSubdirectory("emberwold-content-").FullName;

    /// <summary>The game's own content may lie behind it.</summary>
    public TestContent(bool withShipped = false)
    {
        TypeNames.AddAssembly(typeof(Timer).Assembly);
        TypeNames.AddAssembly(typeof(ApplicationManager).Assembly);
        TypeNames.AddAssembly(typeof(TestContent).Assembly);
        Assets.Open(withShipped ? [_folder, .. ContentFolders.Find()] : [_folder]);
    }

    /// <summary>Writes a file such as "Props/Crate.object".</summary>
    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public void Write(string path, byte[] bytes)
    {
        string file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
        Assets.Forget();
    }

    public void Dispose()
    {
        Assets.Open(_former);
        Directory.Delete(_folder, recursive: true);
    }
}
