/*
 * Compares a number fact of the game in progress with a fixed number. An unset reference passes,
 * while a set one whose fact can't be found fails with a logged error.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Compares a number among the facts. For makers of levels: see PartsYard.</summary>
public sealed class DatabaseIntegerCondition : ConditionBehaviour
{
    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variableToCheck;
    [Authored] private CompareType type = CompareType.GreaterOrEqual;
    [Authored] private int other;

    /// <summary>
    /// One bit for each relation, so combined types are just several bits together.
    /// </summary>
    [Flags]
    public enum CompareType
    {
        None = 0,
        Less = 1,
        Equal = 2,
        LessOrEqual = Less | Equal,
        Greater = 4,
        GreaterOrEqual = Greater | Equal,
    }

    public override int Complexity => 100;

    public override bool IsSatisfied
    {
        get => variableToCheck is not { IsSet: true }
            || (variableToCheck.Find<IntegerDatabaseVariable>(this) is { } fact && Compare(fact.value));
    }

    private bool Compare(int value)
    {
        // Exactly one relation holds. For value 5 and other 3 it is Greater (4); GreaterOrEqual is
        // 6, and 6 & 4 isn't 0, so it passes. None shares no bit with anything and fails.
        CompareType relation = value < other ? CompareType.Less : value > other ? CompareType.Greater : CompareType.Equal;
        return (type & relation) != 0;
    }
}
