using System.Numerics;

namespace Emberwold.Engine;

/// <summary>One corner of a mesh's triangles.</summary>
public struct MeshCorner
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;

    /// <summary>Red, green and blue as light, not as on the screen; w is how much of the sky this corner sees.</summary>
    public Vector4 Color;

    /// <summary>Where a leaf picture's corner lies from its middle, in metres, when it is turned towards the eye.</summary>
    public Vector2 Spread;

    /// <summary>
    /// How far the wind moves this corner, 0 to 1. Bodies don't sway: of them it says how much they shine here.
    /// </summary>
    public float Sway;

    public MeshCorner(Vector3 position, Vector3 normal, Vector2 uv)
    {
        Position = position;
        Normal = normal;
        Uv = uv;
        Color = Vector4.One;
    }
}
