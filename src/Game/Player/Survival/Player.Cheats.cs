/*
 * Sets the player's money outright to the amount read from a money cheat, then confirms it in
 * culture-independent format.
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
    }
}
