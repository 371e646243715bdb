/*
 * Pairs a faction with friend or enemy and compares by value, so that equal pairs fall together in
 * a set. Relation counts too: the same faction as Enemy and as Friend makes two different entries.
 */
using System;

namespace Emberwold.Vantrel;

/// <summary>How one person feels about a faction, whatever his own thinks of it.</summary>
[SavedAs("RelationInfo")]
public struct RelationInfo : IEquatable<RelationInfo>
{
    public FractionReference Fraction;
    public Relation RelationToFraction;

    public RelationInfo(int fraction, Relation relation)
    {
        Fraction = new FractionReference(fraction);
        RelationToFraction = relation;
    }

    public readonly bool Equals(RelationInfo other)
    {
        return RelationToFraction == other.RelationToFraction && Fraction?.Reference == other.Fraction?.Reference;
    }

    public override readonly bool Equals(object? obj) => obj is RelationInfo other && Equals(other);

    /// <summary>
    /// Enemy towards faction 3 gives 4096 | 3 = 4099. Changing the Fraction's number while the pair
    /// lies in a set would leave it under its old hash.
    /// </summary>
    public override readonly int GetHashCode() => (int)RelationToFraction | (Fraction?.Reference ?? -1);
}
