using System.IO;

namespace Emberwold.Engine;

/// <summary>A text file of the content.</summary>
public sealed class TextAsset : DataAsset, IFileAsset
{
    public static AssetKind FileKind { get; } = new((path, file) => new TextAsset { Text = File.ReadAllText(file) }, ".txt", ".csv", ".glsl");

    public string Text { get; init; } = "";
}
