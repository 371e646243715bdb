/*
 * Keeps shared constants and turns a caliber into the name to show. The names are found by the
 * number of the caliber, so the array and the CALIBER enum must change together.
 */
using Emberwold.Engine;
using Emberwold.Localization;

namespace Emberwold;

/// <summary>Numbers that the whole game shares.</summary>
public static class Config
{
    /// <summary>Seconds of light in a full battery.</summary>
    public const int flashlightTime = 300;
    public const int flashlightBlinkCount = 30;
    public const int maxNPCWeight = 100;

    // Nothing in the game reads these. What they are about has its own numbers, as Player.Rules.cs for running.
    public const int maxIconSizeX = 8;
    public const int maxThrowPower = 1;
    public const int minThrowPower = 1;
    public const int minRunEnergy = 20;
    public const int itemViewDistance = 2;
    public const int crosshairViewDistance = 200;
    public const int overloadEnergyDelta = 1;
    public const int energyKit = 4;

    /// <summary>
    /// The order is that of CALIBER, from 1 on: the first entry belongs to number 1, the last to
    /// Bolt, 24.
    /// </summary>
    private static readonly string[] s_ammoNames =
    [
        "9x19", "9x18", "9x21", "9x39", "5,56x45", "5,45x39", "5,7x28", "7,62x54", "7,62x51", "7,62x39", ".45", ".223",
        "12x70", "12x76", "12,7x99", "40x105", "<en>Napalm</en><ru>Напалм</ru><pt>Napalm</pt><es>Napalm</es>",
        "<en>Arrows</en><ru>Стрелы</ru><pt>Flechas</pt><es>Flechas</es>", "Small battery", "Large battery", ".44 Magnum",
        ".357 Magnum", "40mm", "<en>Bolt</en><ru>Болты</ru><pt>Virotes</pt><es>Virotes</es>",
    ];

    public static string GetAmmoName(CALIBER caliber)
    {
        // NoAmmo (-1) gives -2 and None (0) gives -1, so both end in the logged error and an empty
        // name, as does a number above 24.
        int place = (int)caliber - 1;
        if (place >= 0 && place < s_ammoNames.Length)
        {
            string name = s_ammoNames[place];
            // Only an entry that begins with a language tag is localized. Reading the first
            // character requires that no entry is empty.
            return name[0] == '<' ? LocalizationManager.GetLocalized(name, Language.Unknown, throwOnError: false) : name;
        }

        Log.Error("Unknown caliber: " + caliber);
        return "";
    }
}
