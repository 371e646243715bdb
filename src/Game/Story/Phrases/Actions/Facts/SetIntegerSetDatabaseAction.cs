/*
 * Adds a whole number to a set fact or removes it, on entering the node, by handing both value and
 * kind of change to the set itself.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("add {value} to {variable}", Sets = "changeType: Add")]
[Phrase("remove {value} from {variable}", Sets = "changeType: Remove")]
public sealed class SetIntegerSetDatabaseAction : Action, IOnEnterHandler
{
    [Authored, Holds(typeof(IntegerDatabaseSet))] private DatabaseVaribleReference? variable;
    [Authored] private SetChange changeType;
    [Authored] private int value;

    public void OnEnter(Transition? transition)
    {
        // Where no set is found, the change is skipped.
        variable.Find<IntegerDatabaseSet>(this, SetIntegerDatabaseAction.NotFound)?.Change(value, changeType);
    }
}
