using System.Numerics;

namespace Emberwold.Engine;

/// <summary>A square of <see cref="TerrainIndices.Cells"/> by as many cells.</summary>
internal struct TerrainPiece
{
    public Vector4 Sphere;

    /// <summary>The coarsest level that still meets the land beside it.</summary>
    public int CoarsestLevel;

    /// <summary>The coarsest level that still shows its cliffs where they are.</summary>
    public int TrueLevel;

    public int Level;

    /// <summary>Covered by finer land.</summary>
    public bool IsCovered;
}
