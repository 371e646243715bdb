using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>All that is needed to make a character anew as he was.</summary>
[SavedAs("NPCSaveInfo")]
public sealed class NPCSaveInfo
{
    public string prefabPath = "";
    public Vector3 position;
    public Quaternion rotation;

    /// <summary>Where he came into the world. Zero in older saves.</summary>
    public Vector3 origin;
    public List<NPCState> states = new();

    /// <summary>
    /// He came with the player, and goes with him. So does a beast that a quest has sent, unless that still counts the dead, and
    /// one of an older save, which knows no way home.
    /// </summary>
    internal bool IsPassingBy => !IsDead && (Find<PopulationNPCHandler.State>() is { isUnderPopulationSystemControl: true }
        || (Find<HealthState>() is { IsSent: false } beast && (beast is { dependentQuestId.Length: > 0 } || origin == default)));

    /// <summary>The dead stay where they lie, as long as somebody needs them.</summary>
    private bool IsDead =>
        Find<HealthState>() is { currentHealth: <= 0f } || Find<HealthScript.HealthState>() is { health: <= 0f };

    public NPCState? GetState(string tag) => states.Find(state => state.tag == tag);

    /// <summary>
    /// Wherever a fight has led him, he has had the time to go back. Who has no post, such as a beast, goes where he came from.
    /// </summary>
    internal void ReturnToPost()
    {
        BaseScript.BaseScriptState? mind = Find<BaseScript.BaseScriptState>();
        Vector3 post = mind is { hasPost: true } ? mind.post : origin;
        if (IsDead || post == default)
        {
            return;
        }

        position = post;
        states.RemoveAll(static state => state.state is NPCPositionSaver.PositionState);
        if (mind is not null)
        {
            mind.currentOverrideBehaviour = "";
        }
    }

    private T? Find<T>()
        where T : class
    {
        return states.Find(static state => state.state is T)?.state as T;
    }
}
