using System;

namespace Emberwold;

/// <summary>
/// What a piece of armour does beside its strength. Two features of one type are equal, whatever their power.
/// </summary>
public sealed class ArmorFeature : Feature, IEquatable<ArmorFeature>
{
    public TYPE Type;

    public ArmorFeature()
    {
    }

    public ArmorFeature(TYPE type, int power)
    {
        Type = type;
        Power = power;
    }

    public enum TYPE
    {
        Chemical = 0,
        Heat = 1,
        Psycho = 2,
        Radiation = 3,
        Slowdown = 4,

        /// <summary>How many plates fit into it.</summary>
        SlotsCount = 5,

        FeaturesCount = 6,
    }

    public bool Equals(ArmorFeature? other) => other is not null && other.Type == Type;

    public override bool Equals(object? other) => Equals(other as ArmorFeature);

    public override int GetHashCode() => (int)Type;
}
