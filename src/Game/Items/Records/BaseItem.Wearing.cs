namespace Emberwold;

/// <content>Where the item lies, and what follows from it.</content>
public abstract partial class BaseItem
{
    private const WearTypes SlotMask = (WearTypes)0xFFFF;
    private const int WornShift = 15;

    public bool IsWeared
    {
        get => wearState == WearState.Player
            || (IsOwnedByPlayer && ItemContext.IsInQuickSlot is { } isInQuickSlot && isInQuickSlot(this));
    }

    public bool IsQuickSlotWeared => IsWeared && IsCompatibleWearTypes(WearType, WearTypes.QuickSelect);

    /// <summary>Worn, but not in a quick slot: there a thing stays in the backpack.</summary>
    public bool IsOnBody => wearState == WearState.Player && !IsCompatibleWearTypes(WearType, WearTypes.QuickSelect);

    public bool IsOwnedByPlayer
    {
        get => wearState is WearState.Player or WearState.Inventory or WearState.Bag or WearState.AllSaleItems
            or WearState.ItemsForSale;
    }

    public bool IsInTheBag => wearState == WearState.Bag;

    public bool IsUsableDueToOwnership => IsOwnedByPlayer;

    public static bool IsCompatibleWearTypes(WearTypes a, WearTypes b) => (a & b) != 0;

    /// <summary>Notes the slot that the item is worn in; there is one at a time.</summary>
    public void MarkWeared(WearTypes type) => WearType = (WearType & SlotMask) | (WearTypes)((int)type << WornShift);

    public void Unwear() => WearType &= SlotMask;
}
