namespace Emberwold.Engine;

/// <summary>A text file of the content.</summary>
public sealed class TextAsset : DataAsset
{
    public string Text { get; init; } = "";
}
