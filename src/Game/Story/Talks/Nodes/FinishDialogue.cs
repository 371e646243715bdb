using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>Ends the talk. The last words are still to be read while the player goes.</summary>
[MenuLocation("Dialogue system/Finish dialogue")]
[Phrase("end")]
public sealed class FinishDialogue : Action, IOnEnterHandler
{
    public void OnEnter(Transition? transition)
    {
        if (Owner is DialogueStateMachine && ((DialogueStateMachine)Owner).SelectedWindow.IfExists() is { } window)
        {
            window.LeaveLastWords();
            FinishIn(window);
        }
    }

    /// <summary>Closes the window. The owner of the talk hears of that, and deletes its machine.</summary>
    internal static void FinishIn(DialogueWindow window)
    {
        window.IsVisible = false;
        window.Clear();
        (window.IfExists() as IOnFinishDialogueHandler)?.OnDialogueFinish();
    }
}
