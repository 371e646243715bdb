/*
 * Starts the authored quest through the player's quest holder when the node is entered; it does
 * nothing if the holder or the quest is missing.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

[MenuLocation("Quest system/Start quest")]
[Phrase("start quest {quest}")]
public sealed class StartQuest : Action, IOnEnterHandler
{
    [Authored] private QuestStateMachine? quest;

    public void OnEnter(Transition? transition)
    {
        if (PlayerQuestsHolder.Find(this).IfExists() is { } holder && quest != null)
        {
            holder.StartQuest(quest);
        }
    }
}
