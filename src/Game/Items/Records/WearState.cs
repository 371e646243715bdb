namespace Emberwold;

/// <summary>Where an item lies. Stored as a number.</summary>
public enum WearState
{
    None = 0,

    /// <summary>Worn or held by the player.</summary>
    Player = 1,

    Inventory = 2,

    /// <summary>In the window of an open container.</summary>
    Bag = 3,

    /// <summary>A trader's goods.</summary>
    AllBuyItems = 4,

    /// <summary>A trader's goods that the player has chosen.</summary>
    ItemsForBuy = 5,

    /// <summary>The player's goods beside a trader's.</summary>
    AllSaleItems = 6,

    /// <summary>The player's goods chosen for sale.</summary>
    ItemsForSale = 7,
}
