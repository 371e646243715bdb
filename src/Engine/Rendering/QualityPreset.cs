namespace Emberwold.Engine;

/// <summary>What the renderer spends on the picture, beyond what single cameras and lights say.</summary>
public sealed class QualityPreset
{
    /// <summary>How large things count when simpler shapes take their place, or nothing does.</summary>
    public float detail = 1f;

    /// <summary>The share of the grass that is drawn.</summary>
    public float grass = 1f;
}
