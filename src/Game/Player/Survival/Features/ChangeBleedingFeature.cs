using Emberwold.Engine;

namespace Emberwold;

/// <summary>Opens wounds, or closes them.</summary>
public sealed class ChangeBleedingFeature : LastingFeature
{
    [Authored] private ChangeType type;

    public enum ChangeType
    {
        Add = 0,
        Remove = 1,
    }

    protected override string FeatureName => "bleeding";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        BleedingHandler bleeding = player.BleedingHandler;
        if (type == ChangeType.Add)
        {
            // What goes by itself comes on top, so that the level rises by the amount.
            bleeding.AddBleeding((amountPerSecond + bleeding.RemoveBleedingSpeed) * clock.RealTimeDeltaTime);
        }
        else
        {
            bleeding.RemoveBleeding(amountPerSecond * clock.RealTimeDeltaTime);
        }
    }
}
