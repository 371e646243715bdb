namespace Emberwold;

/// <summary>What can stand in an item's features; the content builder refuses other names.</summary>
internal static class FeatureNames
{
    /// <summary>In the order in which the item's card describes them.</summary>
    public static readonly string[] All =
    [
        "antiradin", "energy", "battery", "heal", "weight", "armor", "chemical", "heat", "psycho", "radiation",
        "accuracy", "comfort", "damage", "fire rate", "ammo capacity", "caliber", "food", "water", "slowdown", "time",
        "bleeding", "fire_range", "stackable", "attachment slot",
    ];
}
