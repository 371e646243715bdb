using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the player wears: at most one thing in each place of his body, and in each quick slot. All of it is among what he
/// carries, too. Whoever shows the places brings them along.
/// </summary>
public class Outfit : Singleton<Outfit>
{
    public const WearTypes HandWeapons = WearTypes.LeftHand | WearTypes.RightHand;
    public const WearTypes Weapons = HandWeapons | WearTypes.AdditionalWeapon;

    private readonly List<WearSlot> bodySlots = new();
    private readonly List<WearSlot> quickSlots = new();

    /// <summary>A saved item is back in its place.</summary>
    public event EventManager.ItemAction? OnCreateItem;

    /// <summary>With whether it is to be heard.</summary>
    public event EventManager.ItemActionBool? OnWearItem;

    /// <summary>An item has left its place.</summary>
    public event EventManager.ItemActionBool? OnTakeOffItem;

    /// <summary>An item was thrown away straight from its place.</summary>
    public event EventManager.ItemAction? OnDropItem;

    /// <summary>What the armour is worth has been worked out anew: its strength, and what it protects from.</summary>
    public event Action<int, List<ArmorFeature>>? OnArmorChanged;

    public bool CanPutOnQuickSelect => quickSlots.Exists(static slot => slot.IsFree);

    /// <summary>The slot of a mark that something is worn in one.</summary>
    public static WearTypes GetUnweared(WearTypes type) => (WearTypes)(((int)type >> 15) & ~1);

    public void AddSlot(WearSlot slot) => (slot.IsQuick ? quickSlots : bodySlots).Add(slot);

    /// <summary>Wears an item where there is room for it, in the preferred slot if that is free.</summary>
    public void AddItem(BaseItem item, bool playSound, WearTypes preferedSlot)
    {
        if (FindSlot(item, preferedSlot) is not { } slot)
        {
            return;
        }

        if (item is UsedItem used)
        {
            used.currentSlot = quickSlots.IndexOf(slot);
            Log.Info($"{item} slot: {used.currentSlot}");
        }

        item.MarkWeared(slot.Type);
        PutOn(item, slot);
        OnWearItem?.Invoke(item, playSound);
    }

    /// <summary>Puts a saved item back where it was worn. Without that it stays in the backpack.</summary>
    public void CreateItem(BaseItem item)
    {
        WearTypes place = GetUnweared(item.WearType);
        WearSlot? slot = place == WearTypes.None ? GetFreeSlot(item.WearType, WearTypes.None)
            : bodySlots.Find(free => free.Type == place && free.Item is null);
        if (item is UsedItem used)
        {
            slot = (uint)used.currentSlot < quickSlots.Count ? quickSlots[used.currentSlot] : null;
        }

        if (slot is { Item: null })
        {
            PutOn(item, slot);
            OnCreateItem?.Invoke(item);
        }
    }

    /// <summary>It counts as worn until whoever asks for this says where it lies now.</summary>
    public void TakeOffItem(BaseItem item, bool playSound)
    {
        Empty(item);
        OnTakeOffItem?.Invoke(item, playSound);
    }

    /// <summary>Throws away what is worn on the body.</summary>
    public void DropItem(BaseItem item)
    {
        Empty(item);
        item.wearState = WearState.None;
        Bag.Instance!.Take(item);
        OnDropItem?.Invoke(item);
    }

    /// <summary>Whether there is room for something with these slots.</summary>
    public bool CanPutOn(WearTypes type)
    {
        return GetFreeSlot(type, WearTypes.None) is not null
            || (BaseItem.IsCompatibleWearTypes(type, WearTypes.QuickSelect) && CanPutOnQuickSelect);
    }

    /// <summary>Whether something with these slots is worn on the body at all, be there room for it or not.</summary>
    public bool HasPlaceFor(WearTypes type)
    {
        return bodySlots.Exists(slot => slot.IsOpen && BaseItem.IsCompatibleWearTypes(slot.Type, type));
    }

    public bool HasSimilarQuickItemEquiped(BaseItem item) => quickSlots.Exists(slot => slot.Item?.PickUpPath == item.PickUpPath);

    public bool HasThisQuickItemEquiped(BaseItem item) => quickSlots.Exists(slot => ReferenceEquals(slot.Item, item));

    public bool HasEquipedItem(string name)
    {
        return quickSlots.Exists(Has) || bodySlots.Exists(Has);

        bool Has(WearSlot slot) => slot.Item?.PickUpPath == name;
    }

    /// <summary>Marks an item that came back into the backpack as worn, if it still lies in its quick slot.</summary>
    public void TryRestore(BaseItem item)
    {
        if (HasThisQuickItemEquiped(item))
        {
            item.wearState = WearState.Player;
        }
    }

    public void TellArmor(int strength, List<ArmorFeature> features) => OnArmorChanged?.Invoke(strength, features);

    protected override void OnCreated()
    {
        base.OnCreated();
        ItemContext.IsInQuickSlot = HasThisQuickItemEquiped;
    }

    protected override void OnRemoved() => ItemContext.IsInQuickSlot = null;

    private static void PutOn(BaseItem item, WearSlot slot)
    {
        slot.Item = item;
        item.wearState = WearState.Player;
    }

    private WearSlot? FindSlot(BaseItem item, WearTypes preferedSlot)
    {
        if (!BaseItem.IsCompatibleWearTypes(item.WearType, WearTypes.QuickSelect))
        {
            return GetFreeSlot(item.WearType, preferedSlot);
        }

        // The same item can't lie in two slots.
        return HasThisQuickItemEquiped(item) ? null : quickSlots.Find(static slot => slot.IsFree);
    }

    /// <summary>A place of the body that is neither taken nor locked.</summary>
    private WearSlot? GetFreeSlot(WearTypes mask, WearTypes prefered)
    {
        return Find(prefered) ?? Find(mask);

        WearSlot? Find(WearTypes types)
        {
            return bodySlots.Find(slot => slot.IsFree && BaseItem.IsCompatibleWearTypes(slot.Type, types));
        }
    }

    private void Empty(BaseItem item)
    {
        foreach (List<WearSlot> slots in (List<WearSlot>[])[bodySlots, quickSlots])
        {
            if (slots.Find(slot => ReferenceEquals(slot.Item, item)) is { } slot)
            {
                slot.Item = null;
            }
        }
    }
}
