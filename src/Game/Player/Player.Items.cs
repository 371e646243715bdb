using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <content>What he wears, and what he throws away.</content>
public partial class Player
{
    /// <summary>Metres a second.</summary>
    private const float ThrowSpeed = 2f;

    /// <summary>Metres that have to be free where a thing is to fly.</summary>
    private const float ThrowRoom = 1f;
    private const float ThrownRadius = 0.2f;

    /// <summary>Metres over his feet: who crouches would throw things through the floor otherwise.</summary>
    private const float LowestHand = 0.4f;

    private readonly List<BaseItem> equipment = new();
    private readonly List<ArmorFeature> armorFeatures = new();

    /// <summary>What he wears, weapons aside.</summary>
    public List<BaseItem> Equipment => equipment;

    /// <summary>
    /// Throws an item into the world: ahead of him, or else where there is room. What can't lie about stays with him.
    /// </summary>
    public void DropItem(BaseItem item)
    {
        if (GlobalMapController.IsGlobalMapLevel)
        {
            return;
        }

        if (PickUpManager.Instance.IfExists()?.GetPickUp(item).IfExists() is not { } thrown)
        {
            Log.Error($"{item.PrefabName} can't be thrown away: nothing shows it in the world.", this);
            Bag.Instance!.AddItem(item);
            return;
        }

        Throw(thrown);
        PlaySound(GetSounds(item).IfExists()?.DropSound, AudioManager.SoundName.dropItem);
        EventManager.Instance.DropItem(item);
    }

    /// <summary>Has a thing fly from his hand. Where his body is, it would be pushed metres away.</summary>
    public void Throw(PickUpItem thrown)
    {
        Vector3 hand = FPCamera.Transform.Position - Vector3.UnitY;
        hand.Y = float.Max(hand.Y, Transform.Position.Y + LowestHand);
        Vector3 way = FindFreeWay(hand);
        thrown.Transform.Position = hand + (way * 0.5f);
        if (thrown.Body != null)
        {
            thrown.Body.Velocity = way * ThrowSpeed;
            thrown.Body.AngularVelocity = Vector3.UnitY * Chance.Between(-ThrowSpeed, ThrowSpeed);
        }
    }

    private static ItemSoundProvider? GetSounds(BaseItem item)
    {
        return ObjectManager.Instance.GetTemplate(item.PickUpPath).IfExists()?.Get<ItemSoundProvider>();
    }

    private static void PlaySound(AudioClip? own, string usual)
    {
        if (own != null)
        {
            AudioManager.Instance.IfExists()?.PlaySound(own);
        }
        else
        {
            AudioManager.Instance.IfExists()?.PlaySound(usual);
        }
    }

    private static bool IsClothing(BaseItem item)
    {
        return !BaseItem.IsCompatibleWearTypes(item.WearType, Outfit.Weapons | WearTypes.QuickSelect);
    }

    /// <summary>What putting something on or off sounds like, by the slot that it is worn in.</summary>
    private static string GetWearSound(BaseItem item, bool isPutOn)
    {
        if (!IsClothing(item))
        {
            return isPutOn ? AudioManager.SoundName.wearItem : AudioManager.SoundName.removeItem;
        }

        return Outfit.GetUnweared(item.WearType) switch
        {
            WearTypes.Head => isPutOn ? AudioManager.SoundName.onWearHelmet : AudioManager.SoundName.onRemoveHelmet,
            WearTypes.Legs => isPutOn ? AudioManager.SoundName.onWearBoots : AudioManager.SoundName.onRemoveBoots,
            _ => isPutOn ? AudioManager.SoundName.onWearBodyArmor : AudioManager.SoundName.onRemoveBodyArmor,
        };
    }

    private void FollowItems()
    {
        Bag.OnDropItem += DropItem;
        Bag.OnLoaded += RebuildWeaponIndex;
        EventManager.Instance.OnUseItem += UseItem;
        if (Outfit.Instance.IfExists() is { } worn)
        {
            worn.OnCreateItem += PutOnAgain;
            worn.OnWearItem += PutOn;
            worn.OnTakeOffItem += TakeOff;
            worn.OnDropItem += ThrowOff;
        }
    }

    private void LeaveItems()
    {
        Bag.OnDropItem -= DropItem;
        Bag.OnLoaded -= RebuildWeaponIndex;
        EventManager.Instance.OnUseItem -= UseItem;
        if (Outfit.Instance.IfExists() is { } worn)
        {
            worn.OnCreateItem -= PutOnAgain;
            worn.OnWearItem -= PutOn;
            worn.OnTakeOffItem -= TakeOff;
            worn.OnDropItem -= ThrowOff;
        }
    }

    private void PutOnAgain(BaseItem item) => PutOn(item, playSound: false);

    private void PutOn(BaseItem item, bool playSound)
    {
        if (IsClothing(item))
        {
            equipment.Add(item);
            UpdateEqupmentArmor();
        }
        else if (item is WeaponItem weapon)
        {
            weaponHolder.IfExists()?.EquipWeapon(weapon, playSound);
        }

        if (playSound)
        {
            PlaySound(GetSounds(item).IfExists()?.WearSound, GetWearSound(item, isPutOn: true));
        }
    }

    /// <summary>Armour is heard however it comes off, unless it has a sound of its own.</summary>
    private void TakeOff(BaseItem item, bool playSound)
    {
        weaponHolder.IfExists()?.RemoveWeapon(item, playSound);
        Forget(item);
        AudioClip? own = GetSounds(item).IfExists()?.RemoveItem;
        if (playSound || (own == null && item is ArmorItem))
        {
            PlaySound(own, GetWearSound(item, isPutOn: false));
        }
    }

    private void ThrowOff(BaseItem item)
    {
        weaponHolder.IfExists()?.RemoveWeapon(item, playSound: false);
        Forget(item);
        DropItem(item);
    }

    private void Forget(BaseItem item)
    {
        if (equipment.RemoveAll(worn => ReferenceEquals(worn, item)) > 0)
        {
            UpdateEqupmentArmor();
        }
    }

    internal void UpdateEqupmentArmor()
    {
        int strength = 0;
        armorFeatures.Clear();
        foreach (BaseItem worn in equipment)
        {
            if (worn is ArmorItem armor)
            {
                strength += armor.Strength;
                armorFeatures.AddRange(armor.Features ?? []);
            }
        }

        Outfit.Instance!.TellArmor(strength + (int)DamageHandler.AdditionalArmor, armorFeatures);
    }

    private Vector3 FindFreeWay(Vector3 hand)
    {
        const int Ways = 8;
        for (int i = 0; i < Ways; i++)
        {
            // Ahead, then by turns to the right and the left, behind him last.
            float turn = (i + 1) / 2 * (i % 2 == 0 ? -1f : 1f) * float.Pi * 2f / Ways;
            Vector3 way = Vector3.Transform(Transform.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn));
            if (!Physics.SphereCast(hand, ThrownRadius, way, ThrowRoom, out _, itemBlockingMask))
            {
                return way;
            }
        }

        return Vector3.Zero; // it falls at his feet, or it would be behind a wall
    }
}
