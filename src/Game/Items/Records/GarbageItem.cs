namespace Emberwold;

/// <summary>What is good for nothing but trading, crafting or a quest.</summary>
public sealed class GarbageItem : StackableItem
{
    public GarbageItem()
    {
    }

    public GarbageItem(
        string table,
        int id,
        string name,
        string description,
        float weight,
        float price,
        ItemSize iconSize,
        string iconPath,
        string pickUpPath,
        int count,
        WearTypes wearType,
        WearState wearState,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, meta)
    {
    }
}
