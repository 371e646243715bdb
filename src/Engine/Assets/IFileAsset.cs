namespace Emberwold.Engine;

/// <summary>An asset that is read from files of a format of its own. Its class says which files and how.</summary>
public interface IFileAsset
{
    static abstract AssetKind FileKind { get; }
}
