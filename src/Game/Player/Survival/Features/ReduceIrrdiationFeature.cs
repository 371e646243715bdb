namespace Emberwold;

/// <summary>Takes back a part of the dose that comes in. For makers of levels: see PartsYard.</summary>
public sealed class ReduceIrrdiationFeature : LastingFeature
{
    protected override string FeatureName => "radiation";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        player.RadiationHandler.Deradiate(amountPerSecond * clock.DeltaTime);
    }
}
