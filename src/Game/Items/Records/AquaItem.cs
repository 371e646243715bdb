namespace Emberwold;

/// <summary>Something to drink.</summary>
public sealed class AquaItem : EdibleItem
{
    public AquaItem(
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
        string healpower,
        float calories,
        WearTypes wearType,
        WearState wearState,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, healpower, calories, meta)
    {
    }

    public AquaItem(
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
        string healpower,
        float calories,
        WearTypes wearType,
        WearState wearState,
        int slot,
        string? meta)
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, count, wearType, wearState, healpower, calories, meta)
    {
        currentSlot = slot;
    }
}
