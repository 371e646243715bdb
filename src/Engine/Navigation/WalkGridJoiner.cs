/*
 * Joins walkable cells by giving each piece a place in a common grid, copying its floors there and
 * then linking floors across the borders marked as open. Join picks the way: Lay runs only when at
 * least two pieces have floors, and zones are put on afterwards in every case. Lay counts floors,
 * copies them and links last, since each stage needs the one before it finished for all pieces.
 * The stages share the grid, the seams and the taken counts through fields.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Lays the floors of several pieces into one grid and links them where the pieces are open towards one another. The pieces
/// stay as they are: they are joined anew whenever one has come or gone.
/// </summary>
internal sealed class WalkGridJoiner(IReadOnlyList<WalkGrid> pieces, AgentKind kind)
{
    /// <summary>
    /// Floor is an index into the whole grid. Copy only notes seams, because the floor across may
    /// belong to a piece that is not laid yet.
    /// </summary>
    private readonly List<(int Floor, int X, int Z, int Direction)> _seams = new();
    private WalkGrid _grid = null!;

    /// <summary>Floors that are already there in each column, from pieces that lie over one another.</summary>
    private byte[] _taken = [];

    /// <summary>The pieces as one, with the zones that the boxes say.</summary>
    public WalkGrid Join(IReadOnlyList<NavigationBox> boxes)
    {
        // Pieces without floors are dropped so that they don't stretch the grid. The list itself
        // must hold at least one piece, as the empty grid takes its cell size from the first.
        WalkGrid[] filled = pieces.Where(piece => piece.Count > 0).ToArray();
        _grid = filled.Length switch
        {
            0 => new WalkGrid(Vector3.Zero, pieces[0].Cell, 0, 0),
            1 => filled[0].Share(),
            _ => Lay(filled),
        };
        // Each floor starts in zone 1. Boxes are stamped in their order, so where two overlap the
        // later one wins.
        _grid.Zones = new ushort[_grid.Count];
        Array.Fill(_grid.Zones, (ushort)1);
        foreach (NavigationBox box in boxes)
        {
            Stamp(box);
        }

        return _grid;
    }

    private WalkGrid Lay(WalkGrid[] filled)
    {
        float cell = filled[0].Cell;
        // Places are rounded to whole cells from this corner: with cells of 0.5 and a low X of 10,
        // a piece at X 13 begins in column 6.
        Vector3 low = filled.Select(piece => piece.Origin).Aggregate(Vector3.Min);
        (int X, int Z)[] places = filled
            .Select(piece => (piece.Origin - low) / cell)
            .Select(place => ((int)MathF.Round(place.X), (int)MathF.Round(place.Z)))
            .ToArray();
        int width = filled.Select((piece, i) => places[i].X + piece.Width).Max();
        int depth = filled.Select((piece, i) => places[i].Z + piece.Depth).Max();
        // The field is set here already because ForEachColumn and Copy read it.
        _grid = new WalkGrid(low, cell, width, depth);
        for (int i = 0; i < filled.Length; i++)
        {
            WalkGrid piece = filled[i];
            ForEachColumn(piece, places[i], (column, from) => _grid.First[column + 1] += piece.CountFloors(from));
        }

        // Turns counts into start indices: counts of 2, 0 and 3 stand as 0, 2, 0, 3 and become 0,
        // 2, 2, 5.
        for (int column = 0; column < width * depth; column++)
        {
            _grid.First[column + 1] += _grid.First[column];
        }

        _grid.Heights = new float[_grid.First[^1]];
        _grid.Links = new uint[_grid.Heights.Length];
        _taken = new byte[width * depth];
        for (int i = 0; i < filled.Length; i++)
        {
            WalkGrid piece = filled[i];
            ForEachColumn(piece, places[i], (column, from) => Copy(piece, from, column));
            // Raised only after the whole piece is copied, since Copy also reads the counts of
            // neighbouring columns and needs them without this piece's own floors.
            ForEachColumn(piece, places[i], (column, from) => _taken[column] += (byte)piece.CountFloors(from));
        }

        foreach ((int floor, int x, int z, int direction) in _seams)
        {
            LinkSeam(floor, x, z, direction);
        }

        return _grid;
    }

    /// <summary>
    /// Passes the column in the whole grid first, then the one in the piece. Both grids run row by
    /// row but differ in width.
    /// </summary>
    private void ForEachColumn(WalkGrid piece, (int X, int Z) place, Action<int, int> act)
    {
        for (int z = 0; z < piece.Depth; z++)
        {
            int column = ((place.Z + z) * _grid.Width) + place.X;
            for (int x = 0; x < piece.Width; x++)
            {
                act(column + x, (z * piece.Width) + x);
            }
        }
    }

    private void Copy(WalkGrid piece, int from, int column)
    {
        // Floors of overlapping pieces follow one another in piece order, not by height.
        int floor = _grid.First[column] + _taken[column];
        for (int source = piece.First[from]; source < piece.First[from + 1]; source++, floor++)
        {
            _grid.Heights[floor] = piece.Heights[source];
            uint links = piece.Links[source];
            for (int direction = 0; direction < 4; direction++)
            {
                uint link = (links >> (direction * 8)) & 255;
                if (link == WalkGrid.OpenEdge)
                {
                    _seams.Add((floor, column % _grid.Width, column / _grid.Width, direction));
                }
                else if (link != WalkGrid.NoLink)
                {
                    // A link is a floor's position within the neighbouring column, so it moves up
                    // by the floors laid there earlier: link 1 becomes 3 after two of them.
                    int beside = column + WalkGrid.StepX[direction] + (WalkGrid.StepZ[direction] * _grid.Width);
                    links += (uint)_taken[beside] << (direction * 8);
                }
            }

            _grid.Links[floor] = links;
        }
    }

    /// <summary>Links a floor and the one beyond the seam, both ways at once: a link must never lead one way only.</summary>
    private void LinkSeam(int floor, int x, int z, int direction)
    {
        int besideX = x + WalkGrid.StepX[direction];
        int besideZ = z + WalkGrid.StepZ[direction];
        int back = (direction + 2) & 3;
        // A seam may already have been linked from its other side. At the grid's rim the edge
        // stays open.
        if (GetLink(floor, direction) != WalkGrid.OpenEdge
            || besideX < 0 || besideZ < 0 || besideX >= _grid.Width || besideZ >= _grid.Depth)
        {
            return;
        }

        int first = _grid.First[(besideZ * _grid.Width) + besideX];
        int end = _grid.First[(besideZ * _grid.Width) + besideX + 1];
        for (int other = first; other < end; other++)
        {
            // The first open floor within step height is taken, even if a later one is closer in
            // height.
            if (GetLink(other, back) == WalkGrid.OpenEdge && MathF.Abs(_grid.Heights[other] - _grid.Heights[floor]) <= kind.Step)
            {
                SetLink(floor, direction, other - first);
                SetLink(other, back, floor - _grid.First[(z * _grid.Width) + x]);
                return;
            }
        }
    }

    private uint GetLink(int floor, int direction) => (_grid.Links[floor] >> (direction * 8)) & 255;

    private void SetLink(int floor, int direction, int link)
    {
        // Clears the direction's byte before filling it; direction 2 holds bits 16 to 23.
        _grid.Links[floor] = (_grid.Links[floor] & ~(255u << (direction * 8))) | ((uint)link << (direction * 8));
    }

    private void Stamp(NavigationBox box)
    {
        Vector2 low = _grid.ToCells(box.Low);
        Vector2 high = _grid.ToCells(box.High);
        // The range only narrows the search and is clamped to the grid; the test at each cell's
        // centre, at floor height, decides.
        for (int z = Math.Max(0, (int)low.Y); z <= Math.Min(_grid.Depth - 1, (int)high.Y); z++)
        {
            for (int x = Math.Max(0, (int)low.X); x <= Math.Min(_grid.Width - 1, (int)high.X); x++)
            {
                int column = (z * _grid.Width) + x;
                for (int floor = _grid.First[column]; floor < _grid.First[column + 1]; floor++)
                {
                    if (box.Contains(_grid.ToWorld(new Vector2(x + 0.5f, z + 0.5f), _grid.Heights[floor])))
                    {
                        _grid.Zones[floor] = box.Zone;
                    }
                }
            }
        }
    }
}
