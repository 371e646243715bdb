/*
 * Pairs clips with the strings that name them, in one holder for each kind of sound. A holder's
 * fields take the clips, and its Sound property lists them as pairs of key and clip, so that code
 * can go through any holder by way of SoundHolder. The keys are those of SoundName, except the six
 * for using items, which have no constant there. A clip reaches the list only if its field is
 * named in Sound as well.
 */
using Emberwold.Engine;

namespace Emberwold;

/// <content>The tables of named sounds, one field for each clip.</content>
public sealed partial class AudioManager
{
    /// <summary>
    /// The clip may be null, since a field that was left empty is listed all the same; whoever
    /// reads the pairs has to allow for that.
    /// </summary>
    public readonly record struct AudioPair(string Key, AudioClip? Clip);

    public abstract class SoundHolder
    {
        /// <summary>
        /// Each holder here builds a new array whenever this is read. It shows the fields as they
        /// are at that moment, and changing the array doesn't change the holder; read it once
        /// before a loop rather than at every step.
        /// </summary>
        public abstract AudioPair[] Sound { get; }
    }

    /// <summary>What the player's body and tools sound like.</summary>
    public sealed class PlayerSoundHolder : SoundHolder
    {
        public AudioClip? pant;
        public AudioClip? flashLightSwitch;
        public AudioClip? zoom;
        public AudioClip? physicalDamage;

        /// <summary>
        /// With nameof the key follows the field, so renaming a field changes the string that
        /// callers must use. The last key is written out because it differs from its field:
        /// "damage", as in SoundName.physicalDamage.
        /// </summary>
        public override AudioPair[] Sound =>
        [
            new(nameof(pant), pant),
            new(nameof(flashLightSwitch), flashLightSwitch),
            new(nameof(zoom), zoom),
            new("damage", physicalDamage),
        ];
    }

    /// <summary>Using items, by their classes, and putting on what protects.</summary>
    public sealed class ItemSoundHolder : SoundHolder
    {
        public AudioClip? useAntiradin;
        public AudioClip? useBattery;
        public AudioClip? useDrug;
        public AudioClip? useEnergy;
        public AudioClip? useFood;
        public AudioClip? useAqua;
        public AudioClip? onWearHelmet;
        public AudioClip? onRemoveHelmet;
        public AudioClip? onWearBodyArmor;
        public AudioClip? onRemoveBodyArmor;
        public AudioClip? onWearBoots;
        public AudioClip? onRemoveBoots;

        /// <summary>
        /// The first six keys are plain strings, so the compiler won't notice if an item class is
        /// renamed and its key is not. The rest follow their fields and agree with SoundName.
        /// </summary>
        public override AudioPair[] Sound =>
        [
            new("AntiradinItem", useAntiradin),
            new("BatteryItem", useBattery),
            new("DrugItem", useDrug),
            new("EnergyItem", useEnergy),
            new("FoodItem", useFood),
            new("AquaItem", useAqua),
            new(nameof(onWearHelmet), onWearHelmet),
            new(nameof(onRemoveHelmet), onRemoveHelmet),
            new(nameof(onWearBodyArmor), onWearBodyArmor),
            new(nameof(onRemoveBodyArmor), onRemoveBodyArmor),
            new(nameof(onWearBoots), onWearBoots),
            new(nameof(onRemoveBoots), onRemoveBoots),
        ];
    }

    /// <summary>Moving items between the windows.</summary>
    public sealed class InventorySoundHolder : SoundHolder
    {
        public AudioClip? openInventory;
        public AudioClip? closeInventory;
        public AudioClip? wearItem;
        public AudioClip? pickUpItem;
        public AudioClip? dropItem;
        public AudioClip? removeItem;
        public AudioClip? unloadWeapon;
        public AudioClip? moveForSell;
        public AudioClip? moveForBuy;
        public AudioClip? removeFromSell;
        public AudioClip? removeFromBuy;
        public AudioClip? onShowItemProperties;
        public AudioClip? onTakeAllClick;
        public AudioClip? onBuyClick;
        public AudioClip? onSellClick;
        public AudioClip? moveItem;

        /// <summary>
        /// These keys match the constants of SoundName letter for letter, including case.
        /// </summary>
        public override AudioPair[] Sound =>
        [
            new(nameof(openInventory), openInventory),
            new(nameof(closeInventory), closeInventory),
            new(nameof(wearItem), wearItem),
            new(nameof(pickUpItem), pickUpItem),
            new(nameof(dropItem), dropItem),
            new(nameof(removeItem), removeItem),
            new(nameof(unloadWeapon), unloadWeapon),
            new(nameof(moveForSell), moveForSell),
            new(nameof(moveForBuy), moveForBuy),
            new(nameof(removeFromSell), removeFromSell),
            new(nameof(removeFromBuy), removeFromBuy),
            new(nameof(onShowItemProperties), onShowItemProperties),
            new(nameof(onTakeAllClick), onTakeAllClick),
            new(nameof(onBuyClick), onBuyClick),
            new(nameof(onSellClick), onSellClick),
            new(nameof(moveItem), moveItem),
        ];
    }

    /// <summary>Small windows.</summary>
    public sealed class PopUpSoundHolder : SoundHolder
    {
        public AudioClip? howManyPopUp_onOkClick;
        public AudioClip? actionPopUp_onCloseClick;

        /// <summary>
        /// The underscore belongs to the key, as it does in SoundName.
        /// </summary>
        public override AudioPair[] Sound =>
        [
            new(nameof(howManyPopUp_onOkClick), howManyPopUp_onOkClick),
            new(nameof(actionPopUp_onCloseClick), actionPopUp_onCloseClick),
        ];
    }
}
