using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>Pieces of one vertex array that are drawn by one call.</summary>
internal sealed unsafe class DrawBatch(int most)
{
    private readonly uint[] _counts = new uint[most];
    private readonly nint[] _starts = new nint[most];
    private readonly int[] _firstCorners = new int[most];
    private int _count;

    public bool IsEmpty => _count == 0;

    /// <summary>Adds so many indices from a byte of their buffer on; they count from the first corner.</summary>
    public void Add(int indices, nint start, int firstCorner)
    {
        _counts[_count] = (uint)indices;
        _starts[_count] = start;
        _firstCorners[_count++] = firstCorner;
    }

    /// <summary>Draws all with the program in use, and begins anew.</summary>
    public void Draw(GL gl, uint vertexArray, DrawElementsType indices)
    {
        if (IsEmpty)
        {
            return;
        }

        gl.BindVertexArray(vertexArray);
        fixed (uint* counts = _counts)
        fixed (nint* starts = _starts)
        fixed (int* corners = _firstCorners)
        {
            gl.MultiDrawElementsBaseVertex(PrimitiveType.Triangles, counts, indices, (void**)starts, (uint)_count, corners);
        }

        _count = 0;
    }
}
