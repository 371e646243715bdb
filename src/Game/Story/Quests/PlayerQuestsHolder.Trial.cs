using System;
using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.QuestSystem;

/// <content>
/// Whoever tries a level (<c>--scene</c>) may have it with quests that have come to something already. Each load sees to it anew.
/// </content>
public sealed partial class PlayerQuestsHolder
{
    /// <summary>All four lists count only where somebody tries a level: see MachineYard.</summary>
    [Authored] private List<QuestStateMachine> questToStart = new();
    [Authored] private List<QuestStateMachine> questToComplete = new();
    [Authored] private List<QuestStateMachine> questToCancel = new();
    [Authored] private List<QuestStateMachine> questToFail = new();

    private void BeginGame(QuestHolderSerializedData data)
    {
        Restore(data);
        TellOfLoad();
        if (!ApplicationManager.IsTrial)
        {
            return;
        }

        // A loaded game may have it running already.
        questToStart.FindAll(quest => quest != null && !HasActiveQuest(quest)).ForEach(StartQuest);
        Each(questToComplete, CompleteQuest);
        Each(questToCancel, quest => CancelQuest(quest, addToCanceled: true, ignoreActive: true));
        Each(questToFail, FailQuest);

        static void Each(List<QuestStateMachine> quests, Action<QuestStateMachine> end)
        {
            quests.FindAll(static quest => quest != null).ForEach(end);
        }
    }
}
