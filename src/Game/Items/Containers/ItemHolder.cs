using System;
using System.Collections.Generic;
using System.IO;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Something that holds items: the player's inventory, a box, a trader. Its items are loaded when somebody first needs them:
/// from the save, else from the item database. Only a holder without an id draws them from its loot.
/// </summary>
public abstract class ItemHolder : Component
{
    [Authored] protected ItemsGroupSet? loot;

    /// <summary>Under which the items are saved and found in the item database.</summary>
    [Authored] protected IDKeyPair? id;

    protected bool isLoaded;
    protected List<BaseItem>? m_holder;

    /// <summary>Other items than before, or another number of them.</summary>
    public event Action? OnItemsChanged;

    public List<BaseItem> Items
    {
        get
        {
            if (m_holder is null)
            {
                LoadItemsImmediately(useDefault: false, exactKey: null);
            }

            // While the items can't be read yet, an empty list stands in for them, and isn't kept.
            return m_holder ?? (HasSource ? new List<BaseItem>() : m_holder = new List<BaseItem>());
        }

        set
        {
            m_holder = value;
            isLoaded = true;
        }
    }

    public IDKeyPair? Id => id;

    /// <summary>What the holder's own save keys end in; none without an id.</summary>
    public string? SaveKey => id == null ? null : $"{id.Key} {id.Id}";

    public int QuestItemsCount
    {
        get
        {
            LoadIfNeeded();
            int count = 0;
            foreach (BaseItem item in Items)
            {
                count += item.IsQuestItem ? 1 : 0;
            }

            return count;
        }
    }

    private bool HasSource => id != null || loot != null;

    public virtual bool IsOwnerOf(IDKeyPair? key) => key != null && ReferenceEquals(key, id);

    /// <summary>The holder itself as soon as it has been loaded. Only then is it saved.</summary>
    public ItemHolder? Get() => isLoaded ? this : null;

    /// <summary>
    /// Loads now. The defaults are what the game ships with, whatever has been saved; the other key is that of somebody else
    /// whose items this holder is to have. As long as the game has no item database, nothing is loaded.
    /// </summary>
    public void LoadItemsImmediately(bool useDefault, IDKeyPair? exactKey)
    {
        if (exactKey == null && !HasSource)
        {
            return;
        }

        IDKeyPair? key = exactKey == null ? id : exactKey;
        if (key != null && !File.Exists(ItemDatabase.DefaultDatabasePath))
        {
            return;
        }

        if (key != null)
        {
            m_holder = (useDefault ? null : FindSaved(key.Id)?.Items) ?? GetFirstItems(key.Id, useDefault);
        }
        else
        {
            TrySetFromLootGroup();
        }

        isLoaded = true;
    }

    /// <summary>
    /// Loads as soon as the database is ready, unless somebody has needed the items before that: he may have changed them.
    /// </summary>
    public IEnumerator<Wait> LoadItems(bool useDefault, IDKeyPair? exactKey)
    {
        yield return Wait.For(WaitForDatabaseIsReady());
        if (!isLoaded)
        {
            LoadItemsImmediately(useDefault, exactKey);
        }
    }

    public IEnumerator<Wait> WaitForDatabaseIsReady()
    {
        while (!ItemDatabase.IsReady)
        {
            yield return Wait.EndOfFrame;
        }
    }

    /// <summary>Lets go of the items; whoever asks for them next has them loaded again.</summary>
    public void Unload()
    {
        isLoaded = false;
        m_holder = null;
    }

    /// <summary>Forgets what was saved, so that the next use finds what the game ships with.</summary>
    public void ClearSave()
    {
        if (id == null)
        {
            return;
        }

        ItemSaveInfo.Current?.RemoveHolder(id.Id);
        SQLite.Instance.ForgetBoxItems(id.Id);
        Unload();
        TellChange();
    }

    /// <summary>Throws away what is held and draws anew.</summary>
    public void TrySetFromLootGroup()
    {
        if (loot != null)
        {
            m_holder = loot.GetRandomGroup()?.GetItems() ?? new List<BaseItem>();
            isLoaded = true;
        }
    }

    /// <summary>Puts an item in, which may be a part of what is worn. A stack joins one of its kind.</summary>
    public virtual void AddItem(BaseItem item)
    {
        item.wearState = WearState.None;
        Join(item);
        TellChange();
    }

    /// <summary>Takes out one item, or as many of a stack as the given one has.</summary>
    public void RemoveItem(BaseItem item)
    {
        LoadIfNeeded();
        BaseItem? held = Items.Find(known => known.Equals(item));
        if (held is null)
        {
            if (item.IsStackable)
            {
                Log.Error("Item dosn't exsist", this);
            }

            return;
        }

        if (item.IsStackable && held.Count > item.Count)
        {
            held.Count -= item.Count;
            TellChange();
        }
        else
        {
            Take(held);
        }
    }

    /// <summary>Lets go of this very item.</summary>
    public virtual void Take(BaseItem item)
    {
        Items.RemoveAll(held => ReferenceEquals(held, item));
        TellChange();
    }

    /// <summary>
    /// Puts an item in and gives the one that has its units now, a stack of its kind say. Whoever is done says so by
    /// <see cref="TellChange"/>.
    /// </summary>
    public BaseItem Join(BaseItem item)
    {
        LoadIfNeeded();
        if (m_holder is null)
        {
            Log.Error("Key has not been assigned to " + Entity.Name, this);
        }
        else if (item.IsStackable && m_holder.Find(held => held.Equals(item)) is { } stack)
        {
            stack.Count += item.Count;
            return stack;
        }
        else
        {
            m_holder.Add(item);
        }

        return item;
    }

    /// <summary>Makes one stack of all that are of a kind. Loot may draw the same thing twice.</summary>
    public void JoinStacks()
    {
        BaseItem[] items = Items.ToArray();
        Items.Clear();
        Array.ForEach(items, item => Join(item));
    }

    /// <summary>Called after the items have changed, for those who show them.</summary>
    public virtual void TellChange() => OnItemsChanged?.Invoke();

    /// <summary>What it holds as long as no save knows it.</summary>
    protected virtual List<BaseItem> GetFirstItems(int id, bool useDefault) => SQLite.Instance.GetItems(id, useDefault);

    protected override void OnCreated() => EventManager.Instance.GetBox += Get;

    protected override void OnRemoved() => EventManager.Instance.GetBox -= Get;

    protected static Holder? FindSaved(int id)
    {
        ItemSaveInfo? saved = ItemSaveInfo.Current;
        return saved is not null && saved.HasHolder(id) ? saved.GetHolderForId(id) : null;
    }

    private void LoadIfNeeded()
    {
        if (!isLoaded || m_holder is null)
        {
            LoadItemsImmediately(useDefault: false, exactKey: null);
        }
    }
}
