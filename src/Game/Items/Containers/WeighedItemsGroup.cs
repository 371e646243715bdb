using Emberwold.Engine;

namespace Emberwold;

public sealed class WeighedItemsGroup : ItemsGroup
{
    /// <summary>How likely it is beside the other groups of its set.</summary>
    [Authored] private float weight = 1f;

    public float Weight => weight;
}
