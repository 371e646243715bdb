/*
 * Passes the authored state to the bottom buttons of the main dialogue window when the node is
 * entered.
 */
using Emberwold.Engine;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>Whether the window of talks has its button for trade.</summary>
[Phrase("allow trade", Sets = "state: yes")]
[Phrase("refuse trade", Sets = "state: no")]
public sealed class SetTradeState : Action, IOnEnterHandler
{
    [Authored] private bool state;

    public void OnEnter(Transition? transition)
    {
        DialogueWindowsManager? manager = DialogueWindowsManager.Instance;
        // A missing manager and a missing window end in the same error. The manager is tested
        // first because the window is asked of it.
        if (manager != null && manager.GetDialogueWindow<MainDialogueWindow>().IfExists() is { } window)
        {
            window.SetBottomButtonsState(state);
        }
        else
        {
            Log.Error("There are no window to lock trading", this);
        }
    }
}
