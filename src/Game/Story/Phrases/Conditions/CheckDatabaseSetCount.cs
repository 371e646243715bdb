/*
 * Compares the number of entries in a fact from the database with an authored number.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("{variable} has less than {value}", Sets = "compareType: Less")]
[Phrase("{variable} has just {value}", Sets = "compareType: Equals")]
[Phrase("{variable} has more than {value}", Sets = "compareType: Greater")]
public sealed class CheckDatabaseSetCount : Condition
{
    /// <summary>
    /// Whatever can tell its count will do, so the check isn't tied to one type of set.
    /// </summary>
    [Authored, Holds(typeof(ICountProvider))] private DatabaseVaribleReference? variable;
    [Authored] private int value;
    [Authored] private CompareType compareType;

    public enum CompareType
    {
        Less = 0,
        Equals = 1,
        Greater = 2,
    }

    public override bool IsSatisfied
    {
        get
        {
            // A missing fact isn't taken as empty: even "less than 1" fails.
            if (variable.Find<ICountProvider>(this) is not { } set)
            {
                return false;
            }

            // With a value of 3, a count of 2 satisfies Less, 3 satisfies Equals and 4 satisfies
            // Greater.
            switch (compareType)
            {
                case CompareType.Less:
                    return set.Count < value;
                case CompareType.Equals:
                    return set.Count == value;
                case CompareType.Greater:
                    return set.Count > value;
                default:
                    Log.Error("Unknown operation", this);
                    return false;
            }
        }
    }
}
