/*
 * Builds the meshes, plants and grass of a terrain and, if it has one, of the larger land round
 * it, all in the constructor. Corners are worked out first, since each part is placed by them.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>Everything that is drawn of one terrain: the ground itself and that of its surroundings, and what grows on both.</summary>
internal sealed class TerrainPicture
{
    public TerrainPicture(Gpu gpu, Drawing drawing, Terrain terrain, Vector3 corner)
    {
        Gpu = gpu;
        Corner = corner;
        Terrain? outer = terrain.Surroundings;
        // Half the difference in width centres the outer land: 1000 round 200 gives 400, so its
        // corner lies 400 lower in x and z. Only X is measured, so z must differ by as much.
        float margin = outer is null ? 0f : (outer.Size.X - terrain.Size.X) * 0.5f;
        Vector3 outerCorner = corner - new Vector3(margin, 0f, margin);
        Ground = new TerrainMesh(gpu, terrain, corner, outer, outerCorner, null, default);
        Surroundings = outer is null ? null : new TerrainMesh(gpu, outer, outerCorner, null, default, terrain, corner);
        // The inner terrain comes first, so Plants[0] is its own.
        var lands = new List<(Terrain Terrain, Vector3 Corner)> { (terrain, corner) };
        if (outer is not null)
        {
            lands.Add((outer, outerCorner));
        }

        Plants = lands.ConvertAll(land => new PlantField(land.Terrain, land.Corner));
        FlatPlants = new FlatPlants(gpu, drawing, lands);
        Grass = terrain.Grass == null || terrain.Layers.Count == 0 ? null : new GrassField(gpu, terrain, corner);
    }

    public Gpu Gpu { get; }

    public Vector3 Corner { get; }

    public TerrainMesh Ground { get; }

    public TerrainMesh? Surroundings { get; }

    public List<PlantField> Plants { get; }

    public FlatPlants FlatPlants { get; }

    public GrassField? Grass { get; }
}
