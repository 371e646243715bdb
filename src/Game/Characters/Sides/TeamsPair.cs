/*
 * Holds two faction ids as an unordered value, so that a list or hash set finds a pair whichever
 * id is given first.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Two factions, in any order.</summary>
public struct TeamsPair : IEquatable<TeamsPair>
{
    [Authored] private int first;
    [Authored] private int second;

    public TeamsPair(int first, int second)
    {
        this.first = first;
        this.second = second;
    }

    public readonly int First => first;

    public readonly int Second => second;

    public readonly bool IsMatch(int id) => first == id || second == id;

    public readonly bool IsMatch(int one, int other) => (first == one && second == other) || (first == other && second == one);

    public readonly bool Equals(TeamsPair other) => IsMatch(other.first, other.second);

    public override readonly bool Equals(object? obj) => obj is TeamsPair other && Equals(other);

    /// <summary>
    /// Must stay symmetric because Equals ignores order: (1, 2) and (2, 1) both give 3 ^ (3
    /// &lt;&lt; 16) = 196611.
    /// </summary>
    public override readonly int GetHashCode() => first ^ (second << 16) ^ second ^ (first << 16);
}
