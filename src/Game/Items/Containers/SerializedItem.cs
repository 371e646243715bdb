using System.Collections.Generic;

namespace Emberwold;

/// <summary>
/// An item as it is saved: which template, and what has become of it. It shares nothing with the live item, because a game can
/// be restarted from the record in memory.
/// </summary>
[SavedAs("SerializedItem")]
public sealed class SerializedItem
{
    public string pickupPath = "";
    public string table = "";
    public int count;
    public WearState wearState;
    public WearTypes wearType;
    public int currentSlot = UsedItem.NoSlot;
    public int ammoCount;
    public Dictionary<string, object?>? properies = new();
    public ItemMeta? meta;

    public SerializedItem()
    {
    }

    public SerializedItem(BaseItem item)
    {
        pickupPath = item.PickUpPath;
        table = item.Table;
        count = item.Count;
        wearState = item.wearState;
        wearType = item.WearType;
        properies = BaseItem.CopyWritable(item.Properties);
        meta = item.Meta.Clone();
        if (item is UsedItem used)
        {
            currentSlot = used.currentSlot;
        }
        else if (item is WeaponItem weapon)
        {
            currentSlot = weapon.currentSlot;
            ammoCount = weapon.Ammo?.Count ?? 0;
        }
    }

    /// <summary>A new item, or none when the catalogue no longer has its template.</summary>
    public BaseItem? Item
    {
        get
        {
            if (ItemCatalogue.FindTemplate(pickupPath, table)?.Copy(count) is not { } item)
            {
                return null;
            }

            item.WearType = wearType;
            item.wearState = wearState;
            item.Meta = meta?.Clone() ?? new ItemMeta();
            item.Properties = properies is null ? new Dictionary<string, object?>() : BaseItem.CopyProperties(properies);
            if (item is UsedItem used)
            {
                used.currentSlot = currentSlot;
            }
            else if (item is WeaponItem weapon)
            {
                weapon.currentSlot = currentSlot;
                weapon.Ammo = (AmmoItem?)weapon.Ammo?.Copy(ammoCount);
            }

            return item;
        }
    }
}
