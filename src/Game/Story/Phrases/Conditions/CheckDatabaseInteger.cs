/*
 * Compares an integer fact from the database with an authored number. IsSatisfied finds the fact,
 * and Compare applies the chosen operator.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("{variable} {compareType} {value}")]
[Phrase("{variable} is not {value}", Sets = "compareType: NotEqual")]
public sealed class CheckDatabaseInteger : Condition
{
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private CompareType compareType;
    [Authored] private int value;

    public enum CompareType
    {
        Less = 0,
        LessOrEqual = 1,
        NotEqual = 2,
        Equal = 3,
        GreaterOrEqual = 4,
        Greater = 5,
    }

    /// <summary>
    /// A missing fact fails whatever the operator, NotEqual included.
    /// </summary>
    public override bool IsSatisfied => variable.Find<IntegerDatabaseVariable>(this) is { } fact && Compare(fact.value);

    /// <summary>
    /// The fact stands on the left: with Less and a value of 5, a fact of 4 satisfies and one of 5
    /// doesn't, while LessOrEqual takes both.
    /// </summary>
    private bool Compare(int present)
    {
        switch (compareType)
        {
            case CompareType.Less:
                return present < value;
            case CompareType.LessOrEqual:
                return present <= value;
            case CompareType.NotEqual:
                return present != value;
            case CompareType.Equal:
                return present == value;
            case CompareType.GreaterOrEqual:
                return present >= value;
            case CompareType.Greater:
                return present > value;
            default:
                // Reached only if compareType holds a number outside the enum.
                Log.Error("Unknown compare", this);
                return false;
        }
    }
}
