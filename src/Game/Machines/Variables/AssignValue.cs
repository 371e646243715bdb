/*
 * Sets one variable from another on entering, through a marked method of the target, so the
 * target's class decides what it can take.
 */
using Emberwold.Engine;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachine;

[Phrase("set {to} to {from}")]
public sealed class AssignValue : Action, IOnEnterHandler
{
    [Authored] private Variable? from;
    [Authored] private Variable? to;

    public void OnEnter(Transition? transition)
    {
        // With either variable unset nothing happens, and nothing is logged.
        if (from == null || to == null)
        {
            return;
        }

        if (MarkedMethods.Find(to, typeof(AssignValueMethodAttribute), from) is { } assign)
        {
            assign.Invoke(to, from);
        }
        else
        {
            Log.Error($"Can't assign {from.GetType().Name} to {to.GetType().Name}", this);
        }
    }
}
