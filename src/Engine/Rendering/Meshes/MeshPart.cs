namespace Emberwold.Engine;

/// <summary>The triangles of a mesh that have one material: a range of its indices.</summary>
public readonly record struct MeshPart(int FirstIndex, int IndexCount, Material? Material = null);
