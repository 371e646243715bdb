using System;

namespace Emberwold;

/// <summary>An item of which many lie in one record. Two such records are the same thing when their icons are.</summary>
public abstract class StackableItem : BaseItem, IEquatable<StackableItem>
{
    public override bool IsStackable => true;

    public bool Equals(StackableItem? other) => other is not null && other.IconPath == IconPath;

    public override bool Equals(object? other) => Equals(other as StackableItem);

    public override int GetHashCode() => IconPath.GetHashCode();
}
