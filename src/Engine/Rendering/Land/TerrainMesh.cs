/*
 * Cuts a terrain into square pieces of 16 by 16 cells and draws them at a detail that falls with
 * distance. The constructor computes vertices, bounding spheres and the limits on each piece's
 * level without touching the graphics library; HandOver then uploads them in steps. For a view,
 * ChooseLevels must run before Draw, which reads the levels of neighbouring pieces to pick
 * matching index lists. Where lands of different cell size meet, covered pieces are left out and
 * those at the edge are kept fine enough to fit.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Emberwold.Engine;

/// <summary>
/// The shape of a terrain, with fewer triangles the farther it is away. Pieces beside one another differ by one level at most.
/// </summary>
internal sealed class TerrainMesh
{
    private const int Cells = TerrainIndices.Cells;
    private const int Side = TerrainIndices.Side;

    private readonly Terrain _terrain;
    private readonly Vector3 _corner;
    private readonly int _piecesPerSide;
    private readonly TerrainPiece[] _pieces;
    private readonly DrawBatch _draws;
    private TerrainCorner[] _corners;
    private GpuHoldings? _holdings;
    private uint _vertexArray;

    /// <summary>
    /// The outer land, if there is any, gives its height and its light to the edge; the inner one leaves a hole in this one.
    /// </summary>
    public TerrainMesh(Terrain terrain, Vector3 corner, Terrain? outer, Vector3 outerCorner, Terrain? inner, Vector3 innerCorner)
    {
        _terrain = terrain;
        _corner = corner;
        _piecesPerSide = terrain.Cells / Cells;
        // The division drops a remainder: 40 cells give 2 pieces, which hold only 32, so the
        // terrain is refused.
        if (_piecesPerSide * Cells != terrain.Cells)
        {
            throw new ContentException($"The terrain '{terrain.Name}' must have a multiple of {Cells} cells, not {terrain.Cells}.");
        }

        _pieces = new TerrainPiece[_piecesPerSide * _piecesPerSide];
        _draws = new DrawBatch(_pieces.Length);
        // Pieces don't share vertices: each has its own 17 by 17, so neighbours repeat those along
        // their common edge.
        _corners = new TerrainCorner[_pieces.Length * Side * Side];
        for (int i = 0; i < _pieces.Length; i++)
        {
            MakePiece(i, _corners, outer, corner - outerCorner);
        }

        // Must follow MakePiece, which sets CoarsestLevel to its widest value.
        MarkEdges(outer, inner, innerCorner);
    }

    public Terrain Terrain => _terrain;

    public Vector3 Corner => _corner;

    public long TriangleCount { get; private set; }

    /// <summary>Hands the corners over, some of them in each step.</summary>
    public IEnumerator HandOver(Gpu gpu)
    {
        const int CornersInStep = 16384;
        // As an iterator, this does nothing until first advanced, and must run to its end before
        // the mesh is drawn.
        _holdings = new GpuHoldings(gpu);
        _vertexArray = _holdings.MakeVertexArray();
        uint buffer = _holdings.MakeBuffer<TerrainCorner>(BufferTargetARB.ArrayBuffer, _corners.Length);
        // OpenGL's attribute pointers refer to the array buffer bound at the time of the call, so
        // the vertex buffer has to be made first.
        TerrainCorner.Describe(gpu.Gl);
        _holdings.MakeBuffer<ushort>(BufferTargetARB.ElementArrayBuffer, TerrainIndices.All);
        for (int i = 0; i < _corners.Length; i += CornersInStep)
        {
            gpu.Write<TerrainCorner>(buffer, i, _corners.AsSpan(i, Math.Min(CornersInStep, _corners.Length - i)));
            yield return null;
        }

        // The vertices are now in the buffer, so the copy in main memory can be let go.
        _corners = [];
    }

    public void Release() => _holdings?.Release();

    /// <summary>Leaves holes where finer lands are shown, and none elsewhere.</summary>
    public void GiveWayTo(IReadOnlyList<TerrainMesh> parts)
    {
        for (int i = 0; i < _pieces.Length; i++)
        {
            // The reset also drops what the constructor marked, so the list must name each finer
            // land still shown. GiveWay only tightens the limits, which lets several parts add up.
            _pieces[i].IsCovered = false;
            _pieces[i].CoarsestLevel = TerrainIndices.Levels - 1;
            foreach (TerrainMesh part in parts)
            {
                GiveWay(i, part.Terrain, part.Corner);
            }
        }
    }

    /// <summary>Chooses the level of each piece for a view.</summary>
    public void ChooseLevels(View view)
    {
        TriangleCount = 0;
        // With cells of 1 m and a zoom of 1 the limits are 30.4, 60.8 and 121.6 m, so a piece 70 m
        // away gets level 2. Height is left out of the distance.
        float near = _terrain.CellSize * Cells * 1.9f * view.Zoom;
        for (int i = 0; i < _pieces.Length; i++)
        {
            ref TerrainPiece piece = ref _pieces[i];
            float distance = new Vector2(piece.Sphere.X - view.Eye.X, piece.Sphere.Z - view.Eye.Z).Length();
            int level = 0;
            for (float limit = near; level < TerrainIndices.Levels - 1 && distance > limit; limit *= 2f)
            {
                level++;
            }

            // The smaller number is the finer level, so distance can never coarsen a piece beyond
            // what its edge or its cliffs allow.
            piece.Level = Math.Min(level, Math.Min(piece.CoarsestLevel, piece.TrueLevel));
        }

        // Two passes, one each way, carry what an edge holds back as far as it has to go.
        for (int i = 0; i < _pieces.Length; i++)
        {
            HoldBack(i, -1);
        }

        for (int i = _pieces.Length - 1; i >= 0; i--)
        {
            HoldBack(i, 1);
        }
    }

    /// <summary>Draws the pieces that a view sees: those that are reached by just such lights.</summary>
    public void Draw(View view, ShaderVariant lights)
    {
        for (int i = 0; i < _pieces.Length; i++)
        {
            ref readonly TerrainPiece piece = ref _pieces[i];
            // The caller goes through the light variants, and a piece is drawn only in the round
            // that equals its own.
            if (!piece.IsCovered && view.Sees(piece.Sphere) && view.FindLights(piece.Sphere) == lights)
            {
                // The neighbours' levels are read even if they aren't drawn themselves, so
                // ChooseLevels must have run over the whole mesh for this view.
                AddDraw(i, piece.Level, FindCoarserSides(i));
            }
        }

        _draws.Draw(_holdings!.Gpu.Gl, _vertexArray, DrawElementsType.UnsignedShort);
    }

    /// <summary>Draws every n-th piece, beginning with one of the first, into a shadow map.</summary>
    public void DrawShadow(View view, int first, int step)
    {
        for (int i = first; i < _pieces.Length; i += step)
        {
            if (!_pieces[i].IsCovered && view.Sees(_pieces[i].Sphere))
            {
                // Full detail throughout needs no fitting of sides, so shadows don't depend on the
                // levels chosen for a view.
                AddDraw(i, 0, 0);
            }
        }

        _draws.Draw(_holdings!.Gpu.Gl, _vertexArray, DrawElementsType.UnsignedShort);
    }

    private void MakePiece(int index, TerrainCorner[] corners, Terrain? outer, Vector3 toOuter)
    {
        // With 4 pieces to a side, piece 6 begins at column 32 and row 16.
        int firstColumn = index % _piecesPerSide * Cells;
        int firstRow = index / _piecesPerSide * Cells;
        float cell = _terrain.CellSize;
        float lowest = float.MaxValue;
        float highest = float.MinValue;
        for (int row = 0; row < Side; row++)
        {
            for (int column = 0; column < Side; column++)
            {
                int x = firstColumn + column;
                int z = firstRow + row;
                float height = _terrain.GetHeight(x, z);
                Vector3 normal = _terrain.GetNormal(x * cell, z * cell);
                // Points on the rim take height and normal from the outer land, so that both
                // surfaces meet. Subtracting toOuter.Y brings that height back into this terrain's
                // own measure. The layer weights remain its own.
                if (outer is not null && (x == 0 || z == 0 || x == _terrain.Cells || z == _terrain.Cells))
                {
                    height = outer.GetHeight((x * cell) + toOuter.X, (z * cell) + toOuter.Z) - toOuter.Y;
                    normal = outer.GetNormal((x * cell) + toOuter.X, (z * cell) + toOuter.Z);
                }

                lowest = MathF.Min(lowest, height);
                highest = MathF.Max(highest, height);
                var place = new Vector3(x * cell, height, z * cell);
                corners[(index * Side * Side) + (row * Side) + column] = new TerrainCorner(
                    place + _corner, normal, _terrain.GetWeights(place.X, place.Z));
            }
        }

        float width = cell * Cells;
        var middle = new Vector3((firstColumn * cell) + (width * 0.5f), (lowest + highest) * 0.5f, (firstRow * cell) + (width * 0.5f));
        // Half the diagonal of the box around the piece, so the sphere holds all its vertices: 16
        // m wide and flat gives about 11.3 m. The heights include those taken from the outer land.
        float radius = new Vector3(width, highest - lowest, width).Length() * 0.5f;
        _pieces[index].Sphere = new Vector4(middle + _corner, radius);
        _pieces[index].CoarsestLevel = TerrainIndices.Levels - 1;
        _pieces[index].TrueLevel = FindTrueLevel(firstColumn, firstRow);
    }

    /// <summary>
    /// Without some of its grid points a cliff would come through whatever stands before it. Softer slopes may stray.
    /// </summary>
    private int FindTrueLevel(int firstColumn, int firstRow)
    {
        float most = _terrain.CellSize * 0.8f;
        for (int level = 1; level < TerrainIndices.Levels; level++)
        {
            int step = 1 << level;
            for (int i = 0; i < Side * Side; i++)
            {
                int column = i % Side, row = i / Side;
                // The last column and row belong to the square before them: at step 4, column 16
                // gives west 12 and a share of 1, so nothing outside the piece is read.
                int west = Math.Min(column / step * step, Cells - step), south = Math.Min(row / step * step, Cells - step);
                float Get(int x, int z) => _terrain.GetHeight(firstColumn + x, firstRow + z);
                float share = (column - west) / (float)step;
                float near = float.Lerp(Get(west, south), Get(west + step, south), share);
                float far = float.Lerp(Get(west, south + step), Get(west + step, south + step), share);
                if (MathF.Abs(float.Lerp(near, far, (row - south) / (float)step) - Get(column, row)) > most)
                {
                    return level - 1;
                }
            }
        }

        return TerrainIndices.Levels - 1;
    }

    /// <summary>Pieces along an edge to finer or coarser land keep the grid points that both have.</summary>
    private void MarkEdges(Terrain? outer, Terrain? inner, Vector3 innerCorner)
    {
        for (int i = 0; i < _pieces.Length; i++)
        {
            int column = i % _piecesPerSide;
            int row = i / _piecesPerSide;
            if (outer is not null && (column == 0 || row == 0 || column == _piecesPerSide - 1 || row == _piecesPerSide - 1))
            {
                // Outer cells four times as wide give level 2, whose step of 4 still meets every
                // outer grid point. The lower bound of 1 gives level 0 where the outer land is no
                // coarser.
                int shared = BitOperations.Log2((uint)MathF.Max(1f, outer.CellSize / _terrain.CellSize));
                _pieces[i].CoarsestLevel = Math.Min(shared, TerrainIndices.Levels - 1);
            }

            if (inner is not null)
            {
                GiveWay(i, inner, innerCorner);
            }
        }
    }

    /// <summary>A piece that lies below a finer land isn't drawn, and one beside it keeps all its grid points.</summary>
    private void GiveWay(int index, Terrain inner, Vector3 innerCorner)
    {
        // How far the piece's middle lies outside of the inner land, in widths of a piece: −0.5 and less is within it.
        ref TerrainPiece piece = ref _pieces[index];
        float width = _terrain.CellSize * Cells;
        float half = inner.Size.X * 0.5f;
        // Negative inside the inner land and positive outside, measured from its nearest edge.
        // Only Size.X is read, so the land is taken as square.
        float x = MathF.Abs(piece.Sphere.X - innerCorner.X - half) - half;
        float z = MathF.Abs(piece.Sphere.Z - innerCorner.Z - half) - half;
        float outside = MathF.Max(x, z) / width;
        // Aligned pieces give halves. With pieces of 16 m and an inner land of 64 m from 0, a
        // middle at 8 gives −0.5, at 72 gives 0.5 and at 88 gives 1.5. A value near 0 means that
        // the edge cuts through the piece.
        if (MathF.Abs((outside * 2f) - MathF.Round(outside * 2f)) > 0.01f || MathF.Abs(outside) < 0.4f)
        {
            throw new ContentException(
                $"Whole pieces of {width} m of '{_terrain.Name}' must lie below '{inner.Name}', which is {inner.Size.X} m wide.");
        }

        piece.IsCovered |= outside < 0f;
        // Takes in the pieces touching the inner land, also at its corners, because its rim
        // follows this land's heights.
        if (outside < 1f)
        {
            piece.CoarsestLevel = 0;
        }
    }

    /// <summary>
    /// Lowers a piece to at most one level above its two neighbours on the side the pass comes
    /// from, which are already settled. Levels 3, 3, 3, 0 in a row stay so in the forward pass and
    /// become 3, 2, 1, 0 in the backward one. Levels only ever fall, so the earlier limits still
    /// hold.
    /// </summary>
    private void HoldBack(int index, int way)
    {
        int column = index % _piecesPerSide;
        int row = index / _piecesPerSide;
        int beside = column + way;
        int beyond = row + way;
        int level = _pieces[index].Level;
        if (beside >= 0 && beside < _piecesPerSide)
        {
            level = Math.Min(level, _pieces[index + way].Level + 1);
        }

        if (beyond >= 0 && beyond < _piecesPerSide)
        {
            level = Math.Min(level, _pieces[index + (way * _piecesPerSide)].Level + 1);
        }

        _pieces[index].Level = level;
    }

    /// <summary>
    /// Only the finer of two neighbours adapts its edge, by leaving out every second point, which
    /// fits just because levels differ by one at most. The rim of the land has no neighbour here
    /// and keeps its points.
    /// </summary>
    private int FindCoarserSides(int index)
    {
        int column = index % _piecesPerSide;
        int row = index / _piecesPerSide;
        int level = _pieces[index].Level;
        int sides = 0;
        sides |= column > 0 && _pieces[index - 1].Level > level ? TerrainIndices.West : 0;
        sides |= column < _piecesPerSide - 1 && _pieces[index + 1].Level > level ? TerrainIndices.East : 0;
        sides |= row > 0 && _pieces[index - _piecesPerSide].Level > level ? TerrainIndices.South : 0;
        sides |= row < _piecesPerSide - 1 && _pieces[index + _piecesPerSide].Level > level ? TerrainIndices.North : 0;
        return sides;
    }

    private void AddDraw(int index, int level, int coarserSides)
    {
        (int first, int count) = TerrainIndices.Find(level, coarserSides);
        // The list's start is given in bytes, two to an index. The last argument is the piece's
        // first vertex: piece 2 begins at 2 * 289 = 578.
        _draws.Add(count, (nint)first * sizeof(ushort), index * Side * Side);
        // Adds up over the light rounds and shadow draws until ChooseLevels sets it back to zero.
        TriangleCount += count / 3;
    }
}
