namespace Emberwold.Engine;

/// <summary>One kind of ground. The colours blend into one another in patches some metres wide.</summary>
public sealed class TerrainLayer
{
    /// <summary>Its name tells the kind of ground to footsteps; without it there is none.</summary>
    public Texture? texture;

    public Color color = Color.White;

    public Color otherColor = Color.White;

    /// <summary>How much small stones show in it, 0 to 1.</summary>
    public float grit;

    /// <summary>How thick grass grows here, 0 to 1.</summary>
    public float grass;

    /// <summary>What the tips of the grass fade to where it is driest; the default is straw.</summary>
    public Color grassTips = new(0.64f, 0.592f, 0.412f);
}
