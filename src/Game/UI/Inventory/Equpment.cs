using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the player wears, and the screen that shows it: frames for the body, and quick slots, whose things stay in the backpack.
/// The screen is open beside the backpack, a container and a trader's goods.
/// </summary>
public sealed partial class Equpment : Singleton<Equpment>
{
    public const WearTypes HandWeapons = WearTypes.LeftHand | WearTypes.RightHand;
    public const WearTypes Weapons = HandWeapons | WearTypes.AdditionalWeapon;

    private readonly List<EqupmentFrame> bodyFrame = new();
    private readonly List<EqupmentFrameQuickSelect> quickSelectFrame = new();

    /// <summary>The weapon that is being put away, and what to do once it is.</summary>
    private (IconItem Icon, Action? Done)? weaponTakeOff;

    /// <summary>A saved item is back in its frame.</summary>
    public event EventManager.IconAction? OnCreateItem;

    public event EventManager.IconWearAction? OnWearItem;

    /// <summary>
    /// An item has left its frame. A weapon is still there: whoever holds it puts it away and then calls <see
    /// cref="RemoveWeapon"/>.
    /// </summary>
    public event EventManager.IconWearAction? OnTakeOffItem;

    /// <summary>An item was thrown away straight from its frame. Its icon ends after that.</summary>
    public event EventManager.IconAction? OnDropItem;

    public IReadOnlyList<EqupmentFrame> BodyFrames => bodyFrame;

    public IReadOnlyList<EqupmentFrameQuickSelect> QuickFrames => quickSelectFrame;

    public bool CanPutOnQuickSelect => quickSelectFrame.Exists(static frame => !frame.Full);

    /// <summary>Of what is worn on the body.</summary>
    public float Weight
    {
        get
        {
            float total = 0f;
            foreach (EqupmentFrame frame in bodyFrame)
            {
                total += frame.Full ? frame.IconItem!.Item.TotalWeight : 0f;
            }

            return total;
        }
    }

    /// <summary>The slot of a mark that something is worn in one.</summary>
    public static WearTypes GetUnweared(WearTypes type) => (WearTypes)(((int)type >> 15) & ~1);

    /// <summary>Wears an item where there is room for it, in the preferred slot if that is free.</summary>
    public void AddItem(IconItem icon, bool playSound, WearTypes preferedSlot)
    {
        BaseItem item = icon.Item;
        if (FindFrame(item, preferedSlot).IfExists() is not { } frame)
        {
            return;
        }

        if (item is UsedItem used)
        {
            used.currentSlot = quickSelectFrame.FindIndex(quick => quick == frame);
        }

        item.MarkWeared(frame.WearType);
        PutOn(icon, frame);
        OnWearItem?.Invoke(icon, playSound);
    }

    /// <summary>Puts a saved item back into the frame in which it was worn. Without that it stays in the backpack.</summary>
    public void CreateItem(IconItem icon)
    {
        BaseItem item = icon.Item;
        WearTypes slot = GetUnweared(item.WearType);
        EqupmentFrame? frame = slot == WearTypes.None ? GetFreeFrame(item.WearType, WearTypes.None) : GetFrame(slot);
        if (item is UsedItem used)
        {
            frame = (uint)used.currentSlot < quickSelectFrame.Count ? quickSelectFrame[used.currentSlot] : null;
        }

        if (frame == null || frame.Full)
        {
            return;
        }

        PutOn(icon, frame);
        OnCreateItem?.Invoke(icon);
    }

    /// <summary>Takes a thing off. The callback runs once it has left its frame.</summary>
    public void RemoveItem(IconItem icon, Action? done, bool playSound)
    {
        if (icon.Item is WeaponItem)
        {
            weaponTakeOff = (icon, done);
            OnTakeOffItem?.Invoke(icon, playSound);
            return;
        }

        TakeOffItem(icon, playSound);
        done?.Invoke();
    }

    /// <summary>A weapon has been put away.</summary>
    public void RemoveWeapon(IconItem icon)
    {
        EmptyFrame(icon);
        if (weaponTakeOff is { } pending && pending.Icon == icon)
        {
            weaponTakeOff = null;
            pending.Done?.Invoke();
        }
    }

    /// <summary>For a thing that leaves the player, whatever he is doing with it.</summary>
    public void TakeOffItem(IconItem icon, bool playSound)
    {
        EmptyFrame(icon);
        OnTakeOffItem?.Invoke(icon, playSound);
    }

    /// <summary>Throws away what is worn on the body.</summary>
    public void DropItem(IconItem icon)
    {
        EmptyFrame(icon);
        icon.Item.wearState = WearState.None;
        Inventory.Instance!.MoveIcon(icon);
        OnDropItem?.Invoke(icon);
        icon.Spend();
    }

    /// <summary>Whether there is room for something with these slots.</summary>
    public bool CanPutOn(WearTypes type)
    {
        return GetFreeFrame(type, WearTypes.None) != null
            || (BaseItem.IsCompatibleWearTypes(type, WearTypes.QuickSelect) && CanPutOnQuickSelect);
    }

    /// <summary>A frame of the body that is neither full nor locked.</summary>
    public EqupmentFrame? GetFreeFrame(WearTypes mask, WearTypes prefered)
    {
        return Find(prefered).IfExists() ?? Find(mask);

        EqupmentFrame? Find(WearTypes types)
        {
            return bodyFrame.Find(frame => !frame.Full && frame.ComponentEnabled
                && BaseItem.IsCompatibleWearTypes(frame.WearType, types));
        }
    }

    /// <summary>The free frame of exactly this slot.</summary>
    public EqupmentFrame? GetFrame(WearTypes type) => bodyFrame.Find(frame => frame.WearType == type && !frame.Full);

    public bool HasSimilarQuickItemEquiped(BaseItem item)
    {
        return quickSelectFrame.Exists(frame => frame.Full && frame.IconItem!.Item.PickUpPath == item.PickUpPath);
    }

    public bool HasThisQuickItemEquiped(BaseItem item) => quickSelectFrame.Exists(frame => frame.Holds(item));

    public bool HasEquipedItem(string name)
    {
        return quickSelectFrame.Exists(Has) || bodyFrame.Exists(Has);

        bool Has(EqupmentFrame frame) => frame.Full && frame.IconItem!.Item.PickUpPath == name;
    }

    /// <summary>Marks an item that came back into the backpack as worn, if it still lies in its quick slot.</summary>
    public void TryRestore(BaseItem item)
    {
        if (HasThisQuickItemEquiped(item))
        {
            item.wearState = WearState.Player;
        }
    }

    /// <summary>The picture of a weapon that is worn, or none.</summary>
    public Sprite? GetSprite(WeaponItem weapon)
    {
        EqupmentFrame? frame = bodyFrame.Find(held => held.Full && held.IconItem!.Item.Equals(weapon));
        return frame == null ? null : frame.IconItem!.Image.Sprite;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        quickSelectFrame.AddRange(Entity.GetAllInChildren<EqupmentFrameQuickSelect>());
        bodyFrame.AddRange(Entity.GetAllInChildren<EqupmentFrame>().FindAll(static frame => !frame.IsForQuickItems));

        ItemContext.IsInQuickSlot = HasThisQuickItemEquiped;
        BindScreen();
    }

    protected override void OnRemoved()
    {
        ItemContext.IsInQuickSlot = null;
        ReleaseScreen();
    }

    private EqupmentFrame? FindFrame(BaseItem item, WearTypes preferedSlot)
    {
        if (!BaseItem.IsCompatibleWearTypes(item.WearType, WearTypes.QuickSelect))
        {
            return GetFreeFrame(item.WearType, preferedSlot);
        }

        // The same item can't lie in two slots.
        return HasThisQuickItemEquiped(item) ? null : quickSelectFrame.Find(static frame => !frame.Full);
    }

    private static void PutOn(IconItem icon, EqupmentFrame frame)
    {
        frame.SetIcon(icon);
        icon.Item.wearState = WearState.Player;
    }

    private void EmptyFrame(IconItem icon)
    {
        bodyFrame.Find(Holds).IfExists()?.RemoveIcon();
        quickSelectFrame.Find(Holds).IfExists()?.RemoveIcon();

        bool Holds(EqupmentFrame frame) => frame.Holds(icon.Item);
    }
}
