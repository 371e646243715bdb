using System.Numerics;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// A corner of a flat picture that stands for a distant plant: the plant's foot, how far the corner lies beside it, the plant's
/// height, the corner's place in the atlas, and from which distance on the picture is shown.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct FlatCorner(Vector3 Foot, Vector2 Size, Vector2 Uv, Vector3 Tint, float ShownFrom)
{
    public static unsafe void Describe(GL gl)
    {
        uint size = (uint)sizeof(FlatCorner);
        for (uint i = 0; i < 4; i++)
        {
            gl.EnableVertexAttribArray(i);
        }

        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)12);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, size, (void*)20);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.Float, false, size, (void*)28);
    }
}
