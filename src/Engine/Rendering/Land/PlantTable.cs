namespace Emberwold.Engine;

/// <summary>The plants that several terrains share.</summary>
public sealed class PlantTable : DataAsset
{
    public PlantKind[] plants = [];
}
