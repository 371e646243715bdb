namespace Emberwold.Engine;

/// <summary>What the renderer spends on the picture, beyond what single cameras and lights say.</summary>
public sealed class QualityPreset
{
    /// <summary>
    /// How large things count when simpler shapes take their place. Scenery is also left out by it, but nothing that a player
    /// looks for: people, beasts and all that can be taken away.
    /// </summary>
    public float detail = 1f;

    /// <summary>The share of the grass that is drawn.</summary>
    public float grass = 1f;
}
