/*
 * Adds radiation in small steps each frame, the amount per second times the game clock's step.
 */
namespace Emberwold;

/// <summary>Gives who wears it a dose.</summary>
public sealed class IrradiatePlayerFeature : LastingFeature
{
    protected override string FeatureName => "radiation";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        player.RadiationHandler.Irradiate(amountPerSecond * clock.DeltaTime);
    }
}
