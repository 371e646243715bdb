/*
 * Sets the state of one checklist line and, if there is a message and a window for it, shows the
 * message and notes it in the log. Both quest part actions go through Apply. The state is set
 * before anything is shown, so the notice is built after the change.
 */
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachineDialogueSystem;

namespace Emberwold.WorldMachine;

/// <summary>What the two actions that change a checklist have in common.</summary>
internal static class QuestPartChange
{
    /// <summary>False where there is no such line.</summary>
    public static bool Apply(
        Action action,
        DatabaseVaribleReference? variable,
        QuestPartState newState,
        DialogueWindowTypeReference window,
        DialogueTextStatement? message)
    {
        // The pattern also catches a null reference and a variable of another type; nothing has
        // been changed at this point.
        if (variable?.Variable is not QuestPartStateVariable part)
        {
            Log.Error("Can't change variable. Not found", action);
            return false;
        }

        part.State = newState;
        // A silent change is a success, too: true lets a caller with more lines go on.
        if (message == null || window.Type is null)
        {
            return true;
        }

        WindowHelher.ChangeState(true, window.Type);
        DialogueWindowsManager? manager = DialogueWindowsManager.Instance;
        DialogueWindow? shown = manager == null ? null : manager.GetDialogueWindow(window.Type);
        // The quest notice needs a MessageWindow, a quest as the action's owner and a record found
        // by its id. If one of them is lacking, a window that was found gets the plain statement
        // instead.
        if (shown.IfExists() is MessageWindow messages && action.Owner.IfExists() is QuestStateMachine { QuestId: var id }
            && QuestHolderSerializedData.FindQuest(id).IfExists() is { } quest)
        {
            // Open tasks are listed only when the line becomes NotComplete; for other states the
            // list is empty.
            messages.ShowNotice(quest.QuestName, newState == QuestPartState.NotComplete ? quest.OpenTasks : [], message);
        }
        else if (shown != null)
        {
            manager!.ShowStatement(null, message, shown);
        }

        // Reached even if no window was found, so the message is noted all the same.
        LogHolder.Note(action, message);
        return true;
    }
}
