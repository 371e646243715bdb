/*
 * Heals in small steps each frame, so the amount per second holds whatever the frame rate.
 */
namespace Emberwold;

/// <summary>Heals who wears it.</summary>
public sealed class HealPlayerFeature : LastingFeature
{
    protected override string FeatureName => "heal";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        player.DamageHandler.Heal(amountPerSecond * clock.DeltaTime);
    }
}
