using System;
using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>For objects of levels that are there or not by how far a quest has come.</summary>
public sealed class HasQuestCondition : ConditionBehaviour
{
    [Authored] private QuestState state;
    [Authored] private QuestStateMachine? quest;

    /// <summary>A negative one is the contrary.</summary>
    public enum QuestState
    {
        /// <summary>Canceled and failed ones count as well.</summary>
        NotAssigned = 0,
        Active = 1,
        NotActive = -1,
        Completed = 2,
        NotCompleted = -2,
    }

    public override int Complexity => 300;

    public override bool IsSatisfied
    {
        get
        {
            if (quest == null)
            {
                return true;
            }

            PlayerQuestsHolder? holder = PlayerQuestsHolder.Instance;
            bool isActive = holder != null && holder.HasActiveQuest(quest);
            bool isCompleted = holder != null && holder.HasCompletedQuest(quest);
            return state == QuestState.NotAssigned ? !isActive && !isCompleted
                : (Math.Abs((int)state) == (int)QuestState.Active ? isActive : isCompleted) == state > 0;
        }
    }
}
