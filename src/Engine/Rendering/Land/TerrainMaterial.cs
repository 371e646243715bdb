namespace Emberwold.Engine;

/// <summary>How a terrain's kinds of ground meet.</summary>
public enum TerrainMaterial
{
    /// <summary>They run into one another in patches and tufts.</summary>
    Blended,

    /// <summary>They fade into one another, which costs less.</summary>
    Plain,
}
