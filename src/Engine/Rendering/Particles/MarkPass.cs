/*
 * Draws the quads of the MarkList out of one vertex buffer that is made at the first draw and from
 * then on only patched. In each frame the first camera that gets past the early returns lets the
 * marks follow their grounds and then uploads the changed corners; later cameras draw from the
 * same buffer. Lasting quads are drawn before fading ones, so where both overlap the fading ones
 * blend on top.
 */
using System;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>All marks on surfaces, right after the solid things.</summary>
internal sealed unsafe class MarkPass(Drawing drawing) : DrawPass
{
    private readonly EffectProgram _program = new("Mark", "Textures/Marks");
    private uint _vertexArray;
    private uint _buffer;
    private int _followedAt = -1;

    public override int Order => Blended - 20;

    public override void Draw(DrawContext context)
    {
        MarkList marks = drawing.Marks;
        GL gl = context.Gpu.Gl;
        if (marks.FadingCount + marks.LastingCount == 0 && !context.WarmsUp)
        {
            return;
        }

        // They lie on the world: a camera that shows only what is in the hand would draw them over everything.
        if (!context.View.Mask.Contains(0) && !context.WarmsUp)
        {
            return;
        }

        if (_vertexArray == 0)
        {
            MakeBuffers(context.Gpu);
        }

        gl.BindVertexArray(_vertexArray);
        Clock clock = World.Current.Clock;
        // Follow has to come before Upload, or corners that it moves or removes would reach the
        // buffer a frame late.
        if (_followedAt != clock.FrameNumber)
        {
            _followedAt = clock.FrameNumber;
            marks.Follow(clock.Now);
            Upload(gl, marks);
        }

        _program.Begin(context);
        gl.Enable(EnableCap.PolygonOffsetFill);
        // Pulls the marks towards the eye in depth, as they lie almost in the plane of their
        // surface and would flicker against it.
        gl.PolygonOffset(-1f, -8f);
        Draw(gl, MarkList.Fading, marks.LastingCount);
        // While warming up, one quad is drawn even if none was laid, so that the program is really
        // used; an unused quad has a Life of 0.
        Draw(gl, 0, context.WarmsUp ? Math.Max(marks.FadingCount, 1) : marks.FadingCount);
        gl.Disable(EnableCap.PolygonOffsetFill);
        EffectProgram.End(gl);
    }

    private static void Draw(GL gl, int first, int count)
    {
        if (count > 0)
        {
            // The offset is in bytes, at six indices a quad: the lasting quads begin at 1024 * 6 *
            // 4 = 24576.
            void* start = (void*)(first * 6 * sizeof(int));
            gl.DrawElements(PrimitiveType.Triangles, (uint)count * 6, DrawElementsType.UnsignedInt, start);
        }
    }

    private void Upload(GL gl, MarkList marks)
    {
        (int first, int count) = marks.TakeChanges().GetOffsetAndLength(marks.Corners.Length);
        if (count == 0)
        {
            return;
        }

        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _buffer);
        fixed (MarkCorner* start = marks.Corners[first..])
        {
            gl.BufferSubData(BufferTargetARB.ArrayBuffer, first * sizeof(MarkCorner), (nuint)(count * sizeof(MarkCorner)), start);
        }
    }

    private void MakeBuffers(Gpu gpu)
    {
        GL gl = gpu.Gl;
        _vertexArray = gl.GenVertexArray();
        gl.BindVertexArray(_vertexArray);
        _buffer = gpu.MakeBuffer(BufferTargetARB.ArrayBuffer, drawing.Marks.Corners);
        // Four vectors of 16 bytes, then Taken alone at byte 64, make up the 68 bytes of a
        // MarkCorner. Its fields can't be reordered without changing this.
        for (uint i = 0; i < 4; i++)
        {
            gl.EnableVertexAttribArray(i);
            gl.VertexAttribPointer(i, 4, VertexAttribPointerType.Float, false, (uint)sizeof(MarkCorner), (void*)(i * 16));
        }

        gl.EnableVertexAttribArray(4);
        gl.VertexAttribPointer(4, 1, VertexAttribPointerType.Float, false, (uint)sizeof(MarkCorner), (void*)64);
        // Made while the vertex array is bound, since that remembers the index buffer.
        gpu.MakeBuffer<int>(BufferTargetARB.ElementArrayBuffer, Gpu.MakeQuadIndices(MarkList.MostQuads));
    }
}
