using System.Collections.Generic;
using Emberwold.Engine;
using Emberwold.WorldMachine;

namespace Emberwold.QuestSystem;

/// <summary>
/// The quests and the facts of the game in progress. It is with the player from level to level, and steps the copies of active
/// quests twice a second. Lists hold the quests of the files, whatever copy was handed over.
/// </summary>
public sealed partial class PlayerQuestsHolder : Singleton<PlayerQuestsHolder>, IStateMachineOwner, IStateChangeListener
{
    private readonly List<QuestStateMachine> completedQuests = new();
    private readonly List<QuestStateMachine> canceledQuests = new();
    private readonly List<QuestStateMachine> failedQuests = new();
    private readonly List<(QuestStateMachine Quest, QuestStateMachine Copy)> activeQuests = new();

    /// <summary>
    /// Completed with the next frame. A save has them completed already, or the loaded game would wait at their last step for
    /// good.
    /// </summary>
    private readonly List<QuestStateMachine> endingQuests = new();

    public PlayerQuestsHolder()
    {
        savedQuests = new SavedState<QuestHolderSerializedData>(
            this, static () => "Quests", CaptureQuests, LoadQuests, BeginWithoutQuests);
        savedLayers = new SavedState<DeactivatedLayersData>(
            this, static () => "Deactivated layers", CaptureLayers, RestoreLayers, () => RestoreLayers(new()));
    }

    /// <summary>For parts of machines, which can do nothing without it.</summary>
    internal static PlayerQuestsHolder? Find(StateMachineObject asker, string error = "No quest holder in scene")
    {
        PlayerQuestsHolder? holder = Instance;
        if (holder != null)
        {
            return holder;
        }

        Log.Error(error, asker);
        return null;
    }

    public int ActiveQuestsCount => activeQuests.Count;

    public int CompletedQuestsCount => completedQuests.Count;

    public int CanceledQuestsCount => canceledQuests.Count;

    public int FailedQuestsCount => failedQuests.Count;

    public StateMachine? StateMachine => activeQuests.Count == 0 ? null : activeQuests[0].Quest;

    public StateMachine? RuntimeStateMachine => activeQuests.Count == 0 ? null : activeQuests[0].Copy;

    public (QuestStateMachine Quest, QuestStateMachine Copy) GetActiveQuest(int index) => activeQuests[index];

    public QuestStateMachine GetCompletedQuest(int index) => completedQuests[index];

    public QuestStateMachine GetCanceledQuest(int index) => canceledQuests[index];

    public QuestStateMachine GetFailedQuest(int index) => failedQuests[index];

    public bool HasActiveQuest(QuestStateMachine quest) => HasActiveQuest(quest.QuestId);

    public bool HasActiveQuest(string questId)
    {
        foreach ((QuestStateMachine quest, _) in activeQuests)
        {
            if (quest.QuestId == questId)
            {
                return true;
            }
        }

        return false;
    }

    public bool HasCompletedQuest(QuestStateMachine quest) => HasCompletedQuest(quest.QuestId);

    public bool HasCompletedQuest(string questId) => Contains(completedQuests, questId);

    public bool HasCanceledQuest(QuestStateMachine quest) => Contains(canceledQuests, quest.QuestId);

    public bool HasFailedQuest(QuestStateMachine quest) => Contains(failedQuests, quest.QuestId);

    /// <summary>Starts a quest, also one that is done. An active one would get a second copy, so ask before.</summary>
    public void StartQuest(QuestStateMachine quest)
    {
        completedQuests.RemoveAll(done => done.QuestId == quest.QuestId);
        QuestStateMachine asset = FindAsset(quest);
        activeQuests.Add((asset, (QuestStateMachine)asset.Clone(Entity)));
    }

    /// <summary>Takes effect in the next frame.</summary>
    public void CompleteQuest(QuestStateMachine quest)
    {
        QuestStateMachine asset = FindAsset(quest);
        endingQuests.Add(asset);
        StartRoutine(Complete(asset));
    }

    /// <summary>Ends one copy of an active quest, or only lists the quest.</summary>
    public void CancelQuest(QuestStateMachine quest, bool addToCanceled, bool ignoreActive)
    {
        int index = activeQuests.FindIndex(active => active.Quest.QuestId == quest.QuestId);
        if (index < 0 && !ignoreActive)
        {
            Log.Error("There are no quest to stop", quest);
            return;
        }

        QuestStateMachine asset = FindAsset(quest);
        if (!ignoreActive)
        {
            activeQuests[index].Copy.Delete();
            activeQuests.RemoveAt(index);
        }

        questStates.Remove(asset.QuestId);
        if (addToCanceled)
        {
            AddOnce(asset, canceledQuests);
        }
    }

    public void FailQuest(QuestStateMachine quest)
    {
        QuestStateMachine asset = FindAsset(quest);
        EndAll(asset);
        AddOnce(asset, failedQuests);
    }

    /// <summary>Forgets that a quest was completed.</summary>
    public void RemoveQuest(QuestStateMachine quest)
    {
        int index = completedQuests.FindIndex(done => done.QuestId == quest.QuestId);
        if (index < 0)
        {
            Log.Error("There are no quest to remove", quest);
            return;
        }

        completedQuests.RemoveAt(index);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        EventManager.Instance.OnSaveGame += SaveDatabases;
        EventManager.Instance.OnStartGameLoading += ForgetGame;
        EventManager.Instance.OnSleepStart += FallAsleep;
        EventManager.Instance.OnSleepEnd += WakeUp;
    }

    protected override void OnStarted()
    {
        savedQuests.Attach();
        savedLayers.Attach();
        StartRoutine(UpdateQuests());
    }

    protected override void OnRemoved()
    {
        savedQuests.Detach();
        savedLayers.Detach();
        EventManager.Instance.OnSaveGame -= SaveDatabases;
        EventManager.Instance.OnStartGameLoading -= ForgetGame;
        EventManager.Instance.OnSleepStart -= FallAsleep;
        EventManager.Instance.OnSleepEnd -= WakeUp;
        Clear();
        ClearTickLayers();
    }

    /// <summary>Conditions ask all the time, so nothing is made for the answer.</summary>
    private static bool Contains(List<QuestStateMachine> quests, string questId)
    {
        foreach (QuestStateMachine quest in quests)
        {
            if (quest.QuestId == questId)
            {
                return true;
            }
        }

        return false;
    }

    private static QuestStateMachine FindAsset(QuestStateMachine quest)
    {
        foreach (QuestStateMachine known in QuestHolderSerializedData.AvailableQuests)
        {
            if (known.QuestId == quest.QuestId)
            {
                return known;
            }
        }

        return quest;
    }

    private static void AddOnce(QuestStateMachine quest, List<QuestStateMachine> ended)
    {
        if (!ended.Exists(known => known.QuestId == quest.QuestId))
        {
            ended.Add(quest);
        }
    }

    private IEnumerator<Wait> Complete(QuestStateMachine quest)
    {
        yield return Wait.NextFrame;
        if (endingQuests.Remove(quest))
        {
            EndAll(quest);
            AddOnce(quest, completedQuests);
        }
    }

    /// <summary>A copy that is in the middle of a step finishes what it is doing.</summary>
    private void EndAll(QuestStateMachine quest)
    {
        foreach ((QuestStateMachine active, QuestStateMachine copy) in activeQuests)
        {
            if (active.QuestId == quest.QuestId)
            {
                copy.Delete();
            }
        }

        activeQuests.RemoveAll(active => active.Quest.QuestId == quest.QuestId);
        questStates.Remove(quest.QuestId);
    }
}
