/*
 * Sets a bool fact to true or false, or flips it, once on entering the node. OnEnter only hands
 * its fields to the static Change, which code elsewhere in the assembly can call with a reference
 * and a changer of its own.
 */
using Emberwold.Engine;

namespace Emberwold.WorldMachine;

[Phrase("remember {variable}", Sets = "changeType: True")]
[Phrase("forget {variable}", Sets = "changeType: False")]
[Phrase("toggle {variable}", Sets = "changeType: Toggle")]
public sealed class SetBoolDatabaseAction : Action, IOnEnterHandler
{
    [Authored, Holds(typeof(BoolDatabaseVariable))] private DatabaseVaribleReference? variable;
    [Authored] private ChangeType changeType;

    public enum ChangeType
    {
        True = 0,
        False = 1,
        Toggle = 2,
    }

    public void OnEnter(Transition? transition) => Change(variable, changeType, this);

    internal static void Change(DatabaseVaribleReference? variable, ChangeType changeType, object changer)
    {
        // Without a matching fact nothing changes, and the switch is never reached.
        if (variable.Find<BoolDatabaseVariable>(changer) is not { } fact)
        {
            return;
        }

        switch (changeType)
        {
            case ChangeType.True:
                fact.value = true;
                break;
            case ChangeType.False:
                fact.value = false;
                break;
            case ChangeType.Toggle:
                fact.value = !fact.value;
                break;
            default:
                // Only a number outside the enum gets here, and the fact then keeps its value.
                Log.Error("Unknown change type " + changeType, changer);
                break;
        }
    }
}
