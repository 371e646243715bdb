using System;

namespace Emberwold;

/// <summary>An item of which many lie in one record. Two such records are the same thing when their icons are.</summary>
public abstract class StackableItem : BaseItem, IEquatable<StackableItem>
{
    protected StackableItem()
    {
    }

    protected StackableItem(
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
        : base(table, id, name, description, weight, price, iconSize, iconPath, pickUpPath, wearType, wearState, meta)
    {
        SetCount(count);
    }

    public override bool IsStackable => true;

    public virtual bool Equals(StackableItem? other) => other is not null && other.IconPath == IconPath;

    public override bool Equals(object? other) => Equals(other as StackableItem);

    public override int GetHashCode() => IconPath.GetHashCode();
}
