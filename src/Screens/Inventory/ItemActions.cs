using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What can be done with an icon, wherever it lies: the state of its item says where. Whatever moves units from one list to
/// another goes through <see cref="Move"/>.
/// </summary>
public static partial class ItemActions
{
    /// <summary>The list that the player's own things are in now.</summary>
    private static CellHolder OwnList
    {
        get => UIManager.Instance!.ShopActive ? UIManager.Instance.SellWindow.AllItems : Inventory.Instance!.Grid;
    }

    /// <summary>Lights up the icon and what belongs to it, or nothing any more.</summary>
    public static void ChangeItemBacklight(IconItem icon, bool state)
    {
        CellHolder.HideAllHighlights();
        if (state)
        {
            UIManager.Instance!.SetItemBacklight(icon);
        }
    }

    /// <summary>Wears it, or puts it into a quick slot, wherever it was.</summary>
    public static void Equip(IconItem icon, WearTypes prefferedSlot)
    {
        if (icon.Item.IsWeared)
        {
            EqupmentTakeOff(icon, updatePositions: true, playSound: true);
        }
        else if (icon.Item.wearState == WearState.Bag)
        {
            BagTake(icon, takeAll: true);
        }
        else if (icon.Item.wearState == WearState.ItemsForSale)
        {
            RemoveFromSale(icon, forceAll: true);
        }

        // A stack may have joined one of its kind.
        if (icon.IsSpent)
        {
            string name = icon.Item.PrefabName;
            icon = OwnList.Icons.Find(held => held.Item.PrefabName == name)!;
        }

        ChangeItemBacklight(icon, false);
        Outfit.Instance!.AddItem(icon.Item, playSound: true, prefferedSlot);
    }

    /// <summary>
    /// Takes off what is worn. It goes back among the player's things, unless the caller has another place for it.
    /// </summary>
    public static void EqupmentTakeOff(IconItem icon, bool updatePositions, bool playSound)
    {
        if (!icon.Item.IsWeared)
        {
            return;
        }

        ChangeItemBacklight(icon, false);
        Outfit.Instance!.TakeOffItem(icon.Item, playSound);
        icon.Item.wearState = OwnList.HolderWear;
        if (updatePositions && icon.PlacedIn == null)
        {
            OwnList.SetItemPosition(icon);
        }
    }

    /// <summary>Out of the open container.</summary>
    public static void BagTake(IconItem icon, bool takeAll)
    {
        Move(icon, takeAll, AudioManager.SoundName.moveItem, count => DropBag.Instance!.RemoveItemToInventory(icon, count));
    }

    /// <summary>Into the open container, or to the ground beside one that would lose it.</summary>
    public static void MoveFromInventoryToDropBag(IconItem icon)
    {
        if (DropBag.Instance!.Box.IfExists() is { KeepsThings: false })
        {
            DropItem(icon);
            return;
        }

        Move(icon, false, AudioManager.SoundName.moveItem, count =>
        {
            if (count == icon.Item.Count)
            {
                EqupmentTakeOff(icon, updatePositions: false, playSound: true);
            }

            DropBag.Instance!.AddItemFromInventory(icon, count);
        });
    }

    /// <summary>
    /// Only what he has on him can be thrown away, and nothing that somebody waits for. On the world map it would be gone.
    /// </summary>
    public static bool CanDrop(IconItem icon)
    {
        return icon.Item.wearState is WearState.Player or WearState.Inventory && !icon.Item.IsQuestItem
            && !UIManager.Instance!.ShopActive && !GlobalMapController.IsGlobalMapLevel;
    }

    /// <summary>Throws it into the world.</summary>
    public static void DropItem(IconItem icon)
    {
        if (!CanDrop(icon))
        {
            return;
        }

        if (icon.Item.IsWeared && !icon.Item.IsQuickSlotWeared)
        {
            ChangeItemBacklight(icon, false);
            Outfit.Instance!.DropItem(icon.Item);
        }
        else
        {
            Move(icon, false, null, count => Inventory.Instance!.DropItem(icon.Item, count, fullyRemove: false));
        }
    }

    /// <summary>Uses one unit of what can be used.</summary>
    public static void UseItem(IconItem icon)
    {
        if (icon.Item is UsedItem { Count: > 0 } used)
        {
            used.UseItem();
            if (used.Count < 1)
            {
                CellHolder.HideAllHighlights();
            }
        }
    }

    /// <summary>Loads a weapon from a stack of cartridges; false when none fit.</summary>
    public static bool ReloadWeapon(IconItem icon, IconItem ammo)
    {
        if (icon.Item is not WeaponItem weapon || ammo.Item is not AmmoItem stack || !weapon.TryReload(stack))
        {
            return false;
        }

        PlayUnloadSound(icon);
        if (stack.Count < 1)
        {
            DestroyItem(ammo);
        }

        CellHolder.WeighAll();
        return true;
    }

    /// <summary>Fills the magazine with what is in it already, and takes that from nobody.</summary>
    public static void ReloadWeapon(IconItem icon)
    {
        (icon.Item as WeaponItem)?.SetFullAmmo();
        CellHolder.WeighAll();
    }

    /// <summary>Unloads a weapon into a stack or, without one, among the player's things; false when that can't be.</summary>
    public static bool UnloadWeapon(IconItem icon, BaseItem? target)
    {
        if (icon.Item is not WeaponItem { Ammo: { Count: > 0 } loaded } weapon
            || (target is not null && loaded.PrefabName != target.PrefabName))
        {
            return false;
        }

        AmmoItem unloaded = weapon.Unload()!;
        if (target is not null)
        {
            target.Count += unloaded.Count;
        }
        else if (UIManager.Instance!.ShopActive)
        {
            OwnList.CreateItem(unloaded, countWeight: false);
        }
        else
        {
            Inventory.Instance!.AddItem(unloaded);
        }

        PlayUnloadSound(icon);
        CellHolder.WeighAll();
        return true;
    }

    /// <summary>Ends an icon whose units are used up, in whatever list it lies.</summary>
    public static void DestroyItem(IconItem icon)
    {
        if (icon.Item.wearState is WearState.Inventory or WearState.Player)
        {
            Inventory.Instance!.Take(icon.Item);
        }
        else if (icon.Item.wearState == WearState.Bag)
        {
            DropBag.Instance!.Box!.Take(icon.Item);
        }
        else if (icon.PlacedIn != null)
        {
            icon.PlacedIn.DeleteIcon(icon);
        }
    }

    /// <summary>The weapon's own one, or the usual one.</summary>
    private static void PlayUnloadSound(IconItem icon)
    {
        Entity? template = ObjectManager.Instance.GetTemplate(icon.Item.PickUpPath);
        PlayOwn(template.IfExists()?.Get<ItemSoundProvider>().IfExists()?.UnloadSound, AudioManager.SoundName.unloadWeapon);
    }

    private static void Play(string? sound)
    {
        if (sound is not null)
        {
            AudioManager.Instance.IfExists()?.PlaySound(sound);
        }
    }

    /// <summary>
    /// Moves all units, or asks how many. Until the answer comes the stack may have shrunk, moved or gone: it is looked at anew.
    /// </summary>
    private static void Move(IconItem icon, bool all, string? sound, Action<int> move)
    {
        if (all || !icon.Item.IsStackable || icon.Item.Count < 2)
        {
            ChangeItemBacklight(icon, false);
            move(icon.Item.Count);
            Play(sound);
            return;
        }

        WearState from = icon.Item.wearState;
        UIManager.Instance!.ShowSelectWindow(icon, (stack, count) =>
        {
            ChangeItemBacklight(icon, false);
            if (stack.Item.wearState == from)
            {
                move(Math.Min(count, stack.Item.Count));
                Play(sound);
            }
        });
    }
}
