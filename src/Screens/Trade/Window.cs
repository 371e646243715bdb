using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// One side of a trade: all goods of the trader or the player, and below them what is chosen for the deal. While it is open the
/// goods are icons here and nowhere else; closing gives them back.
/// </summary>
public sealed partial class Window : Component, IItemWindow, IInputLocker
{
    [Authored] private Type type;
    [Authored] private CellHolder allItems = null!;
    [Authored] private CellHolder selectedItems = null!;

    private NPC? curNPC;

    public enum Type
    {
        /// <summary>The player's goods.</summary>
        Sell = 0,

        /// <summary>The trader's goods.</summary>
        Buy = 1,
    }

    public bool isActive => view.Interactable;

    public CellHolder AllItems => allItems;

    public CellHolder SelectedItems => selectedItems;

    /// <summary>Of what is chosen.</summary>
    public float TotalPrice { get; private set; }

    /// <summary>Takes the trader's goods over. What has no picture stays with him.</summary>
    public void LoadItems(NPC npc)
    {
        curNPC = npc;
        foreach (BaseItem item in npc.GetItems())
        {
            if (allItems.CreateItem(item, countWeight: false) == null)
            {
                npc.Items.Add(item);
            }
        }

        allItems.RecalculateWeight();
    }

    /// <summary>Takes the player's things over. What he wears on his body stays in its frame, and is listed.</summary>
    public void AddPlayerItems(NPC npc)
    {
        curNPC = npc;
        foreach (IconItem icon in Inventory.Instance!.GetIcons(clearHolderAndCell: true))
        {
            allItems.AddIcon(icon, countWeight: false);
            Outfit.Instance!.TryRestore(icon.Item);
        }

        allItems.RecalculateWeight();
    }

    /// <summary>Chooses units for the deal.</summary>
    public void MoveItem(IconItem icon, int count) => Move(icon, count, allItems, selectedItems);

    public void RemoveItem(IconItem icon, int count) => Move(icon, count, selectedItems, allItems);

    /// <summary>Adds all items of this side to a list, chosen or not.</summary>
    public void FillItems(List<BaseItem> items)
    {
        allItems.FillItems(items);
        selectedItems.FillItems(items);
    }

    public List<BaseItem>? GetItemsOf(ItemHolder holder)
    {
        ItemHolder? owner = type == Type.Buy ? curNPC : Inventory.Instance;
        if (!isActive || !ReferenceEquals(holder, owner))
        {
            return null;
        }

        var items = new List<BaseItem>(holder.Items);
        FillItems(items);
        return items;
    }

    public void CloseBuyWindow()
    {
        var items = new List<BaseItem>();
        FillItems(items);
        allItems.DestroyItems();
        selectedItems.DestroyItems();
        items.ForEach(curNPC!.AddItem);
    }

    public void CloseSellWindow()
    {
        var icons = new List<IconItem>(allItems.Icons);
        icons.AddRange(selectedItems.Icons);
        icons.ForEach(static icon => icon.SetItemColor(true));
        allItems.Clear();
        selectedItems.Clear();
        Inventory.Instance!.AddIcons(icons);
    }

    private void Move(IconItem icon, int count, CellHolder from, CellHolder to)
    {
        if (icon.Item.IsStackable && count < icon.Item.Count)
        {
            icon.Item.Count -= count;
            to.CreateItem(icon.Item.Copy(count), countWeight: true);
        }
        else
        {
            from.ReleaseIcon(icon);
            to.AddIcon(icon, countWeight: true);
        }

        from.RecalculateWeight();
        RecalculatePriceAndWeight();
    }
}
