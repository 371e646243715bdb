/*
 * Looks a quest up in the player's quest holder and answers for one of five states or its
 * contrary. The number of the authored state carries both: its lowest bit says whether to negate,
 * the rest which state to ask for.
 */
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.WorldMachine;

namespace Emberwold;

/// <summary>What has become of a quest. One that failed or was canceled stays so when it begins again.</summary>
[MenuLocation("Quest system/Has quest")]
[Phrase("{quest} is new", Sets = "state: Unassigned")]
[Phrase("{quest} is not new", Sets = "state: NotUnasigned")]
[Phrase("{quest} is done", Sets = "state: Completed")]
[Phrase("{quest} is not done", Sets = "state: NotCompleted")]
[Phrase("{quest} is {state}")]
public sealed class HasQuest : Condition
{
    [Authored] private QuestStateMachine? quest;
    [Authored] private QuestState state;

    /// <summary>An odd one is the contrary of the one before it.</summary>
    public enum QuestState
    {
        Unassigned = 0,
        NotUnasigned = 1,
        Active = 2,
        NotActive = 3,
        Completed = 4,
        NotCompleted = 5,
        Canceled = 6,
        NotCanceled = 7,
        Failed = 8,
        NotFailed = 9,
    }

    public override int Complexity => 200;

    public override bool IsSatisfied
    {
        get
        {
            // Without a quest or a holder the negated states fail too, since this returns before
            // the negation.
            if (quest == null || PlayerQuestsHolder.Find(this, "No quest holder found in the scene").IfExists() is not { } holder)
            {
                return false;
            }

            bool isNot = ((int)state & 1) != 0;
            // NotCompleted is 5: its low bit is set, and clearing it leaves 4, Completed. A
            // completed quest then gives true != true, so false. Unassigned takes the last arm, as
            // would any even number without an arm of its own.
            return isNot != (QuestState)((int)state & ~1) switch
            {
                QuestState.Active => holder.HasActiveQuest(quest),
                QuestState.Completed => holder.HasCompletedQuest(quest),
                QuestState.Canceled => holder.HasCanceledQuest(quest),
                QuestState.Failed => holder.HasFailedQuest(quest),
                _ => !holder.HasActiveQuest(quest) && !holder.HasCompletedQuest(quest)
                    && !holder.HasCanceledQuest(quest) && !holder.HasFailedQuest(quest),
            };
        }
    }
}
