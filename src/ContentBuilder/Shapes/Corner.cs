using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>One corner of a facet.</summary>
public record struct Corner
{
    public Vector3 Position;
    public Vector3 Normal;
    public Vector2 Uv;
    public Vector3 Color;

    /// <summary>How much of the sky is seen from here, 0 to 1.</summary>
    public float Sky;

    /// <summary>Where a leaf picture's corner lies from its middle, in metres, when it is turned towards the eye.</summary>
    public Vector2 Spread;

    /// <summary>How far the wind moves this corner, 0 to 1.</summary>
    public float Sway;

    /// <summary>How much of a body's light is its own here, 0 to 1.</summary>
    public float Glow;

    /// <summary>The bones that move it; none where both shares are 0.</summary>
    public SkinWeight Bones;
}
