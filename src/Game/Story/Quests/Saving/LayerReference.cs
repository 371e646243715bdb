/*
 * Pairs a quest's id with a layer's name, for other code to read but not to set.
 */
using Emberwold.Engine;

namespace Emberwold.QuestSystem;

/// <summary>Names a layer of a quest.</summary>
public sealed class LayerReference
{
    [Authored] private string questId;
    [Authored] private string layerName;

    public LayerReference(string questId, string layerName)
    {
        this.questId = questId;
        this.layerName = layerName;
    }

    /// <summary>
    /// Both names start empty, not null.
    /// </summary>
    private LayerReference()
        : this("", "")
    {
    }

    public string QuestId => questId;

    public string LayerName => layerName;
}
