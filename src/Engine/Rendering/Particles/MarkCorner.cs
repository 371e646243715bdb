using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>As Mark.vert reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct MarkCorner
{
    public Vector3 Place;

    /// <summary>On the clock of the view.</summary>
    public float Born;
    public Vector3 Normal;

    /// <summary>Seconds until it has faded; 0 for what isn't there.</summary>
    public float Life;
    public Vector2 Uv;
    public float Glow;
    public float Pulse;
    public Vector4 Color;

    /// <summary>What the room takes from the sky, 0 to 1.</summary>
    public float Taken;
}
