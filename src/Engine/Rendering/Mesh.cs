namespace Emberwold.Engine;

/// <summary>A shape made of triangles, in one part for each material.</summary>
public sealed class Mesh : DataAsset
{
}
