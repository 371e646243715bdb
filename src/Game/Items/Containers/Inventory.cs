using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the player carries, worn things included, and the window that shows it. Each record has one icon in the grid's list, and
/// at most one frame of the <see cref="Equpment"/>. It outlives the levels.
/// </summary>
public partial class Inventory : ItemHolder
{
    [Authored] private CellHolder cellHolder = null!;

    private bool hasIcons;

    /// <summary>
    /// An item came into the backpack: picked up, given, or taken out of a container. Of a part of a stack, that part.
    /// </summary>
    public static event EventManager.ItemAction? OnAddItem;

    /// <summary>An item was thrown into the world.</summary>
    public static event EventManager.ItemAction? OnDropItem;

    /// <summary>An item is gone for good. Of a part of a stack, the record that keeps the rest.</summary>
    public static event EventManager.ItemAction? OnRemoveItem;

    /// <summary>A saved item is back.</summary>
    public static event EventManager.ItemAction? OnItemLoaded;

    /// <summary>The player's backpack; none before he is in a level.</summary>
    public static Inventory? Instance { get; private set; }

    public CellHolder Grid => cellHolder;

    /// <summary>Something new, without an icon. A stack joins one of its kind.</summary>
    public override void AddItem(BaseItem item) => CreateIcon(item, countWeight: true);

    /// <inheritdoc cref="AddItem"/>
    public void CreateIcon(BaseItem item, bool countWeight)
    {
        LoadIcons();
        if (!hasIcons)
        {
            StartRoutine(CreateWhenReady(item, countWeight));
            return;
        }

        bool isPart = item.IsStackable && Items.Exists(held => held.PickUpPath == item.PickUpPath);
        if (!isPart)
        {
            base.AddItem(item);
        }

        cellHolder.CreateItem(item, countWeight);
        OnAddItem?.Invoke(item);
    }

    /// <summary>Takes in an icon that another list has released.</summary>
    public void AddIcon(IconItem icon, bool countWeight)
    {
        BaseItem held = cellHolder.AddIcon(icon, countWeight);
        if (ReferenceEquals(held, icon.Item))
        {
            Items.Add(held);
        }

        OnAddItem?.Invoke(held);
    }

    /// <summary>
    /// Units leave: all of them for a count below 1. They vanish, as when given away, or else are thrown into the world.
    /// </summary>
    public void DropItem(IconItem icon, int count, bool fullyRemove)
    {
        BaseItem item = icon.Item;
        EventManager.ItemAction? tell = fullyRemove ? OnRemoveItem : OnDropItem;
        if (item.IsStackable && count > 0 && count < item.Count)
        {
            item.Count -= count;
            cellHolder.RecalculateWeight();
            tell?.Invoke(fullyRemove ? item : TakePart(item, count));
            return;
        }

        MoveIcon(icon);
        icon.Spend();
        item.wearState = WearState.None;
        tell?.Invoke(item);
    }

    /// <summary>Takes an item away as a whole.</summary>
    public void RemoveItemFromInventory(BaseItem item)
    {
        LoadIcons();
        if (FindIcon(held => ReferenceEquals(held, item)).IfExists() is { } icon)
        {
            DropItem(icon, 0, fullyRemove: true);
        }
        else
        {
            Log.Error("Can't find icon for item", this);
        }
    }

    /// <summary>Takes away the first item of the kind whose tags satisfy the filter.</summary>
    public void Remove(BaseItem item, string filter)
    {
        LoadIcons();
        if (FindIcon(held => held.Equals(item) && TagLogicParser.Evaluate(filter, held.Meta.Tags)).IfExists() is { } icon)
        {
            DropItem(icon, 0, fullyRemove: true);
        }
    }

    /// <summary>Takes away units of the first item of the kind.</summary>
    public void Remove(BaseItem item, int count)
    {
        LoadIcons();
        if (count > 0 && FindIcon(held => held.Equals(item)).IfExists() is { } icon)
        {
            DropItem(icon, count, fullyRemove: true);
        }
    }

    /// <summary>Lets an icon go to another list, or to its end. What is worn is taken off.</summary>
    public void MoveIcon(IconItem icon)
    {
        if (icon.Item.IsWeared)
        {
            Equpment.Instance!.TakeOffItem(icon, playSound: false);
        }

        Items.RemoveAll(held => ReferenceEquals(held, icon.Item));
        cellHolder.ReleaseIcon(icon);
        cellHolder.RecalculateWeight();
    }

    /// <summary>Ends the icon of something that has been used up.</summary>
    public void DestroyEmptyItem(IconItem icon)
    {
        MoveIcon(icon);
        icon.Spend();
    }

    public void RemoveAllEmptyIcons()
    {
        foreach (IconItem icon in cellHolder.Icons.FindAll(static icon => icon.Item.Count < 1))
        {
            DestroyEmptyItem(icon);
        }
    }

    /// <summary>All icons. They can be taken over, which leaves here only what has none.</summary>
    public List<IconItem> GetIcons(bool clearHolderAndCell)
    {
        LoadIcons();
        var icons = new List<IconItem>(cellHolder.Icons);
        if (clearHolderAndCell)
        {
            cellHolder.Clear();
            icons.ForEach(icon => Items.Remove(icon.Item));
        }

        return icons;
    }

    /// <summary>Takes back icons that <see cref="GetIcons"/> gave away. Stacks that were parted join.</summary>
    public void AddIcons(List<IconItem> icons)
    {
        foreach (IconItem icon in icons)
        {
            BaseItem item = icon.Item;
            if (item.wearState == WearState.Player && !BaseItem.IsCompatibleWearTypes(item.WearType, WearTypes.QuickSelect))
            {
                cellHolder.Icons.Add(icon);
                Items.Add(item);
            }
            else if (ReferenceEquals(cellHolder.AddIcon(icon, countWeight: false), item))
            {
                Items.Add(item);
                Equpment.Instance!.TryRestore(item);
            }
        }

        cellHolder.RecalculateWeight();
    }

    public bool HasItem(BaseItem item) => Items.Contains(item);

    public bool HasItem(string prefabName) => GetItem(prefabName) is not null;

    /// <summary>The first item with that pick-up path, or none.</summary>
    public BaseItem? GetItem(string prefabName) => Items.Find(held => held.PickUpPath == prefabName);

    /// <summary>The cartridges that the weapon takes, or none.</summary>
    public IconItem? GetAmmoIcon(WeaponItem weapon) => FindIcon(held => held.Equals(weapon.Ammo));

    public int GetAmmoCount(WeaponItem weapon) => GetAmmoIcon(weapon).IfExists()?.Item.Count ?? 0;

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != null)
        {
            Objects.Destroy(Entity);
            return;
        }

        Instance = this;
        cellHolder.OnUpdateWeight = UpdateWeight;
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnPickUpItem += AddItem;
        EventManager.Instance.OnUseItem += RemoveEmptyIcon;
        EventManager.Instance.OnAmmoChanged += OnAmmoAmountChanged;
        EventManager.Instance.OnLevelReloadStart += RemoveIcons;
        EventManager.Instance.OnLevelReloadEnd += MakeRestart;
        EventManager.Instance.OnInventoryAccessStateChanged += OnInventoryAccessStateChanged;
        EventManager.Instance.OnPreviewStateChanged += OnPreviewStateChanged;
    }

    protected override void OnStarted()
    {
        SetActive(false);
        StartRoutine(LoadWhenReady());
    }

    protected override void OnDisabled()
    {
        EventManager.Instance.OnPickUpItem -= AddItem;
        EventManager.Instance.OnUseItem -= RemoveEmptyIcon;
        EventManager.Instance.OnAmmoChanged -= OnAmmoAmountChanged;
        EventManager.Instance.OnLevelReloadStart -= RemoveIcons;
        EventManager.Instance.OnLevelReloadEnd -= MakeRestart;
        EventManager.Instance.OnInventoryAccessStateChanged -= OnInventoryAccessStateChanged;
        EventManager.Instance.OnPreviewStateChanged -= OnPreviewStateChanged;
    }

    /// <summary>A new player's item database may still be on its way, where he begins in the middle of a level.</summary>
    private IEnumerator<Wait> CreateWhenReady(BaseItem item, bool countWeight)
    {
        yield return Wait.NextFrame;
        yield return Wait.For(WaitForDatabaseIsReady());
        CreateIcon(item, countWeight);
    }

    private static BaseItem TakePart(BaseItem item, int count)
    {
        BaseItem part = item.Copy(count);
        part.wearState = WearState.None;
        return part;
    }

    private IconItem? FindIcon(Predicate<BaseItem> test) => cellHolder.Icons.Find(icon => test(icon.Item));

    private void OnAmmoAmountChanged(int current, int previous) => cellHolder.RecalculateWeight();

    /// <summary>Things are used in other lists, too, which look after themselves.</summary>
    private void RemoveEmptyIcon(IconItem icon)
    {
        if (!cellHolder.Icons.Contains(icon))
        {
            return;
        }

        if (icon.Item.Count < 1)
        {
            MoveIcon(icon);
        }
        else
        {
            cellHolder.RecalculateWeight();
        }
    }
}
