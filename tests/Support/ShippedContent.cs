using System;
using System.IO;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>
/// The content of the game itself, with its layers, for one test, which may add to it; the former one is back afterwards.
/// </summary>
public sealed class ShippedContent : IDisposable
{
    private readonly string[] _former = [.. Assets.Folders];
    private readonly string _additions = Directory.CreateTempSubdirectory("emberwold-content-").FullName;
    private int _made;

    public ShippedContent()
    {
        TypeNames.AddAssembly(typeof(Timer).Assembly);
        TypeNames.AddAssembly(typeof(ApplicationManager).Assembly);
        TypeNames.AddAssembly(typeof(ShippedContent).Assembly);
        Assets.Open([.. ContentFolders.Find(), _additions]);
        LayerTable.ApplyProject();
    }

    /// <summary>Something as a level could have it, from its text.</summary>
    public Entity Place(string text)
    {
        string name = $"Of this test {++_made}";
        File.WriteAllText(Path.Combine(_additions, name + ".object"), text);
        return Assets.Load<Entity>(name)!.Copy();
    }

    public void Dispose()
    {
        Layers.Clear();
        Assets.Open(_former);
        Directory.Delete(_additions, recursive: true);
    }
}
