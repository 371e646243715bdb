using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside a terrain: has its ground drawn, and gives its paint, which says where grass, earth and stone are, to the material of a
/// map. For makers of levels: see ViewsYard.
/// </summary>
public sealed class MapMaterialSetuper : Component
{
    [Authored] private Material material = null!;

    protected override void OnStarted()
    {
        TerrainRenderer land = Entity.Get<TerrainRenderer>()!;
        land.ComponentEnabled = true;
        material.SetTexture(Material.MainTexture, land.Terrain!.Paint);
    }
}
