using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// The player's backpack with the window that shows it. Its grid follows the list of items: each has one icon, which lies in the
/// grid or in a place of the <see cref="Equpment"/>.
/// </summary>
public sealed partial class Inventory : Bag
{
    [Authored] private CellHolder cellHolder = null!;

    /// <inheritdoc cref="Bag.Instance"/>
    public static new Inventory? Instance => Bag.Instance as Inventory;

    /// <inheritdoc cref="ItemCatalogue.AllItems"/>
    public static List<BaseItem> AllItems => ItemCatalogue.AllItems;

    public CellHolder Grid => cellHolder;

    /// <summary>The icon of the cartridges that the weapon takes, or none.</summary>
    public IconItem? GetAmmoIcon(WeaponItem weapon) => GetAmmo(weapon) is { } rounds ? IconItem.Of(rounds) : null;

    /// <summary>Takes in an icon that another list has released.</summary>
    public void AddIcon(IconItem icon)
    {
        TryBegin();
        TellAdded(icon.Join(this));
    }

    /// <summary>Lets an icon go to another list. What is worn is taken off.</summary>
    public void MoveIcon(IconItem icon)
    {
        cellHolder.ReleaseIcon(icon);
        Take(icon.Item);
    }

    /// <summary>All icons. They can be taken over with their items, which leaves here only what has none.</summary>
    public List<IconItem> GetIcons(bool clearHolderAndCell)
    {
        TryBegin();
        var icons = new List<IconItem>(cellHolder.Icons);
        if (clearHolderAndCell)
        {
            Items.RemoveAll(static item => IconItem.Of(item) != null);
            cellHolder.Clear();
        }

        return icons;
    }

    /// <summary>Takes back icons that <see cref="GetIcons"/> gave away. Stacks that were parted join.</summary>
    public void AddIcons(List<IconItem> icons)
    {
        icons.ForEach(icon => icon.Join(this));
        TellChange();
        Items.ForEach(Outfit.Instance!.TryRestore);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        cellHolder.OnUpdateWeight = Weigh;
        OnItemsChanged += ShowItems;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        EventManager.Instance.OnUpdatePlayerItemsWeight += ShowWeight;
        EventManager.Instance.OnLevelReloadEnd += AllowAgain;
        EventManager.Instance.OnInventoryAccessStateChanged += Allow;
        EventManager.Instance.OnPreviewStateChanged += MakeWay;
    }

    protected override void OnStarted()
    {
        SetActive(false);
        base.OnStarted();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        EventManager.Instance.OnUpdatePlayerItemsWeight -= ShowWeight;
        EventManager.Instance.OnLevelReloadEnd -= AllowAgain;
        EventManager.Instance.OnInventoryAccessStateChanged -= Allow;
        EventManager.Instance.OnPreviewStateChanged -= MakeWay;
    }

    private void ShowItems() => cellHolder.Show(Items);
}
