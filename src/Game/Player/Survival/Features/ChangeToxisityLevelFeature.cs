/*
 * Raises or lowers the player's toxicity each frame by the amount per second times the game
 * clock's step.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Poisons who wears it, or takes the poison out.</summary>
public sealed class ChangeToxisityLevelFeature : LastingFeature
{
    [Authored] private Type type;

    public enum Type
    {
        Add = 0,
        Remove = 1,
    }

    /// <summary>
    /// Both directions read the same entry of the item; only the type decides whether it poisons or
    /// cleanses.
    /// </summary>
    protected override string FeatureName => "chemical";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        float amount = amountPerSecond * clock.DeltaTime;
        if (type == Type.Add)
        {
            player.ToxicityHandler.AddToxicity(amount);
        }
        else
        {
            player.ToxicityHandler.Detoxicate(amount);
        }
    }
}
