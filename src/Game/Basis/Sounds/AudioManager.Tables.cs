/*
 * Turns clip fields into pairs of name and clip by reflection, so that a sound is declared once,
 * as a field. The manager holds one instance of each concrete holder and hands them to AddSound in
 * OnCreated. Reading Sound on a holder walks the fields of its own class and makes a pair of each.
 */
using System;
using System.Linq;
using System.Reflection;
using Emberwold.Engine;

namespace Emberwold;

/// <content>The tables of named sounds: one field for each clip, and its name is that of the sound.</content>
public sealed partial class AudioManager
{
    /// <summary>
    /// Clip is null where the field has none assigned; the pair is made all the same.
    /// </summary>
    public readonly record struct AudioPair(string Key, AudioClip? Clip);

    public abstract class SoundHolder
    {
        /// <summary>
        /// GetType gives the concrete holder, so this one property serves all subclasses. Each read
        /// runs the reflection again and returns a new array.
        /// </summary>
        public AudioPair[] Sound => ClassInfo.Of(GetType()).Fields.Select(authored => GetPair(authored.Info)).ToArray();

        private AudioPair GetPair(FieldInfo clip)
        {
            // The attribute wins over the field's name: useAntiradin yields "AntiradinItem", while
            // pant yields "pant".
            string name = clip.GetCustomAttribute<PlayedAsAttribute>()?.Name ?? clip.Name;
            // The cast lets null through but throws on another type, so a listed field must hold
            // an AudioClip.
            return new AudioPair(name, (AudioClip?)clip.GetValue(this));
        }
    }

    /// <summary>A sound is asked for by another name than that of its field.</summary>
    [AttributeUsage(AttributeTargets.Field)]
    private sealed class PlayedAsAttribute(string name) : Attribute
    {
        public string Name { get; } = name;
    }

    /// <summary>What the player's body and tools sound like.</summary>
    public sealed class PlayerSoundHolder : SoundHolder
    {
        public AudioClip? pant;
        public AudioClip? flashLightSwitch;
        public AudioClip? zoom;
        [PlayedAs(SoundName.physicalDamage)] public AudioClip? physicalDamage;
    }

    /// <summary>Using items, by their classes, and putting on what protects.</summary>
    public sealed class ItemSoundHolder : SoundHolder
    {
        /// <summary>
        /// With nameof the key follows a renaming of the item class, and the field can be renamed
        /// without changing it.
        /// </summary>
        [PlayedAs(nameof(AntiradinItem))] public AudioClip? useAntiradin;
        [PlayedAs(nameof(BatteryItem))] public AudioClip? useBattery;
        [PlayedAs(nameof(DrugItem))] public AudioClip? useDrug;
        [PlayedAs(nameof(EnergyItem))] public AudioClip? useEnergy;
        [PlayedAs(nameof(FoodItem))] public AudioClip? useFood;
        [PlayedAs(nameof(AquaItem))] public AudioClip? useAqua;
        /// <summary>
        /// From here on there is no attribute, so renaming a field changes the key of its sound.
        /// </summary>
        public AudioClip? onWearHelmet;
        public AudioClip? onRemoveHelmet;
        public AudioClip? onWearBodyArmor;
        public AudioClip? onRemoveBodyArmor;
        public AudioClip? onWearBoots;
        public AudioClip? onRemoveBoots;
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
    }

    /// <summary>Small windows.</summary>
    public sealed class PopUpSoundHolder : SoundHolder
    {
        /// <summary>
        /// The underscore is part of the key, "howManyPopUp_onOkClick".
        /// </summary>
        public AudioClip? howManyPopUp_onOkClick;
        public AudioClip? actionPopUp_onCloseClick;
    }
}
