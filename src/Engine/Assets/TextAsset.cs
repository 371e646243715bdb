using System.IO;
using System.Text;

namespace Emberwold.Engine;

/// <summary>A text file of the content, or one of another kind that its reader wants as it is.</summary>
public sealed class TextAsset : DataAsset, IFileAsset
{
    public static AssetKind FileKind { get; } =
        new((path, file) => new TextAsset { Bytes = File.ReadAllBytes(file) }, ".txt", ".csv", ".glsl", ".bytes");

    public byte[] Bytes { get; private init; } = [];

    public string Text
    {
        get => new StreamReader(new MemoryStream(Bytes)).ReadToEnd();
        init => Bytes = Encoding.UTF8.GetBytes(value);
    }
}
