/*
 * Pairs the id of an active quest with its layers' last steps.
 */
namespace Emberwold.QuestSystem;

public sealed class ActiveQuestData
{
    public string questID = "";
    public QuestState questState = new();
}
