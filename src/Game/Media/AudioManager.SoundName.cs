/*
 * Gathers the strings by which sounds are asked for, so that callers needn't spell them out.
 * PlaySound puts such a string behind "Sounds/Items/" and loads the clip from there, so a value
 * has to match the name of an asset. The constant's own name plays no part in that.
 */
namespace Emberwold;

public sealed partial class AudioManager
{
    /// <summary>The names of sounds, for those who play them.</summary>
    public static class SoundName
    {
        public const string jump = "jump";
        public const string pant = "pant";
        public const string flashLightSwitch = "flashLightSwitch";
        public const string zoom = "zoom";
        /// <summary>
        /// The one value that differs from its constant's name: PlaySound looks for
        /// "Sounds/Items/damage", and PlayerSoundHolder has the same key.
        /// </summary>
        public const string physicalDamage = "damage";
        public const string openInventory = "openInventory";
        public const string closeInventory = "closeInventory";
        public const string wearItem = "wearItem";
        public const string pickUpItem = "pickUpItem";
        public const string dropItem = "dropItem";
        public const string removeItem = "removeItem";
        public const string unloadWeapon = "unloadWeapon";
        public const string moveForSell = "moveForSell";
        public const string moveForBuy = "moveForBuy";
        public const string removeFromSell = "removeFromSell";
        public const string removeFromBuy = "removeFromBuy";
        public const string onShowItemProperties = "onShowItemProperties";
        public const string onTakeAllClick = "onTakeAllClick";
        public const string onBuyClick = "onBuyClick";
        public const string onSellClick = "onSellClick";
        public const string moveItem = "moveItem";
        public const string howManyPopUp_onOkClick = "howManyPopUp_onOkClick";
        public const string actionPopUp_onCloseClick = "actionPopUp_onCloseClick";
        /// <summary>
        /// ItemSoundHolder makes its keys for these from the names of its fields, so renaming a
        /// field there parts it from the value here.
        /// </summary>
        public const string onWearHelmet = "onWearHelmet";
        public const string onRemoveHelmet = "onRemoveHelmet";
        public const string onWearBodyArmor = "onWearBodyArmor";
        public const string onRemoveBodyArmor = "onRemoveBodyArmor";
        public const string onWearBoots = "onWearBoots";
        public const string onRemoveBoots = "onRemoveBoots";
    }
}
