using System.Numerics;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>
/// One small picture in the air for this frame: a puff, a spark, a piece of a tracer. Billboard.vert reads it as it lies here.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct Billboard
{
    public Vector3 Place;

    /// <summary>Radians about the way to the eye, or about the upright axis for what lies.</summary>
    public float Turn;

    /// <summary>Half of a streak or beam, from its middle to its head.</summary>
    public Vector3 Along;

    /// <summary>Half the width in metres.</summary>
    public float Width;

    /// <summary>As on the screen; alpha is how much there is of it.</summary>
    public Vector4 Color;

    /// <summary>0 is lit by sun and lamps; from 1 on it shines by itself.</summary>
    public float Glow;

    /// <summary>1 covers what lies behind, 0 only adds light to it.</summary>
    public float Hides;

    /// <summary>Metres by which its depth is nearer to the eye, so that the ground doesn't cut it.</summary>
    public float Nearer;

    public ParticleLook Look;

    public BillboardShape Shape;

    /// <summary>What the room round it takes from the light of the sky: red, green and blue, 0 to 1.</summary>
    public Vector3 Taken;
}
