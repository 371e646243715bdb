/*
 * Carries the holder's quests and switched-off layers into saves and back. OnStateUpdated keeps
 * the last reported step of each layer in questStates, and CaptureQuests writes these beside the
 * ids of the ended quests. On loading, LoadQuests or BeginWithoutQuests goes through BeginGame to
 * Restore, which clears the lists, clones the active quests and puts their layers back at the
 * recorded steps. ForgetGame empties the holder earlier, when loading starts.
 */
using System.Collections.Generic;
using System.Linq;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <content>A loaded game goes on at the steps that the layers of its quests have reported last.</content>
public sealed partial class PlayerQuestsHolder
{
    private readonly SavedState<QuestHolderSerializedData> savedQuests;
    private readonly SavedState<DeactivatedLayersData> savedLayers;

    /// <summary>By the quest's id.</summary>
    private readonly Dictionary<string, QuestState> questStates = new();

    public void OnStateUpdated(StateMachine stateMachine, string layerName, string? stateName)
    {
        if (stateMachine is not QuestStateMachine)
        {
            return;
        }

        string id = ((QuestStateMachine)stateMachine).QuestId;
        if (!questStates.TryGetValue(id, out QuestState? state))
        {
            questStates.Add(id, state = new QuestState());
        }

        // A layer has one entry at most: reports of step A and then B leave only B. A null step is
        // kept as an empty string.
        state.States.RemoveAll(known => known.LayerName == layerName);
        state.States.Add(new LayerState { LayerName = layerName, State = stateName ?? "" });
    }

    /// <summary>Puts the quests of a save in the place of those that there are.</summary>
    public void Restore(QuestHolderSerializedData data)
    {
        Clear();
        foreach (QuestStateMachine quest in data.Quests)
        {
            var copy = (QuestStateMachine)quest.Clone(Entity);
            QuestState state = data.GetQuestState(quest.QuestId) ?? new QuestState();
            foreach (LayerState layer in state.States)
            {
                if (copy.RestoreLayer(layer.LayerName, layer.State))
                {
                    Log.Info("Restoring quest state", copy);
                }
            }

            // Set only after the loop. OnStateUpdated changes the list of the state it finds here,
            // so a report during the loop would otherwise change the list being walked.
            questStates[quest.QuestId] = state;
            activeQuests.Add((quest, copy));
        }

        completedQuests.AddRange(data.CompletedQuests);
        canceledQuests.AddRange(data.CanceledQuests);
        failedQuests.AddRange(data.FailedQuestIds);

        // In old saves quests have ended with lines that were still open.
        foreach (QuestStateMachine quest in completedQuests.Concat(canceledQuests).Concat(failedQuests))
        {
            // StartQuest takes a quest out of the completed ones only, so a canceled or failed
            // quest may be active again, and then its open lines must stay.
            if (!HasActiveQuest(quest))
            {
                quest.HideOpenTasks();
            }
        }
    }

    private void LoadQuests(QuestHolderSerializedData data)
    {
        Log.Info("Quests key found");
        BeginGame(data);
    }

    private void BeginWithoutQuests()
    {
        Log.Info("No quests key found");
        // Empty data still goes through Restore, so the quests of an earlier game are cleared here
        // too.
        BeginGame(new());
    }

    /// <summary>
    /// A quest in endingQuests is written among the completed ones and left out of the active ones;
    /// Union keeps it from being listed twice.
    /// </summary>
    private QuestHolderSerializedData CaptureQuests() => new()
    {
        completedQuestsIds = [.. completedQuests.Union(endingQuests).Select(static quest => quest.QuestId)],
        canceledQuestIds = canceledQuests.ConvertAll(static quest => quest.QuestId),
        failedQuestIds = failedQuests.ConvertAll(static quest => quest.QuestId),
        activeQuestsData = activeQuests.ConvertAll(static active => active.Quest).FindAll(quest => !endingQuests.Contains(quest))
            .ConvertAll(quest => new ActiveQuestData
            {
                questID = quest.QuestId,
                questState = questStates.GetValueOrDefault(quest.QuestId) ?? new QuestState(),
            }),
    };

    private DeactivatedLayersData CaptureLayers() => new() { references = deactivatedLayers };

    public void RestoreLayers(DeactivatedLayersData data)
    {
        ClearTickLayers();
        // The list itself is taken over, so the holder and the data share it.
        deactivatedLayers = data.references;
    }

    /// <summary>Forgets the quests when another game begins. Its own are read when its level stands.</summary>
    private void ForgetGame()
    {
        Clear();
        ClearTickLayers();
        databases.Clear();
    }

    private void Clear()
    {
        // Copies are deleted while the list still names them.
        activeQuests.ForEach(static active => active.Copy.Delete());
        activeQuests.Clear();
        completedQuests.Clear();
        canceledQuests.Clear();
        failedQuests.Clear();
        // Complete ends a quest only if it is still in this list, so a completion that waits for
        // the next frame comes to nothing.
        endingQuests.Clear();
        questStates.Clear();
    }
}
