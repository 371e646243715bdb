/*
 * Tests a yes-or-no fact of the game in progress, looked up afresh each time.
 */
using Emberwold.Engine;

namespace Emberwold;

public sealed class DatabaseBoolCondition : ConditionBehaviour
{
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? variableToCheck;
    [Authored] private CompareType type;

    public enum CompareType
    {
        True = 0,
        False = 1,
    }

    public override int Complexity => 100;

    public override bool IsSatisfied
    {
        // An unset reference passes; a set one whose fact is missing logs an error and fails. With
        // type False, a fact of false gives false == false, so it passes.
        get => variableToCheck is not { IsSet: true }
            || (variableToCheck.Find<BoolDatabaseVariable>(this) is { } fact && fact.value == (type == CompareType.True));
    }
}
