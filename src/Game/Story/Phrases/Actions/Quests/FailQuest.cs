/*
 * Fails the authored quest through the player's quest holder when the node is entered; it does
 * nothing if the holder or the quest is missing.
 */
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

[MenuLocation("Quest system/Fail quest")]
[Phrase("fail quest {quest}")]
[Phrase("fail quest", Sets = "quest: this")]
public sealed class FailQuest : Action, IOnEnterHandler
{
    [Authored] private QuestStateMachine? quest;

    public void OnEnter(Transition? transition)
    {
        if (PlayerQuestsHolder.Find(this).IfExists() is { } holder && quest != null)
        {
            holder.FailQuest(quest);
        }
    }
}
