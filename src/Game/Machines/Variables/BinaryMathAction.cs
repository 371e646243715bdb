/*
 * Gives arithmetic actions their three variables and the search for a method that suits them. A
 * subclass calls DoAction from OnEnter with the attribute that marks its operation.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachine;

/// <summary>Reckons with two variables. The result may be one of them.</summary>
public abstract class BinaryMathAction : Action, IOnEnterHandler
{
    [Authored] private Variable? first;
    [Authored] private Variable? second;
    [Authored] private Variable? result;

    public abstract void OnEnter(Transition? transition);

    public void DoAction(Type attributeType)
    {
        if (first == null || second == null || result == null)
        {
            return;
        }

        // The method is sought on the first variable, with the second and the result as its
        // arguments. It hands back its outcome by changing result.
        if (MarkedMethods.Find(first, attributeType, second, result) is { } reckon)
        {
            reckon.Invoke(first, second, result);
        }
        else
        {
            Log.Error($"Can't perform operation {first.GetType().Name} to {second.GetType().Name}", this);
        }
    }
}
