/*
 * Holds the player's quests as ids and turns them back into the quests of the files.
 * PlayerQuestsHolder fills the four lists when it saves, and its Restore reads the properties that
 * look the ids up through Find. The lookups share one static list of quests, which is read at
 * first use and kept until Assets.Forgotten drops it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>The player's quests as saves hold them. Ids that the game doesn't know are passed over.</summary>
public sealed class QuestHolderSerializedData
{
    private static List<QuestStateMachine>? availableQuests;

    public List<string> completedQuestsIds = new();
    public List<ActiveQuestData> activeQuestsData = new();
    public List<string> canceledQuestIds = new();
    public List<string> failedQuestIds = new();

    static QuestHolderSerializedData()
    {
        // Only the list is dropped; the next use of AvailableQuests reads the files again.
        Assets.Forgotten += static () => availableQuests = null;
    }

    /// <summary>All quests of the game. One that can't be read is an error and left out.</summary>
    public static IReadOnlyList<QuestStateMachine> AvailableQuests => availableQuests ??= ReadQuests();

    public IEnumerable<QuestStateMachine> Quests => Find(activeQuestsData.Select(static quest => quest.questID));

    public IEnumerable<QuestStateMachine> CompletedQuests => Find(completedQuestsIds);

    public IEnumerable<QuestStateMachine> CanceledQuests => Find(canceledQuestIds);

    public IEnumerable<QuestStateMachine> FailedQuestIds => Find(failedQuestIds);

    /// <summary>The quest of the file, or none.</summary>
    public static QuestStateMachine? FindQuest(string? id) => AvailableQuests.FirstOrDefault(quest => quest.QuestId == id);

    /// <summary>
    /// Null if no active quest has the id; Restore then begins with an empty state.
    /// </summary>
    public QuestState? GetQuestState(string id) => activeQuestsData.Find(quest => quest.questID == id)?.questState;

    private static IEnumerable<QuestStateMachine> Find(IEnumerable<string> ids)
    {
        // The set drops duplicates, and the result has the order of AvailableQuests: ids b, a, b
        // give a, b.
        var wanted = ids.ToHashSet();
        return AvailableQuests.Where(quest => wanted.Contains(quest.QuestId));
    }

    private static List<QuestStateMachine> ReadQuests()
    {
        var quests = new List<QuestStateMachine>();
        foreach (string path in Assets.ListPaths("_Emberwold/Quests", MachineFiles.Quest))
        {
            // Caught for each file, so one bad quest doesn't cost the others.
            try
            {
                quests.Add(Assets.Load<QuestStateMachine>(path)!);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }

        return quests;
    }
}
