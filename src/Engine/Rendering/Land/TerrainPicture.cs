using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Everything that is drawn of one terrain: the ground itself and that of its surroundings, and what grows on both. It is made
/// without the drawing library, so that a worker can do it, and then handed over to that in steps.
/// </summary>
internal sealed class TerrainPicture
{
    private readonly TextureLevels? _paint;

    /// <summary>A part of another land only needs to know that one and where it lies.</summary>
    public TerrainPicture(Terrain terrain, Vector3 corner, Terrain? whole = null, Vector3 wholeCorner = default)
    {
        Terrain = terrain;
        Corner = corner;
        Terrain? outer = terrain.Surroundings;
        float margin = outer is null ? 0f : (outer.Size.X - terrain.Size.X) * 0.5f;
        Vector3 outerCorner = corner - new Vector3(margin, 0f, margin);
        Ground = new TerrainMesh(terrain, corner, whole ?? outer, whole is null ? outerCorner : wholeCorner, null, default);
        Surroundings = outer is null ? null : new TerrainMesh(outer, outerCorner, null, default, terrain, corner);
        var lands = new List<(Terrain Terrain, Vector3 Corner)> { (terrain, corner) };
        if (outer is not null)
        {
            lands.Add((outer, outerCorner));
        }

        Plants = lands.ConvertAll(land => new PlantField(land.Terrain, land.Corner));
        FlatPlants = whole is null ? new FlatPlants(lands) : null;
        _paint = terrain.Paint == null ? null : new TextureLevels(terrain.Paint!, terrain.PaintPixels);
    }

    public Terrain Terrain { get; }

    public Vector3 Corner { get; }

    /// <summary>None until all is handed over.</summary>
    public Gpu? Gpu { get; private set; }

    public TerrainMesh Ground { get; }

    public TerrainMesh? Surroundings { get; }

    public List<PlantField> Plants { get; }

    /// <summary>Those of a part are drawn with the whole land.</summary>
    public FlatPlants? FlatPlants { get; }

    public bool HasGrass => Terrain.Grass != null && Terrain.Layers.Count > 0;

    /// <summary>Whether a place lies above or below the land itself, without its surroundings.</summary>
    public bool Contains(float x, float z)
    {
        return x >= Corner.X && z >= Corner.Z && x <= Corner.X + Terrain.Size.X && z <= Corner.Z + Terrain.Size.Z;
    }

    public void Release()
    {
        Ground.Release();
        Surroundings?.Release();
        FlatPlants?.Release();
    }

    /// <summary>Hands everything over to the drawing library, by small steps on the main thread.</summary>
    public IEnumerator HandOver(Gpu gpu, Drawing drawing)
    {
        foreach (IEnumerator? part in (IEnumerator?[])
            [_paint?.HandOver(gpu), Ground.HandOver(gpu), Surroundings?.HandOver(gpu), FlatPlants?.HandOver(gpu, drawing)])
        {
            while (part is not null && part.MoveNext())
            {
                yield return null;
            }
        }

        Gpu = gpu;
    }
}
