using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What a device does to who wears it. The item says under the feature's name how much; else the template's number counts.
/// </summary>
public abstract class WornFeature : Component, IInitializableSpecialItem
{
    /// <summary>In the item's list of features.</summary>
    protected abstract string FeatureName { get; }

    public virtual void Init(SpecialItemHolder holder)
    {
        if (holder.ItemTemplate is SpecialItem item
            && item.Infos.features.Find(feature => feature.featureName == FeatureName) is { } feature)
        {
            SetAmount(feature.featureValue);
        }
    }

    protected abstract void SetAmount(float amount);
}
