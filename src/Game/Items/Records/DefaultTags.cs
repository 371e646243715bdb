namespace Emberwold;

/// <summary>The tags that the game itself knows.</summary>
public static class DefaultTags
{
    public const string QuestItemTag = "quest_item";
}
