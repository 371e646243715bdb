using System.Text;
using Emberwold.Engine;

namespace Emberwold.Tests;

/// <summary>The content of the game itself, with its layers, for one test, which may add to it.</summary>
public sealed class ShippedContent : TestContent
{
    private int _made;

    public ShippedContent()
        : base([.. ContentFolders.Find()])
    {
        LayerTable.ApplyProject();
    }

    /// <summary>Something as a level could have it, from its text.</summary>
    public Entity Place(string text)
    {
        string name = $"Of this test {++_made}";
        Add(name + Assets.TemplateExtension, Encoding.UTF8.GetBytes(text));
        return Assets.Load<Entity>(name)!.Copy();
    }

    public override void Dispose()
    {
        Layers.Clear();
        base.Dispose();
    }
}
