/*
 * Answers a condition by running a marked method of variableA on variableB, which leaves its
 * answer in a BoolVariable. Subclasses name the comparison by its attribute, through Holds or
 * GetIsSatisfied.
 */
using System;
using Emberwold.Engine;
using Emberwold.WorldMachineReflectionUtility;

namespace Emberwold.WorldMachine;

/// <summary>Compares two variables by the method that the class of the first one has for it.</summary>
public abstract class ComparingCondition : Condition
{
    [Authored] private protected Variable? variableA;
    [Authored] private protected Variable? variableB;

    private BoolVariable? result;

    public enum ComparingResult
    {
        Satisfied = 0,
        NotSatisfied = 1,
        NotSupported = 2,
    }

    public override int Complexity => 100;

    public BoolVariable Result
    {
        get
        {
            // Made on first use, when Owner must be set, and then kept for later comparisons.
            if (result == null)
            {
                result = Owner!.CreateStateMachineObject<BoolVariable>()!;
            }

            return result;
        }
    }

    public ComparingResult GetIsSatisfied(Type attributeType)
    {
        // Two unset variables count as equal, whatever the comparison; one alone doesn't satisfy
        // it.
        if (variableA == null || variableB == null)
        {
            return variableA == variableB ? ComparingResult.Satisfied : ComparingResult.NotSatisfied;
        }

        // Clears the answer of the last comparison, so a method that writes nothing counts as not
        // satisfied.
        Result.BoolValue = false;
        if (MarkedMethods.Find(variableA, attributeType, variableB, Result) is not { } compare)
        {
            Log.Error($"Can't compare {variableA} {variableB} in node {FindNode()}", this);
            return ComparingResult.NotSatisfied;
        }

        compare.Invoke(variableA, variableB, Result);
        return Result.BoolValue ? ComparingResult.Satisfied : ComparingResult.NotSatisfied;
    }

    private protected bool Holds<TMarker>()
        where TMarker : Attribute
    {
        return GetIsSatisfied(typeof(TMarker)) == ComparingResult.Satisfied;
    }

    private string FindNode()
    {
        // Climbs from the exit to its node for the error text; a missing link on the way gives an
        // empty name.
        NodeExit? exit = Parent == null ? null : Parent.Exit;
        Node? node = exit == null || exit.Parent == null ? null : exit.Parent.Parent;
        return node == null ? "" : node.NodeName;
    }
}
