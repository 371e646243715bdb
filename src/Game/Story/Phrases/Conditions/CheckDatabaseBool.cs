/*
 * Compares a boolean fact from the database with the wanted value.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold;

[Phrase("{variable}", Sets = "compareType: True", Not = "compareType: False")]
public sealed class CheckDatabaseBool : Condition
{
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private CompareType compareType;

    public enum CompareType
    {
        True = 0,
        False = 1,
    }

    public override bool IsSatisfied
    {
        // A missing fact fails for False as well as for True. With False wanted, a fact of false
        // satisfies.
        get => variable.Find<BoolDatabaseVariable>(this) is { } fact && fact.value == (compareType == CompareType.True);
    }
}
