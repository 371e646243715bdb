using Emberwold.Engine;

namespace Emberwold.WorldMachineDialogueSystem;

/// <summary>The height of a line that has no text of its own to say it.</summary>
public sealed class DialogueStatementSizeProvider : Component, IMeasured
{
    public float height = 30f;

    public float GetPreferredSize(LayoutAxis axis) => axis == LayoutAxis.Vertical ? height : 0f;
}
