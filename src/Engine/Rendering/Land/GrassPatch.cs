using System.Numerics;

namespace Emberwold.Engine;

/// <summary>The grass in one square of the ground, which is known by its column and row.</summary>
internal struct GrassPatch
{
    public int Column;
    public int Row;

    /// <summary>Where it grows; none where there is no land, or none with grass.</summary>
    public TerrainPicture? Land;
    public int Count;

    /// <summary>What <see cref="Engine.Burns.Describe"/> said of it when it was grown.</summary>
    public int Burns;
    public Vector4 Sphere;

    /// <summary>The ground has burnt since, or is green again.</summary>
    public bool IsStale;
}
