using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// What the player carries, worn things included: one list, which every screen follows. What he wears of it is in his <see
/// cref="Outfit"/>. While he trades, the shop's window has it all instead: <see cref="ItemUtility.FillCarried"/> looks there,
/// too. It outlives the levels.
/// </summary>
public partial class Bag : ItemHolder
{
    private const int defaultMaxWeight = 70;

    /// <summary>From this share of the greatest load on, the player feels its weight.</summary>
    private const float OverloadShare = 0.8f;

    [Authored] private int maxWeight = defaultMaxWeight;

    /// <summary>
    /// An item came into the backpack: picked up, given, or taken out of a container. Of a part of a stack, that part.
    /// </summary>
    public static event EventManager.ItemAction? OnAddItem;

    /// <summary>An item was thrown into the world.</summary>
    public static event EventManager.ItemAction? OnDropItem;

    /// <summary>An item is gone for good. Of a part of a stack, the record that keeps the rest.</summary>
    public static event EventManager.ItemAction? OnRemoveItem;

    /// <summary>The player's backpack; none before he is in a level.</summary>
    public static Bag? Instance { get; private set; }

    public static int DefaultMaxWeight => defaultMaxWeight;

    /// <summary>Of all that is carried, in kilograms.</summary>
    public float Weight { get; private set; }

    /// <summary>The weight in kilograms with which the player can't walk any more.</summary>
    public int MaxWeight
    {
        get => maxWeight;
        set
        {
            maxWeight = value;
            Weigh();
        }
    }

    public int OverloadWeight => (int)(maxWeight * OverloadShare);

    /// <summary>Something new. A stack joins one of its kind.</summary>
    public override void AddItem(BaseItem item)
    {
        if (!TryBegin())
        {
            StartRoutine(AddWhenReady(item));
            return;
        }

        item.wearState = WearState.Inventory;
        Join(item);
        TellAdded(item);
    }

    /// <summary>
    /// Units leave: all of them for a count below 1. They vanish, as when given away, or else are thrown into the world.
    /// </summary>
    public void DropItem(BaseItem item, int count, bool fullyRemove)
    {
        EventManager.ItemAction? tell = fullyRemove ? OnRemoveItem : OnDropItem;
        if (item.IsStackable && count > 0 && count < item.Count)
        {
            item.Count -= count;
            Weigh();
            tell?.Invoke(fullyRemove ? item : TakePart(item, count));
            return;
        }

        Take(item);
        item.wearState = WearState.None;
        tell?.Invoke(item);
    }

    /// <summary>Takes an item away as a whole.</summary>
    public void RemoveItemFromInventory(BaseItem item)
    {
        TryBegin();
        if (Holds(item))
        {
            DropItem(item, 0, fullyRemove: true);
        }
        else
        {
            Log.Error("Can't find icon for item", this);
        }
    }

    /// <summary>Takes away the first item of the kind whose tags satisfy the filter.</summary>
    public void Remove(BaseItem item, string filter)
    {
        TryBegin();
        if (Items.Find(held => held.Equals(item) && TagLogicParser.Evaluate(filter, held.Meta.Tags)) is { } found)
        {
            DropItem(found, 0, fullyRemove: true);
        }
    }

    /// <summary>Takes away units of the first item of the kind. It is gone only with the last one.</summary>
    public void Remove(BaseItem item, int count)
    {
        TryBegin();
        if (count < 1 || Items.Find(held => held.Equals(item)) is not { } found)
        {
            return;
        }

        if (count < found.Count)
        {
            found.Count -= count;
            Weigh();
        }
        else
        {
            DropItem(found, 0, fullyRemove: true);
        }
    }

    /// <summary>
    /// Lets go of an item for whoever has it next, and tells nobody that it is gone. What is worn is taken off first.
    /// </summary>
    public override void Take(BaseItem item)
    {
        if (item.IsWeared)
        {
            Outfit.Instance!.TakeOffItem(item, playSound: false);
        }

        base.Take(item);
    }

    /// <summary>Lets go of what has been used up.</summary>
    public void RemoveEmptyItems() => Items.FindAll(static item => item.Count < 1).ForEach(Take);

    /// <summary>Whether he carries one of the kind.</summary>
    public bool HasItem(BaseItem item) => Items.Contains(item);

    /// <summary>Whether he carries just this one. Others of its kind don't count.</summary>
    public bool Holds(BaseItem item) => Items.Exists(held => ReferenceEquals(held, item));

    public bool HasItem(string prefabName) => GetItem(prefabName) is not null;

    /// <summary>The first item with that pick-up path, or none.</summary>
    public BaseItem? GetItem(string prefabName) => Items.Find(held => held.PickUpPath == prefabName);

    /// <summary>The cartridges that the weapon takes, or none.</summary>
    public BaseItem? GetAmmo(WeaponItem weapon) => Items.Find(held => held.Equals(weapon.Ammo));

    public int GetAmmoCount(WeaponItem weapon) => GetAmmo(weapon)?.Count ?? 0;

    /// <summary>After something has changed in an item itself, such as its count.</summary>
    public void Weigh()
    {
        float total = 0f;
        foreach (BaseItem item in Items)
        {
            total += item.TotalWeight;
        }

        Weight = total;
        EventManager.Instance.UpdatePlayerItemsWeight(total);
    }

    /// <inheritdoc/>
    public override void TellChange()
    {
        base.TellChange();
        Weigh();
    }

    /// <summary>An item has joined the list.</summary>
    protected void TellAdded(BaseItem item)
    {
        TellChange();
        OnAddItem?.Invoke(item);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != null)
        {
            Objects.Destroy(Entity);
            return;
        }

        Instance = this;
    }

    protected override void OnEnabled()
    {
        EventManager.Instance.OnPickUpItem += AddItem;
        EventManager.Instance.OnUseItem += NoteUse;
        EventManager.Instance.OnAmmoChanged += NoteAmmo;
        EventManager.Instance.OnLevelReloadStart += Empty;
        EventManager.Instance.OnLevelReloadEnd += BeginAgain;
    }

    protected override void OnStarted() => StartRoutine(LoadWhenReady());

    protected override void OnDisabled()
    {
        EventManager.Instance.OnPickUpItem -= AddItem;
        EventManager.Instance.OnUseItem -= NoteUse;
        EventManager.Instance.OnAmmoChanged -= NoteAmmo;
        EventManager.Instance.OnLevelReloadStart -= Empty;
        EventManager.Instance.OnLevelReloadEnd -= BeginAgain;
    }

    /// <summary>Units that are thrown away are an item of their own.</summary>
    private static BaseItem TakePart(BaseItem item, int count)
    {
        BaseItem part = item.Copy(count);
        part.wearState = WearState.None;
        return part;
    }

    private void NoteAmmo(int current, int previous) => Weigh();

    /// <summary>Things are used in other lists, too, which look after themselves.</summary>
    private void NoteUse(BaseItem item)
    {
        if (!Holds(item))
        {
            return;
        }

        if (item.Count < 1)
        {
            Take(item);
        }
        else
        {
            Weigh();
        }
    }
}
