using System;

namespace Emberwold.Engine;

/// <summary>A kind of file that becomes an asset: given its asset path, with "#part" where one was asked for, and the file on disk.</summary>
public sealed class AssetKind(Func<string, string, DataAsset> load, params string[] extensions)
{
    public Func<string, string, DataAsset> Load { get; } = load;

    public string[] Extensions { get; } = extensions;
}
