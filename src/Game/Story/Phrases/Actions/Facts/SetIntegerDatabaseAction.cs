/*
 * Sets an integer fact, or raises or lowers it, on entering the node. OnEnter passes its fields to
 * the static Change, which does the lookup and the sum.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("set {variable} to {value}", Sets = "changeType: Set")]
[Phrase("add {value} to {variable}", Sets = "changeType: Increment")]
[Phrase("subtract {value} from {variable}", Sets = "changeType: Decrement")]
public sealed class SetIntegerDatabaseAction : Action, IOnEnterHandler
{
    internal const string NotFound = "Can't change variable. Not found";

    [Authored, Holds(typeof(IntegerDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private ChangeType changeType;
    [Authored] private int value;

    /// <summary>
    /// Change multiplies by these numbers, so their signs are part of the sum.
    /// </summary>
    public enum ChangeType
    {
        Decrement = -1,
        Set = 0,
        Increment = 1,
    }

    public void OnEnter(Transition? transition) => Change(variable, changeType, value, this);

    internal static void Change(DatabaseVaribleReference? variable, ChangeType changeType, int value, object changer)
    {
        if (variable.Find<IntegerDatabaseVariable>(changer, NotFound) is { } fact)
        {
            // With a fact of 10 and a value of 3, Set gives 3, Increment 10 + 1 * 3 = 13 and
            // Decrement 10 + -1 * 3 = 7.
            fact.value = changeType == ChangeType.Set ? value : fact.value + ((int)changeType * value);
        }
    }
}
