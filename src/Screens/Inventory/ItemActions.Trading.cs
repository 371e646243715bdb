/*
 * Carries units between the player's or trader's goods and the buy and sell windows. Each transfer
 * goes through Move, which settles the number, at once or by asking, and then runs the callback
 * given here.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <content>What is chosen for a deal, and what no longer is.</content>
public static partial class ItemActions
{
    public static void MoveForBuy(IconItem icon)
    {
        Move(icon, false, AudioManager.SoundName.moveForBuy, count => UIManager.Instance!.BuyWindow.MoveItem(icon, count));
    }

    public static void RemoveFromBuy(IconItem icon)
    {
        Move(icon, false, AudioManager.SoundName.removeFromBuy, count => UIManager.Instance!.BuyWindow.RemoveItem(icon, count));
    }

    /// <summary>The trader would have it.</summary>
    public static bool CanSell(IconItem icon)
    {
        return icon.Item.wearState is WearState.AllSaleItems or WearState.Player
            && UIManager.Instance!.CurrentShopNPC.IfExists() is { } npc && npc.WouldBuyItem(icon.Item);
    }

    /// <summary>What is worn is taken off, unless some of it stays.</summary>
    public static void MoveForSale(IconItem icon)
    {
        Move(icon, false, AudioManager.SoundName.moveForSell, count =>
        {
            // Compared before MoveItem changes the stack: 5 of 5 are taken off first, while 3 of 5
            // leave the rest worn. Move plays the sound, so the taking off stays silent.
            if (count == icon.Item.Count)
            {
                EqupmentTakeOff(icon, updatePositions: false, playSound: false);
            }

            UIManager.Instance!.SellWindow.MoveItem(icon, count);
        });
    }

    /// <summary>
    /// With forceAll the player isn't asked, so Equip can go on with the icon at once.
    /// </summary>
    public static void RemoveFromSale(IconItem icon, bool forceAll)
    {
        Move(icon, forceAll, AudioManager.SoundName.removeFromSell,
            count => UIManager.Instance!.SellWindow.RemoveItem(icon, count));
    }
}
