using System;
using System.IO;
using System.Text;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>A content folder for one test; the former ones are back afterwards.</summary>
public class TestContent : IDisposable
{
    private readonly string[] _former = [.. Assets.Folders];
    private readonly string _folder = Directory.CreateTempSubdirectory("emberwold-content-").FullName;

    /// <summary>Other folders may lie behind it.</summary>
    public TestContent(params string[] others)
    {
        OwnCode.Register();
        TypeNames.AddAssembly(typeof(TestContent).Assembly);
        Assets.Open([_folder, .. others]);
    }

    /// <summary>Writes a file such as "Props/Crate.object".</summary>
    public void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public void Write(string path, byte[] bytes)
    {
        Add(path, bytes);
        Assets.Forget();
    }

    public virtual void Dispose()
    {
        Assets.Open(_former);
        Directory.Delete(_folder, recursive: true);
    }

    /// <summary>For a path that nobody has asked for yet.</summary>
    protected void Add(string path, byte[] bytes)
    {
        string file = Path.Combine(_folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }
}
