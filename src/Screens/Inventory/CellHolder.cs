using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// A grid of cells on which the icons of one list lie. It lays them out and weighs them; what they mean is its owner's business.
/// Icons that are worn on the body are listed, too, but cover no cells.
/// </summary>
public sealed partial class CellHolder : Component
{
    private static readonly List<CellHolder> s_live = new();

    /// <summary>What every item becomes that is placed here.</summary>
    [Authored] private WearState holderWear;

    private readonly List<IconItem> icons = new();

    /// <summary>Called after each change of the weight.</summary>
    public Action? OnUpdateWeight { get; set; }

    public WearState HolderWear => holderWear;

    /// <summary>In the order in which they came, without those that have come to their end.</summary>
    public List<IconItem> Icons
    {
        get
        {
            icons.RemoveAll(static icon => icon == null || icon.IsSpent);
            return icons;
        }
    }

    public float TotalWeight
    {
        get
        {
            float total = 0f;
            foreach (IconItem icon in Icons)
            {
                total += icon.Item.TotalWeight;
            }

            return total;
        }
    }

    /// <summary>After something went from an item of one list into one of another, such as cartridges.</summary>
    public static void WeighAll() => s_live.ForEach(static grid => grid.RecalculateWeight());

    /// <summary>
    /// Shows these items and no others. What has come brings its icon along or gets one; that of what has gone ends, unless
    /// somebody has released it before.
    /// </summary>
    public void Show(List<BaseItem> items)
    {
        var held = new HashSet<BaseItem>(items, ReferenceEqualityComparer.Instance);
        Icons.FindAll(icon => !held.Contains(icon.Item)).ForEach(static icon => icon.Spend()); // first, for its cells
        icons.Clear();
        foreach (BaseItem item in items)
        {
            IconItem? icon = IconItem.Of(item);
            icon = icon == null ? MakeIcon(item) : icon;
            if (icon == null)
            {
                continue;
            }

            icons.Add(icon);
            if (icon.PlacedIn != this && !item.IsOnBody)
            {
                SetItemPosition(icon);
            }
        }
    }

    /// <summary>
    /// Shows an item that has no icon yet: as a part of its stack, or by a new one. None without a template for it.
    /// </summary>
    public IconItem? CreateItem(BaseItem item, bool countWeight)
    {
        IconItem? icon = item.IsStackable ? Icons.Find(held => held.Item.PickUpPath == item.PickUpPath) : null;
        if (icon != null)
        {
            icon.Item.Count += item.Count;
        }
        else
        {
            icon = MakeIcon(item);
            if (icon == null)
            {
                return null;
            }

            SetItemPosition(icon);
            icons.Add(icon);
        }

        if (countWeight)
        {
            RecalculateWeight();
        }

        return icon;
    }

    /// <summary>Takes in an icon that another grid has released. Gives the record that has its units now.</summary>
    public BaseItem AddIcon(IconItem icon, bool countWeight)
    {
        IconItem? stack = icon.Item.IsStackable ? Icons.Find(held => held.Item.PrefabName == icon.Item.PrefabName) : null;
        if (stack != null)
        {
            stack.Item.Count += icon.Item.Count;
            icon.Spend(stack);
        }
        else
        {
            if (!icon.Item.IsOnBody)
            {
                SetItemPosition(icon);
            }

            icons.Add(icon);
            stack = icon;
        }

        if (countWeight)
        {
            RecalculateWeight();
        }

        return stack.Item;
    }

    /// <summary>Lets an icon go to another list; the focus stays in this one. Whoever releases the last one weighs.</summary>
    public void ReleaseIcon(IconItem icon)
    {
        RemoveIcon(icon, countWeight: false);
        icons.Remove(icon);
        if (icon.IsFocused)
        {
            FocusNear(icon.position);
        }
    }

    /// <summary>Ends an icon of this grid.</summary>
    public void DeleteIcon(IconItem icon)
    {
        if (!icons.Contains(icon))
        {
            Log.Error("This item doesn't belong to this cell holder and can't be deleted", this);
            return;
        }

        icon.Spend();
        RecalculateWeight();
    }

    /// <summary>Forgets all icons, which live on with whoever has taken them.</summary>
    public void Clear()
    {
        ResetGrid();
        icons.Clear();
        RecalculateWeight();
    }

    public void DestroyItems()
    {
        foreach (IconItem icon in Icons)
        {
            icon.Spend();
        }

        Clear();
    }

    public void FillItems(List<BaseItem> items)
    {
        foreach (IconItem icon in Icons)
        {
            items.Add(icon.Item);
        }
    }

    /// <summary>Tells who shows the weight that it may be another.</summary>
    public void RecalculateWeight() => OnUpdateWeight?.Invoke();

    /// <summary>Has arrow keys and gamepad begin with the first thing, if there is one.</summary>
    public void TakeFocus()
    {
        if (Icons.Count > 0)
        {
            Entity.World.GetSystem<InterfaceSystem>().Focus.StartAt(icons[0]);
        }
    }

    /// <summary>Has them go on beside a thing that was here, if there is anything else.</summary>
    public void FocusNear(ItemSize place)
    {
        IconItem? next = Icons.FindAll(icon => icon.PlacedIn == this)
            .MinBy(icon => Math.Abs(icon.position.row - place.row) + Math.Abs(icon.position.column - place.column));
        next.IfExists()?.InheritFocus();
    }

    protected override void OnEnabled()
    {
        s_live.Add(this);
        EventManager.Instance.OnItemBacklight += ChangeItemBacklight;
        EventManager.Instance.OnHighlightWeaponItemForAmmo += HighlightWeaponForAmmo;
        EventManager.Instance.OnTakeAll += HideAllHighlight;
    }

    protected override void OnStarted() => CreateGrid();

    /// <summary>None without a template for it.</summary>
    private static IconItem? MakeIcon(BaseItem item)
    {
        IconItem? icon = ObjectManager.Instance.GetObject(item.IconPath).IfExists()?.Get<IconItem>();
        icon.IfExists()?.Initialize(item);
        return icon;
    }

    protected override void OnDisabled()
    {
        s_live.Remove(this);
        EventManager.Instance.OnItemBacklight -= ChangeItemBacklight;
        EventManager.Instance.OnHighlightWeaponItemForAmmo -= HighlightWeaponForAmmo;
        EventManager.Instance.OnTakeAll -= HideAllHighlight;
    }
}
