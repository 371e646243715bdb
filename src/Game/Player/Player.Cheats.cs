/*
 * Carries out two cheats, one setting the money and one the speed at which energy falls, and
 * confirms each through reply in culture-independent number format; input that fits neither gets
 * no answer here.
 */
using System;
using System.Globalization;

namespace Emberwold;

public partial class Player
{
    private void OnCheat(string[] parts, Action<string> reply)
    {
        if (Cheats.TryRead(parts, Cheats.MoneyCheat, out int amount))
        {
            money = amount;
            reply(string.Create(CultureInfo.InvariantCulture, $"Set {amount} money amount"));
        }
        else if (Cheats.TryRead(parts, Cheats.EnergyCheat, out float speed))
        {
            energyHandler.ReduceEnergySpeed = speed;
            reply(string.Create(CultureInfo.InvariantCulture, $"Energy reduce was set to {speed}"));
        }
    }
}
