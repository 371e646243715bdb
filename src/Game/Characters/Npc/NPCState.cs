namespace Emberwold;

/// <summary>What one <see cref="INPCStateSaver"/> remembers.</summary>
[SavedAs("NPCState")]
public sealed class NPCState
{
    public string tag = "";
    public object? state;
}
