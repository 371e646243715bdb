using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Notes for a tool that strews things over a land: what, how many, and by how many degrees each may be turned. The game does
/// nothing with it. For makers of levels: see ViewsYard.
/// </summary>
public sealed class TerrainRand : Component
{
    [Authored] private Entity? template;
    [Authored] private int count = 1000;
    [Authored] private float randomRotationX;
    [Authored] private float randomRotationY;
    [Authored] private float randomRotationZ;

    public Entity? Template => template;

    public int Count => count;

    public float RandomRotationX => randomRotationX;

    public float RandomRotationY => randomRotationY;

    public float RandomRotationZ => randomRotationZ;
}
