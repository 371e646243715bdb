using System;

namespace Emberwold;

/// <summary>
/// What item records ask of the game around them. The records themselves know no scene and no screen: whoever has an answer
/// puts it here while it is there, and takes it away again.
/// </summary>
public static class ItemContext
{
    /// <summary>Whether one of the player's quick slots holds this very record.</summary>
    public static Func<BaseItem, bool>? IsInQuickSlot { get; set; }

    /// <summary>Whether the player has this page of such an item before him; a negative page stands for any.</summary>
    public static Func<BaseItem, int, bool>? IsReading { get; set; }

    /// <summary>The price factor of the trader whose shop is open.</summary>
    public static Func<float?>? TraderMarkup { get; set; }

    /// <summary>The price factor that the player's charisma earns.</summary>
    public static Func<float>? CharismaFactor { get; set; }
}
