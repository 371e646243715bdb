using System.Globalization;
using System.Numerics;

namespace Emberwold;

/// <summary>The codes that the cheat console knows.</summary>
public static class Cheats
{
    public const string HealthCheat = "put.vigour.trick.bramox";
    public const string DamageCheat = "put.strike.trick.bramox";
    public const string EnergyCheat = "put.vitals.trick.bramox";
    public const string MoneyCheat = "put.coins.trick.bramox";
    public const string RunSpeedCheat = "put.zip.tempo.trick.bramox";
    public const string GodmodeCheat = "put.ironman.trick.bramox";
    public const string JumpCheat = "put.leap.trick.bramox";
    public const string FPSCheat = "put.hud.trick.bramox";
    public const string OpenLocksCheat = "undo.bolts.trick.bramox";
    public const string UseTransitionCheat = "try.waygateway.trick.bramox";
    public const string OpenAllLocations = "undo.waypoints.trick.bramox";

    /// <summary>Raised with each line that is written into a console.</summary>
    public static CheatEvent OnCheatEntered { get; } = new();

    /// <summary>Whether a line is the code with one number and nothing else.</summary>
    public static bool TryRead<T>(string[] parts, string code, out T number)
        where T : struct, INumber<T>
    {
        number = T.Zero;
        return parts.Length == 2 && parts[0] == code
            && T.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out number) && T.IsFinite(number);
    }
}
