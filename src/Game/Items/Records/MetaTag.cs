using Emberwold.Engine;

namespace Emberwold;

/// <summary>A tag that items can carry, as an asset to choose from: the tag's text is the asset's name.</summary>
public sealed class MetaTag : DataAsset
{
    [Authored] private string category = "General";

    public string Category => category;
}
