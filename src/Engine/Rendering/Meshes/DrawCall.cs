namespace Emberwold.Engine;

/// <summary>One part of a mesh at a row of places.</summary>
internal readonly record struct DrawCall(
    Mesh Mesh,
    MeshPart Part,
    Material Material,
    int FirstInstance,
    int InstanceCount,
    ShaderVariant Lights,
    float Distance);
