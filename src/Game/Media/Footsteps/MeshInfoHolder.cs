using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Tells steps which material a triangle of the mesh collider stands for. Needed where bodies meet another mesh than the one
/// that is seen. For makers of levels: see PartsYard.
/// </summary>
public sealed class MeshInfoHolder : Component
{
    [Authored] private MeshInfo? info;

    public int GetSubmesh(int triangle) => info is null ? -1 : info.GetSubmesh(triangle);
}
