/*
 * Gathers a graphic's corners and indices in two shared arrays, split into parts wherever the
 * texture changes. GraphicPainter clears the mesh in Begin and then adds shapes; Draw hands each
 * part to the overlay painter. The arrays keep their size when cleared, so redrawing can reuse
 * them.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>The triangles of one graphic, kept until it changes.</summary>
internal sealed class GraphicMesh
{
    private readonly List<Part> _parts = new(1);
    private OverlayCorner[] _corners = new OverlayCorner[4];
    private ushort[] _indices = new ushort[6];
    private int _cornerCount;
    private int _indexCount;

    public void Clear()
    {
        _parts.Clear();
        _cornerCount = 0;
        _indexCount = 0;
    }

    /// <summary>Adds a shape without dents, given by its corners in order.</summary>
    public void Add(Texture? texture, ReadOnlySpan<OverlayCorner> corners)
    {
        // Only the last part can grow, which keeps the order of drawing: textures A, B, A give
        // three parts.
        if (_parts.Count == 0 || !ReferenceEquals(_parts[^1].Texture, texture))
        {
            _parts.Add(new Part(texture, _cornerCount, _indexCount));
        }

        // Indices count from the part's own first corner, since Draw passes each part's corners as
        // a separate span.
        int first = _cornerCount - _parts[^1].FirstCorner;
        int triangles = corners.Length - 2;
        OverlayPainter.Grow(ref _corners, _cornerCount + corners.Length);
        OverlayPainter.Grow(ref _indices, _indexCount + (triangles * 3));
        corners.CopyTo(_corners.AsSpan(_cornerCount));
        _cornerCount += corners.Length;
        // A fan round the first corner: a second quad in a part has first = 4 and gives 4, 5, 6
        // and 4, 6, 7.
        for (int i = 0; i < triangles; i++)
        {
            _indices[_indexCount++] = (ushort)first;
            _indices[_indexCount++] = (ushort)(first + i + 1);
            _indices[_indexCount++] = (ushort)(first + i + 2);
        }
    }

    public void Draw(OverlayPainter painter)
    {
        for (int i = 0; i < _parts.Count; i++)
        {
            Part part = _parts[i];
            // A part ends where the next one starts, the last at the count, as the arrays may be
            // longer than what is used.
            int lastCorner = i + 1 < _parts.Count ? _parts[i + 1].FirstCorner : _cornerCount;
            int lastIndex = i + 1 < _parts.Count ? _parts[i + 1].FirstIndex : _indexCount;
            painter.Add(part.Texture, _corners.AsSpan(part.FirstCorner..lastCorner), _indices.AsSpan(part.FirstIndex..lastIndex));
        }
    }

    private readonly record struct Part(Texture? Texture, int FirstCorner, int FirstIndex);
}
