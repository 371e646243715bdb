/*
 * Lays out the values of a view as one unbroken piece of memory that shaders read. Matrices and
 * vectors of four floats are its only fields, and the arrays lie inside the struct instead of
 * behind references. The order of the fields is therefore part of the contract with the shader: a
 * change here needs the same change there.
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
    /// Also sizes the array of lamp spheres in View, where adding a 33rd lamp throws.
    /// </summary>
    public const int LampCount = 32;
    /// <summary>
    /// Follows from the rows and the sides in a row, so it changes with either.
    /// </summary>
    public const int SideCount = LampShadows.Rows * LampRow.Sides;
    public const int RoofCount = 4;

    public Matrix4x4 ToClip;
    public Matrix4x4 ToShadow;
    public Vector4 ShadowEdge;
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
    /// <summary>
    /// 32 vectors of 16 bytes, so 512 bytes in place.
    /// </summary>
    public LampVectors LampPlaces;
    public LampVectors LampColors;
    public SideVectors SidePlaces;
    public Vector4 LampArea;
    public Matrix4x4 TorchToMap;
    public Vector4 TorchPlace;
    public Vector4 TorchColor;
    public Vector4 TorchBeam;
    public Vector4 ProbePlace;
    public Vector4 ProbeSize;
    public RoofVectors RoofPlaces;
    public RoofVectors RoofSizes;

    /// <summary>
    /// The runtime repeats the single field this many times, so the struct must not get a second
    /// one.
    /// </summary>
    [InlineArray(LampCount)]
    public struct LampVectors
    {
        private Vector4 _first;
    }

    [InlineArray(RoofCount)]
    public struct RoofVectors
    {
        private Vector4 _first;
    }

    [InlineArray(SideCount)]
    public struct SideVectors
    {
        private Vector4 _first;
    }
}
