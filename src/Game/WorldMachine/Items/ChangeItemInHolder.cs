/*
 * Applies its list of changes to the first place that knows the container: the loaded level,
 * inactive objects included, then the current save info, and last the database. All three go
 * through the same Change, which edits the list it is given; the two stored forms are written back
 * afterwards.
 */
using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

/// <summary>Changes what a container holds, also in a level that isn't there.</summary>
[Phrase("put into box {id}", Sets = "changeType: Add")]
[Phrase("take from box {id}", Sets = "changeType: Remove")]
[Phrase("fill box {id} with", Sets = "changeType: Replace")]
[Phrase("empty box {id}", Sets = "changeType: Clear", IsWhole = true)]
public sealed class ChangeItemInHolder : Action, IOnEnterHandler
{
    [Authored] private ChangeType changeType;

    /// <summary>That of the container's key.</summary>
    [Authored] private int id;
    [Authored] private List<ItemChange> itemChanges = new();

    public enum ChangeType
    {
        Add = 0,
        Remove = 1,

        /// <summary>Nothing else stays.</summary>
        Replace = 2,
        Clear = 3,
    }

    public void OnEnter(Transition? transition)
    {
        ItemHolder? holder = Objects.FindAll<ItemHolder>(includeInactive: true).Find(held => held.Id != null && held.Id.Id == id);
        if (holder != null)
        {
            Change(holder.Items);
            return;
        }

        ItemSaveInfo? saved = ItemSaveInfo.Current;
        if (saved is not null && saved.HasHolder(id))
        {
            List<BaseItem> items = saved.GetHolderForId(id).Items;
            Change(items);
            saved.GetHolderForId(id).UpdateItems(items);
        }
        else
        {
            List<BaseItem> items = SQLite.Instance.GetItems(id, useDefault: false);
            Change(items);
            SQLite.Instance.UpdateBoxItems([(id, items)]);
        }
    }

    private void Change(List<BaseItem> items)
    {
        if (changeType is ChangeType.Replace or ChangeType.Clear)
        {
            items.Clear();
        }

        bool isAdding = changeType is ChangeType.Add or ChangeType.Replace;
        foreach (ItemChange change in changeType == ChangeType.Clear ? [] : itemChanges)
        {
            // Items match by prefab path, so an item listed twice in the changes adds up in one
            // entry.
            BaseItem? item = items.Find(held => held.PickUpPath == change.item.PrefabName);
            // Removing what isn't there does nothing, and an item without a template is skipped.
            if (item is null && isAdding && Inventory.FindTemplate(change.item.PrefabName) is { } template)
            {
                // The copy starts at 0 because the count is added below, for new and present items
                // alike.
                items.Add(item = template.Copy(0));
            }

            if (item is not null)
            {
                // Of 5 held, removing 2 leaves 3, and a count of 0 takes all 5. Removing 7 gives
                // -2, which the clean-up below drops. Adding with a count of 0 puts in 1.
                item.Count += isAdding ? Math.Max(change.count, 1) : change.count < 1 ? -item.Count : -change.count;
            }
        }

        items.RemoveAll(static item => item.Count < 1);
    }

    [Phrase("{count} {item}")]
    [Phrase("{item}")]
    public sealed class ItemChange
    {
        public ItemReference item = new();

        /// <summary>Below 1 it puts one in, or takes all out.</summary>
        public int count;
    }
}
