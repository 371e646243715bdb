namespace Emberwold;

/// <summary>Saves have the numbers.</summary>
public enum QuestPartState
{
    Hidden = 0,
    NotComplete = 1,
    Complete = 2,
    Failed = 3,
}
