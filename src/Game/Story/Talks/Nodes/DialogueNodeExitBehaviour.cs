using System;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>The answers of a node: all are shown when it is entered and taken away when it is left.</summary>
public sealed class DialogueNodeExitBehaviour : MultiNodeExitBehaviour
{
    public override bool CanBeAdded(Type type) => typeof(DialogueNodeExit).IsAssignableFrom(type);
}
