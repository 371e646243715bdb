/*
 * An immutable pair whose equality, operators and hash rest on the same two fields, so equal sizes
 * hash alike.
 */
using System;

namespace Emberwold;

/// <summary>The size of an item's icon in cells of the inventory grid.</summary>
public readonly struct ItemSize(int row, int column) : IEquatable<ItemSize>
{
    /// <summary>
    /// The constructor takes the row first: new ItemSize(2, 3) has column 3.
    /// </summary>
    public readonly int column = column;

    public readonly int row = row;

    public static ItemSize Zero => default;

    public static bool operator ==(ItemSize a, ItemSize b) => a.Equals(b);

    public static bool operator !=(ItemSize a, ItemSize b) => !a.Equals(b);

    public bool Equals(ItemSize other) => column == other.column && row == other.row;

    public override bool Equals(object? other) => other is ItemSize size && Equals(size);

    /// <summary>
    /// Column 2 and row 3 give 46 + 3 + 8993 = 9042; huge values wrap instead of throwing.
    /// </summary>
    public override int GetHashCode() => unchecked((column * 23) + row + 8993);

    public override string ToString() => $"Column :{column} Row: {row}";
}
