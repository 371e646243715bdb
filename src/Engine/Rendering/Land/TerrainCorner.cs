/*
 * Packs a terrain vertex into 20 bytes and tells OpenGL where its three parts lie.
 */
using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>A grid point of a terrain as the shaders take it: with the weights of the layers and the sky that it sees.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly struct TerrainCorner(Vector3 position, Vector3 normal, Vector4 weights)
{
    private readonly Vector3 _position = position;
    private readonly uint _normal = Pack(normal.X) | (Pack(normal.Y) << 8) | (Pack(normal.Z) << 16);
    /// <summary>
    /// Truncates, so 0.5 becomes 127. Weights must stay within 0 to 1, since more would spill into
    /// the next layer's byte.
    /// </summary>
    private readonly uint _weights = (uint)(weights.X * 255f) | ((uint)(weights.Y * 255f) << 8) | ((uint)(weights.Z * 255f) << 16)
        | ((uint)(weights.W * 255f) << 24);

    /// <summary>
    /// The offsets 12 and 16 follow from the order and sizes of the fields, so they must change
    /// together.
    /// </summary>
    public static unsafe void Describe(GL gl)
    {
        uint size = (uint)sizeof(TerrainCorner);
        gl.EnableVertexAttribArray(0);
        gl.EnableVertexAttribArray(1);
        gl.EnableVertexAttribArray(2);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Byte, true, size, (void*)12);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
    }

    /// <summary>
    /// The cast by way of sbyte keeps the sign within eight bits: −1 becomes 129, and the upper
    /// bits stay clear.
    /// </summary>
    private static uint Pack(float value) => (byte)(sbyte)MathF.Round(value * 127f);
}
