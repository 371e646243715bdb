using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold;

/// <content>From records to icons: at the first use, and again when a save is loaded from inside the game.</content>
public partial class Inventory
{
    private IEnumerator<Wait> LoadWhenReady()
    {
        yield return Wait.For(LoadItems(useDefault: false, exactKey: null));
        LoadIcons();
    }

    /// <summary>
    /// Gives each record its icon, once. What was worn goes back into its frame. A thing without a picture stays listed.
    /// </summary>
    private void LoadIcons()
    {
        if (hasIcons)
        {
            return;
        }

        List<BaseItem> items = Items;
        hasIcons = isLoaded || id == null;
        foreach (BaseItem item in items.ToArray())
        {
            try
            {
                LoadIcon(item);
            }
            catch (Exception error)
            {
                Log.Error("Error loading icon " + error.Message, this);
            }
        }

        cellHolder.RecalculateWeight();
        Player.Instance.IfExists()?.RebuildWeaponIndex();
    }

    private void LoadIcon(BaseItem item)
    {
        // Its place in the grid makes the item an unworn one.
        bool isWorn = item.wearState == WearState.Player;
        IconItem? icon = cellHolder.CreateItem(item, countWeight: false);
        if (icon == null)
        {
            return;
        }

        if (!ReferenceEquals(icon.Item, item))
        {
            Items.RemoveAll(held => ReferenceEquals(held, item));
            return;
        }

        OnItemLoaded?.Invoke(item);
        if (isWorn)
        {
            Equpment.Instance!.CreateItem(icon);
        }
    }

    private void RemoveIcons()
    {
        foreach (IconItem icon in cellHolder.Icons.FindAll(static icon => icon.Item.IsWeared))
        {
            Equpment.Instance!.TakeOffItem(icon, playSound: false);
        }

        cellHolder.DestroyItems();
        Unload();
        hasIcons = false;
    }

    /// <summary>A save was loaded from inside the game: what it says replaces what was carried.</summary>
    private void MakeRestart()
    {
        RemoveIcons();
        canBeOpened = true;
        LoadIcons();
    }
}
