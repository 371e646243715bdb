using Emberwold.Engine;
using Emberwold.QuestSystem;

namespace Emberwold;

/// <summary>What a save keeps of a creature's health.</summary>
[SavedAs("AnimalHealthState")]
public sealed class HealthState
{
    /// <summary>From 0 down it is dead.</summary>
    public float currentHealth = 100f;

    /// <summary>The quest that it belongs to. Until that is done its body stays.</summary>
    public string dependentQuestId = "";

    /// <summary>The fact that its death changes.</summary>
    public string? databaseVariableID;
    public string? variableName;

    internal bool IsQuestActive => PlayerQuestsHolder.Instance.IfExists()?.HasActiveQuest(dependentQuestId) == true;

    /// <summary>What <see cref="AnimalHealth.IsSent"/> was, as only a save has the fact here.</summary>
    internal bool IsSent => databaseVariableID is not null && IsQuestActive;
}
