using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A <see cref="MeshCorner"/> as the shaders take it, in 28 bytes.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
internal readonly struct PackedCorner
{
    /// <summary>The farthest that a leaf picture's corner can lie from its middle, in metres.</summary>
    private const float LongestSpread = 8f;

    private readonly Vector3 _position;
    private readonly sbyte _normalX;
    private readonly sbyte _normalY;
    private readonly sbyte _normalZ;
    private readonly sbyte _sway;
    private readonly uint _color;
    private readonly Half _u;
    private readonly Half _v;
    private readonly short _spreadX;
    private readonly short _spreadY;

    public PackedCorner(in MeshCorner corner)
    {
        _position = corner.Position;
        _normalX = ToSigned(corner.Normal.X);
        _normalY = ToSigned(corner.Normal.Y);
        _normalZ = ToSigned(corner.Normal.Z);
        _sway = ToSigned(corner.Sway);
        _color = PackColor(corner.Color);
        _u = (Half)corner.Uv.X;
        _v = (Half)corner.Uv.Y;
        _spreadX = (short)(Math.Clamp(corner.Spread.X / LongestSpread, -1f, 1f) * short.MaxValue);
        _spreadY = (short)(Math.Clamp(corner.Spread.Y / LongestSpread, -1f, 1f) * short.MaxValue);
    }

    /// <summary>A corner in the world that needs no normal, with a colour from <see cref="PackColor"/>.</summary>
    public PackedCorner(Vector3 position, uint color)
    {
        _position = position;
        _color = color;
    }

    /// <summary>A body's corner where its bones have taken it; all else stays as it is at rest.</summary>
    public PackedCorner(in PackedCorner rest, Vector3 position)
    {
        this = rest;
        _position = position;
    }

    /// <inheritdoc cref="PackedCorner(in PackedCorner, Vector3)"/>
    public PackedCorner(in PackedCorner rest, Vector3 position, Vector3 normal)
        : this(rest, position)
    {
        _normalX = (sbyte)(normal.X * 127f);
        _normalY = (sbyte)(normal.Y * 127f);
        _normalZ = (sbyte)(normal.Z * 127f);
    }

    public Vector3 Position => _position;

    /// <summary>Stores the square roots of the colours: 8 bits would show dark tones in bands otherwise.</summary>
    public static uint PackColor(Vector4 color)
    {
        color = Vector4.Clamp(color, Vector4.Zero, Vector4.One);
        return ToByte(MathF.Sqrt(color.X)) | (ToByte(MathF.Sqrt(color.Y)) << 8) | (ToByte(MathF.Sqrt(color.Z)) << 16)
            | (ToByte(color.W) << 24);
    }

    /// <summary>Tells the bound vertex array where the parts lie in the bound buffer.</summary>
    public static unsafe void Describe(GL gl)
    {
        uint size = (uint)sizeof(PackedCorner);
        for (uint i = 0; i < 5; i++)
        {
            gl.EnableVertexAttribArray(i);
        }

        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Byte, true, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        gl.VertexAttribPointer(3, 2, VertexAttribPointerType.HalfFloat, false, size, (void*)20);
        gl.VertexAttribPointer(4, 2, VertexAttribPointerType.Short, true, size, (void*)24);
    }

    private static sbyte ToSigned(float value) => (sbyte)MathF.Round(Math.Clamp(value, -1f, 1f) * 127f);

    private static uint ToByte(float value) => (uint)((value * 255f) + 0.5f);
}
