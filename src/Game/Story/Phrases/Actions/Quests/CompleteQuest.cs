/*
 * Completes a quest through the player's quest holder when the node is entered. Without a holder
 * it stops before it looks for a quest.
 */
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>Without a name it is the quest that says so.</summary>
[MenuLocation("Quest system/Complete quest")]
[Phrase("complete quest [{questToBeDone}]")]
public sealed class CompleteQuest : Action, IOnEnterHandler
{
    [Authored] private QuestStateMachine? questToBeDone;

    public void OnEnter(Transition? transition)
    {
        if (PlayerQuestsHolder.Find(this, "No quest holder to complete quest").IfExists() is not { } holder)
        {
            return;
        }

        // A named quest wins over the owner. With none named, an owner that isn't a
        // QuestStateMachine gives null and so the error below.
        QuestStateMachine? quest = questToBeDone == null ? Owner as QuestStateMachine : questToBeDone;
        if (quest == null)
        {
            Log.Error("No quest to complete", this);
        }
        else
        {
            holder.CompleteQuest(quest);
        }
    }
}
