namespace Emberwold;

/// <summary>Something to eat.</summary>
public sealed class FoodItem : EdibleItem
{
    public FoodItem(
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

    public FoodItem(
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
