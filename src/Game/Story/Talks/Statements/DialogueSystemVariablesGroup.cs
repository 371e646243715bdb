using System;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>The variables of a talk, with its statements in groups of their own.</summary>
public sealed class DialogueSystemVariablesGroup : VariablesGroup
{
    public override bool CanBeAdded(Type type)
    {
        return type != typeof(VariablesGroup) && (type == typeof(DialogueStatementsGroup) || base.CanBeAdded(type));
    }
}
