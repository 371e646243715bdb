/*
 * Adds a string to a set fact or removes it, on entering the node; the set's own Change does the
 * work.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("add {value} to {variable}", Sets = "changeType: Add")]
[Phrase("remove {value} from {variable}", Sets = "changeType: Remove")]
public sealed class SetStringSetDatabaseAction : Action, IOnEnterHandler
{
    [Authored, Holds(typeof(StringDatabaseSet))] private DatabaseVaribleReference? variable;
    [Authored] private SetChange changeType;
    [Authored] private string value = "";

    public void OnEnter(Transition? transition)
    {
        // Where no set is found, nothing changes. The lookup gets the same message as for
        // integers.
        variable.Find<StringDatabaseSet>(this, SetIntegerDatabaseAction.NotFound)?.Change(value, changeType);
    }
}
