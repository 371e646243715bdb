using System.Collections.Generic;
using Emberwold.Engine;

namespace Emberwold.QuestSystem;

/// <summary>Marks an object of a level for quests: a spot, a thing, somebody.</summary>
public sealed class Tag : Component
{
    /// <summary>All that live, by their tag, in the order in which they started.</summary>
    private static readonly Dictionary<string, List<Tag>> tags = new();

    [Authored, GivesName("tag")] private string objectTag = "";

    public string ObjectTag => objectTag;

    /// <summary>The object that has carried the tag for the longest time, or none.</summary>
    public static Entity? GetObjectByTag(string tag) => tags.TryGetValue(tag, out List<Tag>? marked) ? marked[0].Entity : null;

    public static IReadOnlyList<Tag> GetAllByTag(string tag) => tags.TryGetValue(tag, out List<Tag>? marked) ? marked : [];

    public static int GetObjectsWithTagCount(string tag) => tags.TryGetValue(tag, out List<Tag>? marked) ? marked.Count : 0;

    /// <summary>Takes the mark off at once.</summary>
    public void Delete() => Objects.DestroyNow(this);

    protected override void OnStarted()
    {
        if (!tags.TryGetValue(objectTag, out List<Tag>? marked))
        {
            tags[objectTag] = marked = new List<Tag>();
        }

        marked.Add(this);
    }

    protected override void OnRemoved()
    {
        if (tags.TryGetValue(objectTag, out List<Tag>? marked) && marked.Remove(this) && marked.Count == 0)
        {
            tags.Remove(objectTag);
        }
    }
}
