/*
 * Draws the sprites that the view sees, sorted from far to near, with a single call. Each frame
 * the sorted sprites are copied into an array, four alike in a row, and uploaded whole. The
 * indices that join each four into two triangles stay on the card and are replaced only when the
 * room grows.
 */
using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// Smoke, fire, sparks and streaks: one buffer and one call for all of them, whether they cover or shine. Each is written four
/// times, once for each corner: without a graphics card that takes half the time of instances with four corners.
/// </summary>
internal sealed unsafe class BillboardPass(Drawing drawing) : DrawPass
{
    private readonly EffectProgram _program = new("Billboard", "Textures/Particles");
    private uint _vertexArray;
    private uint _buffer;
    private Billboard[] _corners = [];

    public override int Order => Blended + 20;

    public override void Draw(DrawContext context)
    {
        ReadOnlySpan<int> order = drawing.Billboards.Sort(context.View);

        // One that nobody sees has the program made ready.
        int count = order.IsEmpty && context.WarmsUp ? 1 : order.Length;
        if (count == 0)
        {
            return;
        }

        // Must come before the span is taken, as it may put a new array in place of the old one.
        MakeRoom(context.Gpu, count);
        Span<Billboard> corners = _corners.AsSpan(0, count * 4);
        for (int i = 0; i < order.Length; i++)
        {
            corners.Slice(i * 4, 4).Fill(drawing.Billboards[order[i]]);
        }

        if (order.IsEmpty)
        {
            // The array may still hold sprites of an earlier frame, so the one drawn for warming
            // up is zeroed and has no width.
            corners.Clear();
        }

        GL gl = context.Gpu.Gl;
        gl.BindVertexArray(_vertexArray);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        nuint bytes = (nuint)(corners.Length * sizeof(Billboard));
        fixed (Billboard* start = corners)
        {
            gl.BufferData(BufferTargetARB.ArrayBuffer, bytes, start, BufferUsageARB.StreamDraw);
        }

        _program.Begin(context);
        // Three sprites are 12 corners and 18 indices. The index buffer reaches further than the
        // corners just uploaded, so the count must stay with them.
        gl.DrawElements(PrimitiveType.Triangles, (uint)count * 6, DrawElementsType.UnsignedInt, null);
        EffectProgram.End(gl);
    }

    private void MakeRoom(Gpu gpu, int count)
    {
        if (count * 4 <= _corners.Length)
        {
            return;
        }

        GL gl = gpu.Gl;
        // Room is counted in sprites: 300 get 1024, 1500 get 3000. Doubling keeps a slowly growing
        // number from rebuilding this each frame.
        int room = Math.Max(1024, count * 2);
        _corners = new Billboard[room * 4];
        if (_vertexArray == 0)
        {
            _vertexArray = gl.GenVertexArray();
            _buffer = gl.GenBuffer();
            gl.BindVertexArray(_vertexArray);
            gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
            uint size = (uint)sizeof(Billboard);
            // The offsets follow the fields of Billboard: place and turn share the first
            // attribute, along and width the second. A field moved there must be moved here and in
            // the shader.
            gl.VertexAttribPointer(0, 4, VertexAttribPointerType.Float, false, size, (void*)0);
            gl.VertexAttribPointer(1, 4, VertexAttribPointerType.Float, false, size, (void*)16);
            gl.VertexAttribPointer(2, 4, VertexAttribPointerType.Float, false, size, (void*)32);
            gl.VertexAttribPointer(3, 3, VertexAttribPointerType.Float, false, size, (void*)48);
            // Look and shape stay whole numbers in the shader, which the other calls would turn
            // into floats.
            gl.VertexAttribIPointer(4, 2, VertexAttribIType.UnsignedShort, size, (void*)60);
            gl.VertexAttribPointer(5, 3, VertexAttribPointerType.Float, false, size, (void*)64);
            for (uint i = 0; i < 6; i++)
            {
                gl.EnableVertexAttribArray(i);
            }
        }

        gl.BindVertexArray(_vertexArray);
        // The index binding belongs to the vertex array, so that must be bound first. At the first
        // call this is 0, which DeleteBuffer ignores.
        uint former = (uint)gl.GetInteger(GetPName.ElementArrayBufferBinding);
        gpu.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, Gpu.MakeQuadIndices(room));
        gl.DeleteBuffer(former);
    }
}
