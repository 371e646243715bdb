using Emberwold.Engine;

namespace Emberwold;

/// <summary>Tells a sector from the others.</summary>
public sealed class TerrainControllerData : Component
{
    [Authored] private int index;

    /// <summary>Whether all that stands in the sector has been made.</summary>
    public bool IsComplete { get; internal set; }

    public int GetIndex() => index;
}
