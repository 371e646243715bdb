using Emberwold.Engine;

namespace Emberwold;

/// <summary>What the player carries, worn things included. It outlives the levels.</summary>
public partial class Inventory : ItemHolder
{
    /// <summary>None before the player is there.</summary>
    public static Inventory? Instance { get; private set; }

    /// <summary>Takes an item away as a whole.</summary>
    public void RemoveItemFromInventory(BaseItem item) => Items.RemoveAll(held => ReferenceEquals(held, item));

    /// <summary>Takes away the first item of the kind whose tags satisfy the filter.</summary>
    public void Remove(BaseItem item, string filter)
    {
        int place = Items.FindIndex(held => held.Equals(item) && TagLogicParser.Evaluate(filter, held.Meta.Tags));
        if (place >= 0)
        {
            Items.RemoveAt(place);
        }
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
        EventManager.Instance.OnLevelReloadEnd += MakeRestart;
    }

    protected override void OnStarted() => StartRoutine(LoadItems(useDefault: false, exactKey: null));

    protected override void OnDisabled()
    {
        EventManager.Instance.OnPickUpItem -= AddItem;
        EventManager.Instance.OnLevelReloadEnd -= MakeRestart;
    }

    /// <summary>A save was loaded from inside the game: what it says replaces what was carried.</summary>
    private void MakeRestart() => LoadItemsImmediately(useDefault: false, exactKey: null);
}
