/*
 * Changes the contents of the container with a given id, on entering the node. OnEnter uses the
 * first place that has it: a holder in the loaded level, then the current save info, and otherwise
 * the database. Each path has Change edit a list in place, through Put and Take, and then
 * announces or stores the result in its own way.
 */
using System;
using System.Collections.Generic;
using System.Linq;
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

    /// <summary>The number of the container's key.</summary>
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
        // Inactive holders are searched as well; otherwise a hidden box would be missed and its
        // stored contents changed instead.
        ItemHolder? holder = Objects.FindAll<ItemHolder>(includeInactive: true).Find(held => held.Id != null && held.Id.Id == id);
        if (holder != null)
        {
            // A copy is needed, since Change edits the list itself and the comparison below wants
            // the earlier contents.
            BaseItem[] former = holder.Items.ToArray();
            Change(holder.Items);

            // Worn things leave the body, too.
            foreach (BaseItem gone in former.Except(holder.Items, ReferenceEqualityComparer.Instance).Cast<BaseItem>())
            {
                // Items are compared by identity, so a former one counts as gone even if another
                // of its kind is there now. Except has read all of holder.Items before it yields
                // the first item, so the loop doesn't walk that list.
                holder.Take(gone);
            }

            holder.TellChange();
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
            // Until this call the change is only in the list in memory.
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
        // Clear ignores itemChanges, even if some are authored.
        foreach (ItemChange change in changeType == ChangeType.Clear ? [] : itemChanges)
        {
            if (!isAdding)
            {
                Take(items, change);
            }
            else if (ItemCatalogue.FindTemplate(change.item.PrefabName) is { } template)
            {
                // An item that the catalogue doesn't know is skipped, and the other changes still
                // go on.
                Put(items, template, Math.Max(change.count, 1));
            }
        }

        // Take only lowers counts, so used-up items leave the list here, after all changes are
        // done.
        items.RemoveAll(static item => item.Count < 1);
    }

    /// <summary>What doesn't stack comes one by one.</summary>
    private static void Put(List<BaseItem> items, BaseItem template, int count)
    {
        if (template.IsStackable && items.Find(held => held.PickUpPath == template.PickUpPath) is { } stack)
        {
            // The whole count joins the first stack of the kind.
            stack.Count += count;
            return;
        }

        for (int i = 0; i < (template.IsStackable ? 1 : count); i++)
        {
            // For a count of 3, a stackable kind runs the loop once and adds one stack of 3, and
            // another kind runs it three times and adds single things.
            items.Add(template.Copy(template.IsStackable ? count : 1));
        }
    }

    private static void Take(List<BaseItem> items, ItemChange change)
    {
        // The largest int stands for no limit, so each match gives up its full count.
        int rest = change.count < 1 ? int.MaxValue : change.count;
        foreach (BaseItem item in items.FindAll(held => held.PickUpPath == change.item.PrefabName))
        {
            // Taking 5 from stacks of 3 and 4 takes 3, then 2, and leaves 0 and 2. Once rest is 0,
            // further matches lose nothing.
            int taken = Math.Min(rest, item.Count);
            item.Count -= taken;
            rest -= taken;
        }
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
