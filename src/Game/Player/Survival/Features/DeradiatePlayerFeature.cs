namespace Emberwold;

/// <summary>Takes the dose out of who wears it.</summary>
public sealed class DeradiatePlayerFeature : LastingFeature
{
    protected override string FeatureName => "antiradin";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        player.RadiationHandler.Deradiate(amountPerSecond * clock.DeltaTime);
    }
}
