/*
 * Fills a list once, at its start, with a row for each quest of the authored kind. The kind picks
 * a count and then the matching getter from PlayerQuestsHolder, and each quest that is kept gets a
 * copy of the template row, which QuestPalmtopItem.Init fills. Nothing here listens for later
 * changes, so the rows keep the selection made at that moment.
 */
using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>Lists the quests of one kind, as they are when the palmtop is opened.</summary>
public sealed class QuestLogPanel : Component
{
    /// <summary>Copied for each quest.</summary>
    [Authored] private QuestPalmtopItem item = null!;
    [Authored] private QuestLogType type;

    public enum QuestLogType
    {
        Active = 0,
        Completed = 1,
        Canceled = 2,
        Failed = 3,
    }

    protected override void OnStarted()
    {
        item.Entity.SetActive(false);
        PlayerQuestsHolder quests = PlayerQuestsHolder.Instance!;
        int count = type switch
        {
            QuestLogType.Active => quests.ActiveQuestsCount,
            QuestLogType.Completed => quests.CompletedQuestsCount,
            QuestLogType.Canceled => quests.CanceledQuestsCount,
            _ => quests.FailedQuestsCount,
        };
        for (int i = 0; i < count; i++)
        {
            // The cases must match those of the count above, because the index is bounded by that
            // count. Failed takes the default branch in both.
            QuestStateMachine quest = type switch
            {
                QuestLogType.Active => quests.GetActiveQuest(i).Quest,
                QuestLogType.Completed => quests.GetCompletedQuest(i),
                QuestLogType.Canceled => quests.GetCanceledQuest(i),
                _ => quests.GetFailedQuest(i),
            };

            // An errand that came to nothing may come back.
            if (type is QuestLogType.Canceled or QuestLogType.Failed
                && (quests.HasActiveQuest(quest) || quests.HasCompletedQuest(quest)))
            {
                continue;
            }

            QuestPalmtopItem row = item.Entity.Copy(Entity).Get<QuestPalmtopItem>()!;
            // The template was switched off above, so each copy is switched on by itself.
            row.Entity.SetActive(true);
            row.Init(quest);
        }
    }
}
