/*
 * Raises the player's energy each frame, or drains it only while he runs and really moves, scaled
 * by the game clock's step.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Gives breath, or makes running harder.</summary>
public sealed class ChangeStaminaFeature : LastingFeature
{
    [Authored] private Type type;

    public enum Type
    {
        Reduce = 0,
        Add = 1,
    }

    protected override string FeatureName => "energy";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        float amount = amountPerSecond * clock.DeltaTime;
        if (type == Type.Add)
        {
            player.EnergyHandler.ChangeEnergy(player.EnergyHandler.Energy + amount);
        }
        else if (player.FPPlayer.Run.Active && player.FPController.Velocity.LengthSquared() > 0f)
        {
            // Only subtracts; the clamp to 0 and the notice to the player come with the next
            // ChangeEnergy.
            player.EnergyHandler.UseEnergy(amount);
        }
    }
}
