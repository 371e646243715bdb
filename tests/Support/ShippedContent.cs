using System;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>The content of the game itself, with its layers, for one test; the former one is back afterwards.</summary>
public sealed class ShippedContent : IDisposable
{
    private readonly string[] _former = [.. Assets.Folders];

    public ShippedContent()
    {
        TypeNames.AddAssembly(typeof(Timer).Assembly);
        TypeNames.AddAssembly(typeof(ApplicationManager).Assembly);
        Assets.Open(ContentFolders.Find());
        LayerTable.ApplyProject();
    }

    public void Dispose()
    {
        Layers.Clear();
        Assets.Open(_former);
    }
}
