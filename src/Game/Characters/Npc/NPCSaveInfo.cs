using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.QuestSystem;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>All that is needed to make a character anew as he was.</summary>
[SavedAs("NPCSaveInfo")]
public sealed class NPCSaveInfo
{
    public string prefabPath = "";
    public Vector3 position;
    public Quaternion rotation;
    public List<NPCState> states = new();

    /// <summary>He came with the player, and goes with him. Sent beasts do so, too, unless their quest counts the dead.</summary>
    internal bool IsPassingBy => Find<PopulationNPCHandler.State>() is { isUnderPopulationSystemControl: true }
        || SentBeast is { databaseVariableID: null };

    /// <summary>The quest that counted the beast is over. It would still wait where the player has run from it.</summary>
    internal bool IsDismissed => SentBeast is { databaseVariableID: not null } beast
        && PlayerQuestsHolder.Instance.IfExists() is { } quests && !quests.HasActiveQuest(beast.dependentQuestId);

    /// <summary>The dead stay where they lie.</summary>
    private HealthState? SentBeast =>
        Find<HealthState>() is { currentHealth: > 0f, dependentQuestId.Length: > 0 } beast ? beast : null;

    public NPCState? GetState(string tag) => states.Find(state => state.tag == tag);

    /// <summary>Wherever a fight has led him, he has had the time to go back. The dead stay where they lie.</summary>
    internal void ReturnToPost()
    {
        if (Find<BaseScript.BaseScriptState>() is { hasPost: true } mind && Find<HealthScript.HealthState>() is { health: > 0f })
        {
            position = mind.post;
            mind.currentOverrideBehaviour = "";
            states.RemoveAll(static state => state.state is NPCPositionSaver.PositionState);
        }
    }

    private T? Find<T>()
        where T : class
    {
        return states.Find(static state => state.state is T)?.state as T;
    }
}
