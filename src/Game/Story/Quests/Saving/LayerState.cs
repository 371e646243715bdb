namespace Emberwold.QuestSystem;

/// <summary>The last step that a layer has reported.</summary>
public sealed class LayerState
{
    public string LayerName = "";
    public string State = "";
}
