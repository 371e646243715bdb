using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>What an exit of a talk waits for.</summary>
public abstract class DialogueExitAction : StateMachineObject
{
    public abstract bool IsReady { get; }
}
