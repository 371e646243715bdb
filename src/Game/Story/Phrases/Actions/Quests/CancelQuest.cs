using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>Neither done nor failed: the player was paid to let it be, or it no longer matters.</summary>
[MenuLocation("Quest system/Cancel quest")]
[Phrase("cancel quest {quest}", Sets = "addToCanceledList: yes")]
[Phrase("cancel quest", Sets = "quest: this, addToCanceledList: yes")]
public sealed class CancelQuest : Action, IOnEnterHandler
{
    [Authored] private QuestStateMachine? quest;
    [Authored] private bool addToCanceledList;

    public void OnEnter(Transition? transition)
    {
        if (PlayerQuestsHolder.Find(this).IfExists() is { } holder && quest != null)
        {
            holder.CancelQuest(quest, addToCanceledList, ignoreActive: false);
        }
    }
}
