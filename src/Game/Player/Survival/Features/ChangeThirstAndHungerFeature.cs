/*
 * Moves one of the player's two needs a little each frame, through the same Burn and Eat that keep
 * its level in range and its quarter up to date.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Makes hungry or thirsty, or feeds.</summary>
public sealed class ChangeThirstAndHungerFeature : LastingFeature
{
    [Authored] private Effect effect;
    [Authored] private Type type;

    public enum Effect
    {
        Add = 0,
        Remove = 1,
    }

    public enum Type
    {
        Thirst = 0,
        Hunger = 1,
    }

    /// <summary>
    /// The item's value is looked up under this name, so the chosen need also decides which entry
    /// counts.
    /// </summary>
    protected override string FeatureName => type == Type.Hunger ? "food" : "water";

    protected override void Apply(Player player, float amountPerSecond, TimeCounter clock)
    {
        HungryHandler.Hungry need = type == Type.Hunger ? player.HungryHandler.HungryLevel : player.HungryHandler.ThirstyLevel;
        float amount = amountPerSecond * clock.DeltaTime;
        if (effect == Effect.Add)
        {
            need.Burn(amount);
        }
        else
        {
            need.Eat(amount);
        }
    }
}
