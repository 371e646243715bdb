/*
 * Holds the operations that item scripts can call, by name, and the arithmetic that spreads an
 * amount over time. ScriptExecutor compares the parameter count, then asks Understands, once when
 * a command begins; after that it calls Run each frame until the command's time is up. Run may
 * therefore parse its parameters without checking them again.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Emberwold;

public sealed partial class ScriptExecutor
{
    /// <summary>
    /// A running command is looked up here by its name, also after a saved game is restored, so
    /// renaming a key breaks saves as well as texts. Parameter counts include the time.
    /// </summary>
    private static readonly Dictionary<string, Operation> s_operations = new()
    {
        ["AddCalories"] = Spread(static (player, step) => player.HungryHandler.HungryLevel.Eat(step)),
        ["ConsumeCalories"] = Spread(static (player, step) => player.HungryHandler.HungryLevel.Burn(step)),
        ["Gidrate"] = Spread(static (player, step) => player.HungryHandler.ThirstyLevel.Eat(step)),
        ["Degidrate"] = Spread(static (player, step) => player.HungryHandler.ThirstyLevel.Burn(step)),
        ["Heal"] = Spread(static (player, step) => player.DamageHandler.Heal(step)),
        ["Irradiate"] = Spread(static (player, step) => player.RadiationHandler.Irradiate(step)),
        ["Deradiate"] = Spread(static (player, step) => player.RadiationHandler.Deradiate(step)),
        ["Toxicate"] = Spread(static (player, step) => player.ToxicityHandler.AddToxicity(step)),
        ["Detoxicate"] = Spread(static (player, step) => player.ToxicityHandler.Detoxicate(step)),
        ["AddBleeding"] = Spread(static (player, step) => player.BleedingHandler.AddBleeding(step)),
        ["RemoveBleeding"] = Spread(static (player, step) => player.BleedingHandler.RemoveBleeding(step)),
        ["AddEnergy"] = Spread(static (player, step) => player.EnergyHandler.Energy += step),
        ["ReduceEnergy"] = Spread(static (player, step) => player.EnergyHandler.Energy -= step),
        ["SetEnergyComsumingScaler"] = new(2, IsNumber, static (_, parameters, _) =>
            Player.Instance!.EnergyHandler.ConsumingRatio = Number(parameters[0])),
        ["ApplyDamage"] = new(
            3,
            static parameters => IsNumber(parameters) && Enum.TryParse<DamageInfo.DamageType>(parameters[1], out _),
            static (executor, parameters, seconds) => Player.Instance!.DamageHandler.Damage(new DamageInfo(
                executor.FindStep(parameters, seconds), null, Enum.Parse<DamageInfo.DamageType>(parameters[1])))),
    };

    /// <summary>An amount that is spread evenly over the command's time.</summary>
    private static Operation Spread(Action<Player, float> apply)
    {
        // Two parameters: the amount and the time.
        return new Operation(2, IsNumber, (executor, parameters, seconds) =>
            apply(Player.Instance!, executor.FindStep(parameters, seconds)));
    }

    /// <summary>The first argument and the time are.</summary>
    private static bool IsNumber(string[] parameters)
    {
        // Variables have been replaced by their values before this is asked, so a name still
        // standing here is one that the script doesn't define, and is refused.
        return float.TryParse(parameters[0], NumberStyles.Float, CultureInfo.InvariantCulture, out _)
            && float.TryParse(parameters[^1], NumberStyles.Float, CultureInfo.InvariantCulture, out _);
    }

    /// <summary>
    /// The invariant culture makes 0.5 read the same whatever the language of the system.
    /// </summary>
    private static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>This frame's part of the amount. Treatments that run side by side share their effect.</summary>
    private float FindStep(string[] parameters, float seconds)
    {
        // Treatments in a pause count as well. With two under way, Heal(40):10 gives 40 / 2 / 10 *
        // 0.5 = 1 in a frame of half a second; alone it would give 2.
        float amount = Number(parameters[0]) / scripts.Count;
        float time = Number(parameters[^1]);
        // A time of zero gives the whole amount at once, in the single frame that such a command
        // lasts.
        return time > 0f ? amount / time * seconds : amount;
    }

    private sealed record Operation(
        int ParameterCount, Predicate<string[]> Understands, Action<ScriptExecutor, string[], float> Run);
}
