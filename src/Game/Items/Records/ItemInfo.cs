using System.Collections.Generic;

namespace Emberwold;

/// <summary>What a special item does, feature by feature, in the order of its text.</summary>
public sealed class ItemInfo
{
    public readonly List<SpecialItemFeature> features = new();

    public bool HasFeature(string feature)
    {
        foreach (SpecialItemFeature known in features)
        {
            if (known.featureName == feature)
            {
                return true;
            }
        }

        return false;
    }
}
