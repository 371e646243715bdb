/*
 * Lays out matrices and four-float vectors one after another for the shader to read as one block.
 * Field order is the contract: moving, adding or removing one here alone shifts what the shader
 * reads after it.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Emberwold.Engine;

/// <summary>The values of View.glsl, where their meaning stands, in the same order.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct ViewBlock
{
    public const int Binding = 0;
    /// <summary>
    /// Sets the length of the three light arrays, 64 bytes each at 4, and so where ProbePlace
    /// begins: 400 + 192 = byte 592.
    /// </summary>
    public const int LightCount = 4;

    public Matrix4x4 ToClip;
    public Matrix4x4 ToShadow;
    public Vector4 Eye;
    public Vector4 Right;
    public Vector4 Up;
    public Vector4 Ahead;
    public Vector4 SunDirection;
    public Vector4 SunColor;
    public Vector4 AmbientUp;
    public Vector4 AmbientDown;
    public Vector4 Horizon;
    public Vector4 Zenith;
    public Vector4 Glow;
    public Vector4 Fog;
    public Vector4 ShadowTone;
    public Vector4 Clouds;
    public Vector4 CloudLit;
    public Vector4 CloudDark;
    public Vector4 Wind;
    public FourVectors LightPlaces;
    public FourVectors LightColors;
    public FourVectors LightBeams;
    public Vector4 ProbePlace;
    public Vector4 ProbeSize;

    [InlineArray(LightCount)]
    public struct FourVectors
    {
        private Vector4 _first;
    }
}
