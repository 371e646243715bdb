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
    public Vector4 Sphere;
}
