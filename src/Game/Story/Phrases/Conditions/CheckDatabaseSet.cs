/*
 * Tests a set from the database for one value, for any type of set. Subclasses supply the
 * reference through Variable, and IsSatisfied finds the set and compares.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Whether a set of facts holds a value.</summary>
public abstract class CheckDatabaseSet<TSet, TValue> : Condition
    where TSet : DatabaseSet<TValue>
{
    [Authored] private TValue value = default!;
    [Authored] private CompareType compareType;

    public enum CompareType
    {
        Contains = 0,
        Absent = 1,
    }

    public override bool IsSatisfied
    {
        // A missing set fails for Absent, too, so Absent means "the set is there and lacks the
        // value".
        get => Variable.Find<TSet>(this) is { } set && (compareType == CompareType.Contains
            ? set.Contains(value)
            : compareType == CompareType.Absent && !set.Contains(value));
    }

    private protected abstract DatabaseVaribleReference? Variable { get; }
}
