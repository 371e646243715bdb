/*
 * Gives callers compile-time constants for the sound names that AudioManager looks up in playList.
 * PlaySound and GetClip find a clip only if AddSound has stored it under the same text. These are
 * keys and not names of clips, so for isPlaying they have to go through GetClipName first.
 */
namespace Emberwold;

public sealed partial class AudioManager
{
    /// <summary>The names of sounds, for those who play them.</summary>
    public static class SoundName
    {
        /// <summary>In no table: jumps are played as clips.</summary>
        public const string jump = "jump";
        /// <summary>
        /// The text is just the last part, "pant", without the type. If the holder's member is
        /// renamed, the text changes with it, and the key stored in playList must then change too,
        /// letter case included.
        /// </summary>
        public const string pant = nameof(PlayerSoundHolder.pant);
        public const string flashLightSwitch = nameof(PlayerSoundHolder.flashLightSwitch);
        public const string zoom = nameof(PlayerSoundHolder.zoom);
        /// <summary>
        /// A literal that differs from the constant's own name: the lookup is for "damage", and
        /// renaming the constant doesn't alter it.
        /// </summary>
        public const string physicalDamage = "damage";
        public const string openInventory = nameof(InventorySoundHolder.openInventory);
        public const string closeInventory = nameof(InventorySoundHolder.closeInventory);
        public const string wearItem = nameof(InventorySoundHolder.wearItem);
        public const string pickUpItem = nameof(InventorySoundHolder.pickUpItem);
        public const string dropItem = nameof(InventorySoundHolder.dropItem);
        public const string removeItem = nameof(InventorySoundHolder.removeItem);
        public const string unloadWeapon = nameof(InventorySoundHolder.unloadWeapon);
        public const string moveForSell = nameof(InventorySoundHolder.moveForSell);
        public const string moveForBuy = nameof(InventorySoundHolder.moveForBuy);
        public const string removeFromSell = nameof(InventorySoundHolder.removeFromSell);
        public const string removeFromBuy = nameof(InventorySoundHolder.removeFromBuy);
        public const string onShowItemProperties = nameof(InventorySoundHolder.onShowItemProperties);
        public const string onTakeAllClick = nameof(InventorySoundHolder.onTakeAllClick);
        public const string onBuyClick = nameof(InventorySoundHolder.onBuyClick);
        public const string onSellClick = nameof(InventorySoundHolder.onSellClick);
        public const string moveItem = nameof(InventorySoundHolder.moveItem);
        /// <summary>
        /// Sounds of different holders share the one playList, whose Add throws on a key that is
        /// already there, so a name can't serve in two holders at once.
        /// </summary>
        public const string howManyPopUp_onOkClick = nameof(PopUpSoundHolder.howManyPopUp_onOkClick);
        public const string actionPopUp_onCloseClick = nameof(PopUpSoundHolder.actionPopUp_onCloseClick);
        public const string onWearHelmet = nameof(ItemSoundHolder.onWearHelmet);
        public const string onRemoveHelmet = nameof(ItemSoundHolder.onRemoveHelmet);
        public const string onWearBodyArmor = nameof(ItemSoundHolder.onWearBodyArmor);
        public const string onRemoveBodyArmor = nameof(ItemSoundHolder.onRemoveBodyArmor);
        public const string onWearBoots = nameof(ItemSoundHolder.onWearBoots);
        public const string onRemoveBoots = nameof(ItemSoundHolder.onRemoveBoots);
    }
}
