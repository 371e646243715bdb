/*
 * Pairs a vertex array with a buffer that is refilled whole by each Write. Skins takes another
 * stream for each upload in a round, so corners posed for one camera can still be drawn after the
 * next has been prepared.
 */
using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>Corners that move, as those of all bodies, written anew for each round.</summary>
internal sealed unsafe class SkinStream
{
    private readonly uint _buffer;

    public SkinStream(GL gl)
    {
        VertexArray = gl.GenVertexArray();
        _buffer = gl.GenBuffer();
        // Both have to be bound before Describe, which ties the layout of the corners to them.
        gl.BindVertexArray(VertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        PackedCorner.Describe(gl);
    }

    public uint VertexArray { get; }

    public void Write(GL gl, ReadOnlySpan<PackedCorner> corners)
    {
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (PackedCorner* start = corners)
        {
            // Replaces the buffer's whole store, so the number of corners may differ from one call
            // to the next.
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(corners.Length * sizeof(PackedCorner)), start,
                BufferUsageARB.StreamDraw);
        }
    }
}
