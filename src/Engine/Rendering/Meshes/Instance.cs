using System;
using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// One of the many places at which a mesh is drawn: the columns of its world matrix, and a tint. In w that has the phase of its
/// sway or, below 0, what roofs take from the sky that it sees.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal struct Instance
{
    private const uint FirstAttribute = 5;
    private const uint AttributeCount = 4;

    public Vector4 ToWorldX;
    public Vector4 ToWorldY;
    public Vector4 ToWorldZ;
    public Vector4 Tint;

    public Instance(in Matrix4x4 toWorld, Vector4 tint)
    {
        ToWorldX = new Vector4(toWorld.M11, toWorld.M21, toWorld.M31, toWorld.M41);
        ToWorldY = new Vector4(toWorld.M12, toWorld.M22, toWorld.M32, toWorld.M42);
        ToWorldZ = new Vector4(toWorld.M13, toWorld.M23, toWorld.M33, toWorld.M43);
        Tint = tint;
    }

    /// <summary>Makes it smaller where it stands.</summary>
    public void Shrink(float size)
    {
        var sizes = new Vector4(size, size, size, 1f);
        ToWorldX *= sizes;
        ToWorldY *= sizes;
        ToWorldZ *= sizes;
    }

    /// <summary>Moves it away from an eye, by metres at size 1.</summary>
    public void Recede(Vector3 eye, float metres)
    {
        var way = new Vector2(ToWorldX.W - eye.X, ToWorldZ.W - eye.Z);
        way *= metres * ToWorldY.Y / MathF.Max(way.Length(), 0.01f);
        ToWorldX.W += way.X;
        ToWorldZ.W += way.Y;
    }

    public static void Enable(GL gl)
    {
        for (uint i = FirstAttribute; i < FirstAttribute + AttributeCount; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribDivisor(i, 1);
        }
    }

    /// <summary>Has the bound vertex array read its instances from the bound buffer, beginning with one of them.</summary>
    public static unsafe void Describe(GL gl, int first)
    {
        uint size = (uint)sizeof(Instance);
        for (uint i = 0; i < AttributeCount; i++)
        {
            nint start = (first * sizeof(Instance)) + ((nint)i * 16);
            gl.VertexAttribPointer(FirstAttribute + i, 4, VertexAttribPointerType.Float, false, size, (void*)start);
        }
    }
}
