using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Ends the talk.</summary>
[Phrase("end")]
public sealed class FinishDialogue : Action, IOnEnterHandler
{
    public void OnEnter(Transition? transition)
    {
        if (Owner is DialogueStateMachine && ((DialogueStateMachine)Owner).SelectedWindow.IfExists() is { } window)
        {
            FinishIn(window);
        }
    }

    /// <summary>Whoever holds the talk deletes its machine when the window tells him.</summary>
    internal static void FinishIn(DialogueWindow window)
    {
        window.IsVisible = false;
        window.Clear();
        (window.IfExists() as IOnFinishDialogueHandler)?.OnDialogueFinish();
    }
}
