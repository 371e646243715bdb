using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>An action that has to do with dialogue windows.</summary>
public abstract class DialogueStatementAction : Action
{
    /// <summary>The window of a class, or the one in which the talk is held. None where there is neither.</summary>
    internal static DialogueWindow? ChooseWindow(StateMachine machine, DialogueWindowTypeReference named)
    {
        return named.Type is null && machine is DialogueStateMachine ? ((DialogueStateMachine)machine).SelectedWindow
            : DialogueWindowsManager.Instance.IfExists()?.GetDialogueWindow(named.Type);
    }
}
