/*
 * Turns collider triangles into a WalkGrid whose floors, heights and links are filled in, while
 * its zones stay empty. FindFloors lets parallel workers mark bands of rows and merge the marks of
 * a column into floors, then joins the bands in column order. Link uses the ceilings found there
 * to connect neighbouring floors, and KeepOffWalls uses the links to drop floors near an edge and
 * renumber the others. The steps can't change places: the ceilings are numbered like the floors
 * before the removal, and the distances rest on the links.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.Engine;

/// <summary>
/// Finds all floors of a level from the triangles of its colliders: marks what each column of cells contains, keeps floors
/// with head room, links neighbours that are one step apart, and leaves out what is too near to a wall or drop.
/// </summary>
internal sealed class WalkGridBuilder(
    IReadOnlyList<Vector3> triangles, AgentKind kind, float cell, Bounds? limits = null, bool isPiece = false)
{
    /// <summary>Rows that one worker does at a time.</summary>
    private const int BandRows = 16;
    /// <summary>
    /// The ceiling of a floor with nothing above it.
    /// </summary>
    private const float Unlimited = 1e9f;

    private WalkGrid _grid = null!;

    public WalkGrid Build()
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        foreach (Vector3 corner in triangles)
        {
            low = Vector3.Min(low, corner);
            high = Vector3.Max(high, corner);
        }

        if (triangles.Count == 0)
        {
            // Without triangles there are no bounds to measure, so the grid has no columns, even
            // if limits are given.
            return new WalkGrid(Vector3.Zero, cell, 0, 0);
        }

        if (limits is { } bounds)
        {
            // Limits cut only the ground plan. Heights are still measured from the lowest corner
            // of all triangles.
            low = bounds.Min with { Y = low.Y };
            high = bounds.Max;
        }

        // The cells of all grids lie in one net, so that grids can be joined.
        low = new Vector3(MathF.Floor((low.X / cell) + 0.001f) * cell, low.Y, MathF.Floor((low.Z / cell) + 0.001f) * cell);
        // The small deduction keeps rounding from adding a column: 10.004 cells give 10, while
        // 10.02 give 11.
        int width = (int)MathF.Ceiling(((high.X - low.X) / cell) - 0.01f);
        int depth = (int)MathF.Ceiling(((high.Z - low.Z) / cell) - 0.01f);
        _grid = new WalkGrid(low, cell, width, depth);
        float[] ceilings = FindFloors();
        Link(ceilings);
        KeepOffWalls();
        return _grid;
    }

    /// <summary>True when a cell lies wholly on one side of the line through an edge of the triangle's shadow.</summary>
    private static bool IsApart(Vector3 from, Vector3 to, Vector3 opposite, float x, float z, float half)
    {
        // The normal of the edge in the ground plan. Measured along it, the triangle reaches from
        // the edge to the opposite corner, and the cell reaches to both sides of its middle. An
        // edge that stands upright has no normal here and rules nothing out.
        float normalX = to.Z - from.Z;
        float normalZ = from.X - to.X;
        float edge = (normalX * from.X) + (normalZ * from.Z);
        float corner = (normalX * opposite.X) + (normalZ * opposite.Z);
        float middle = (normalX * x) + (normalZ * z);
        float reach = (MathF.Abs(normalX) + MathF.Abs(normalZ)) * half;
        // Touching isn't apart. With the edge at 0, the corner at 6 and a reach of 1, a middle at
        // 7 still counts as covered, and one at 8 doesn't.
        return middle - reach > MathF.Max(edge, corner) || middle + reach < MathF.Min(edge, corner);
    }

    private float[] FindFloors()
    {
        // Rounded up, so that 33 rows make 3 bands, the last with a single row.
        int bands = (_grid.Depth + BandRows - 1) / BandRows;
        List<int>[] trianglesOfBand = SortIntoBands(bands);
        var floors = new List<(float Height, float Ceiling)>[bands];
        int[] counts = new int[_grid.Width * _grid.Depth];
        // Workers share the counts without a lock, because each writes only the columns of its own
        // rows.
        Parallel.For(0, bands, band => floors[band] = FindFloors(band * BandRows, trianglesOfBand[band], counts));
        for (int i = 0; i < counts.Length; i++)
        {
            // Running sums: counts of 2, 0 and 1 give the starts 0, 2, 2 and 3.
            _grid.First[i + 1] = _grid.First[i] + counts[i];
        }

        _grid.Heights = new float[_grid.First[^1]];
        float[] ceilings = new float[_grid.Heights.Length];
        int next = 0;
        // Bands are whole rows in ascending order, so joining them gives just the numbering that
        // First describes.
        foreach (List<(float Height, float Ceiling)> band in floors)
        {
            foreach ((float height, float ceiling) in band)
            {
                _grid.Heights[next] = height;
                ceilings[next++] = ceiling;
            }
        }

        return ceilings;
    }

    private List<int>[] SortIntoBands(int bands)
    {
        var sorted = new List<int>[bands];
        for (int i = 0; i < bands; i++)
        {
            sorted[i] = new List<int>();
        }

        for (int t = 0; t < triangles.Count; t += 3)
        {
            float near = MathF.Min(triangles[t].Z, MathF.Min(triangles[t + 1].Z, triangles[t + 2].Z)) - _grid.Origin.Z;
            float far = MathF.Max(triangles[t].Z, MathF.Max(triangles[t + 1].Z, triangles[t + 2].Z)) - _grid.Origin.Z;
            int last = Math.Min(bands - 1, (int)(far / cell) / BandRows);
            // A triangle over rows 14 to 20 goes into bands 0 and 1, and Mark then keeps to the
            // rows of its band.
            for (int band = Math.Max(0, (int)(near / cell) / BandRows); band <= last; band++)
            {
                // The number of the triangle's first corner; the other two follow it.
                sorted[band].Add(t);
            }
        }

        return sorted;
    }

    /// <summary>
    /// Columns are counted from the band's first row here, and only the counts use the numbering of
    /// the whole grid.
    /// </summary>
    private List<(float Height, float Ceiling)> FindFloors(int firstRow, List<int> bandTriangles, int[] counts)
    {
        int rows = Math.Min(BandRows, _grid.Depth - firstRow);
        var solids = new List<Solid>(_grid.Width * rows);
        foreach (int triangle in bandTriangles)
        {
            Mark(triangle, firstRow, rows, solids);
        }

        // Sorted by column, then by height, without moving the records themselves.
        int[] starts = new int[(_grid.Width * rows) + 1];
        foreach (Solid solid in solids)
        {
            // Counted one place further on, so that the sums below turn into the start of each
            // column.
            starts[solid.Column + 1]++;
        }

        for (int i = 1; i < starts.Length; i++)
        {
            starts[i] += starts[i - 1];
        }

        int[] order = new int[solids.Count];
        // A copy, because filling moves these on while the starts are still needed to cut out the
        // columns.
        int[] next = (int[])starts.Clone();
        for (int i = 0; i < solids.Count; i++)
        {
            order[next[solids[i].Column]++] = i;
        }

        var floors = new List<(float, float)>(_grid.Width * rows);
        for (int column = 0; column < starts.Length - 1; column++)
        {
            int before = floors.Count;
            Span<int> ofColumn = order.AsSpan(starts[column], starts[column + 1] - starts[column]);
            SortByHeight(ofColumn, solids);
            FindFloorsOfColumn(ofColumn, solids, floors);
            counts[(firstRow * _grid.Width) + column] = floors.Count - before;
        }

        return floors;
    }

    /// <summary>
    /// Insertion sort on the indices of one column. Equal heights keep their order.
    /// </summary>
    private static void SortByHeight(Span<int> order, List<Solid> solids)
    {
        for (int i = 1; i < order.Length; i++)
        {
            int moved = order[i];
            int place = i - 1;
            while (place >= 0 && solids[order[place]].Low > solids[moved].Low)
            {
                order[place + 1] = order[place];
                place--;
            }

            order[place + 1] = moved;
        }
    }

    /// <summary>Notes for each cell under the triangle's shadow between which heights the triangle fills it.</summary>
    private void Mark(int triangle, int firstRow, int rows, List<Solid> solids)
    {
        // Measured from the origin from here on; FindFloorsOfColumn adds the height of the origin
        // again.
        Vector3 a = triangles[triangle] - _grid.Origin;
        Vector3 b = triangles[triangle + 1] - _grid.Origin;
        Vector3 c = triangles[triangle + 2] - _grid.Origin;
        Vector3 normal = Vector3.Cross(b - a, c - a);
        float length = normal.Length();
        // A triangle without area has no direction to judge.
        if (length < 1e-9f)
        {
            return;
        }

        normal /= length;
        Vector3 low = Vector3.Min(a, Vector3.Min(b, c));
        Vector3 high = Vector3.Max(a, Vector3.Max(b, c));
        // Steeper than about 87 degrees. Dividing by so small a normal.Y would give useless
        // slopes, so such a face fills its cells over its full height.
        bool isUpright = MathF.Abs(normal.Y) < 0.05f;
        float slopeX = isUpright ? 0f : -normal.X / normal.Y;
        float slopeZ = isUpright ? 0f : -normal.Z / normal.Y;
        float half = cell / 2f;
        // How much the plane rises from the middle of a cell to its highest corner: a slope of 0.5
        // along x and cells of 0.2 give 0.05.
        float spread = (MathF.Abs(slopeX) + MathF.Abs(slopeZ)) * half;
        // A steeper limit means a smaller cosine: 45 degrees ask for at least 0.71. A face that
        // looks down has a negative normal.Y and fails at any limit below 90.
        bool isWalkable = normal.Y >= MathF.Cos(kind.Slope * Angles.ToRadians);
        int lastX = Math.Min(_grid.Width - 1, (int)(high.X / cell));
        int lastZ = Math.Min(firstRow + rows - 1, (int)(high.Z / cell));
        for (int z = Math.Max(firstRow, (int)(low.Z / cell)); z <= lastZ; z++)
        {
            for (int x = Math.Max(0, (int)(low.X / cell)); x <= lastX; x++)
            {
                float middleX = (x + 0.5f) * cell;
                float middleZ = (z + 0.5f) * cell;
                if (IsApart(a, b, c, middleX, middleZ, half) || IsApart(b, c, a, middleX, middleZ, half)
                    || IsApart(c, a, b, middleX, middleZ, half))
                {
                    continue;
                }

                // The plane's height in the middle of the cell is where a foot stands.
                float floor = isUpright
                    ? high.Y
                    : Math.Clamp(a.Y + ((middleX - a.X) * slopeX) + ((middleZ - a.Z) * slopeZ), low.Y, high.Y);
                // The filled part never leaves the triangle's own heights, even where the cell
                // sticks out over its edge. Upright faces don't count as looking up.
                solids.Add(new Solid(
                    ((z - firstRow) * _grid.Width) + x,
                    isUpright ? low.Y : MathF.Max(low.Y, floor - spread),
                    isUpright ? high.Y : MathF.Min(high.Y, floor + spread),
                    floor,
                    isWalkable,
                    !isUpright && normal.Y > 0f));
            }
        }
    }

    /// <summary>Merges what touches. A floor counts if there is head room and the next face above it looks down: if that one
    /// looks up, the floor lies inside a rock or under the ground.</summary>
    private void FindFloorsOfColumn(ReadOnlySpan<int> order, List<Solid> solids, List<(float, float)> floors)
    {
        Solid merged = default;
        // One turn more than there are solids, to close the last merged block.
        for (int i = 0; i <= order.Length; i++)
        {
            bool isEnd = i == order.Length;
            if (!isEnd && i > 0 && solids[order[i]].Low <= merged.High + 0.01f)
            {
                Solid next = solids[order[i]];
                // The upper surface decides, and at nearly equal height the walkable one. A wall
                // from 0 to 3 on a floor at 0 wins with its top at 3, which isn't walkable, so the
                // cell has no floor there.
                bool wins = next.Floor > merged.Floor + 0.05f || (next.Floor > merged.Floor - 0.05f && next.IsWalkable);
                merged = merged with
                {
                    High = MathF.Max(merged.High, next.High),
                    Floor = wins ? next.Floor : merged.Floor,
                    IsWalkable = wins ? next.IsWalkable : merged.IsWalkable,
                };
                continue;
            }

            if (i > 0 && merged.IsWalkable)
            {
                // The ceiling is the underside of the next block that doesn't touch this one.
                float ceiling = isEnd ? Unlimited : solids[order[i]].Low;
                bool isInside = !isEnd && solids[order[i]].LooksUp;
                if (!isInside && ceiling - merged.Floor >= kind.Height)
                {
                    // Blocks close from bottom to top, so the floors of a column are stored with
                    // rising heights.
                    floors.Add((merged.Floor + _grid.Origin.Y, ceiling + _grid.Origin.Y));
                }
            }

            merged = isEnd ? default : solids[order[i]];
        }
    }

    private void Link(float[] ceilings)
    {
        _grid.Links = new uint[_grid.Count];
        // Rows can run side by side: heights and ceilings are only read, and a row writes the
        // links of its own floors.
        Parallel.For(0, _grid.Depth, z =>
        {
            for (int x = 0; x < _grid.Width; x++)
            {
                int column = (z * _grid.Width) + x;
                for (int floor = _grid.First[column]; floor < _grid.First[column + 1]; floor++)
                {
                    uint links = 0;
                    for (int direction = 0; direction < 4; direction++)
                    {
                        links |= FindLink(floor, x + WalkGrid.StepX[direction], z + WalkGrid.StepZ[direction], ceilings) << (direction * 8);
                    }

                    _grid.Links[floor] = links;
                }
            }
        });
    }

    /// <summary>
    /// Returns the place of the best floor within its own column, not its number in the grid, since
    /// a link has only 8 bits.
    /// </summary>
    private uint FindLink(int floor, int x, int z, float[] ceilings)
    {
        uint best = WalkGrid.NoLink;
        if (x < 0 || z < 0 || x >= _grid.Width || z >= _grid.Depth)
        {
            // For a piece, the rim of the grid is open ground and not a wall.
            return isPiece ? WalkGrid.OpenEdge : best;
        }

        float height = _grid.Heights[floor];
        float least = kind.Step;
        int first = _grid.First[(z * _grid.Width) + x];
        int end = Math.Min(_grid.First[(z * _grid.Width) + x + 1], first + WalkGrid.NoLink);
        for (int other = first; other < end; other++)
        {
            float step = MathF.Abs(_grid.Heights[other] - height);
            // The room that both floors share, as a body stands in both while it crosses. Heights
            // 0 and 0.3 under ceilings 2 and 2.5 leave 1.7, too little for a height of 1.8, though
            // either floor alone has enough.
            float room = MathF.Min(ceilings[other], ceilings[floor]) - MathF.Max(_grid.Heights[other], height);
            // A step of just the allowed height still counts. Each hit lowers the limit, so the
            // floor nearest in height wins.
            if (step <= least && room >= kind.Height)
            {
                least = step;
                best = (uint)(other - first);
            }
        }

        return best;
    }

    /// <summary>
    /// Spreads the way to the nearest missing link over the floors in two sweeps and removes what is nearer than the radius.
    /// A quarter of a cell is forgiven: with the full radius, stairs and doors that fit a body are cut off.
    /// </summary>
    private void KeepOffWalls()
    {
        var offsets = new WallOffsets(_grid);
        offsets.Spread();
        // In cells: a radius of 0.4 with cells of 0.2 gives 1.75. The comparison below is between
        // squares.
        float limit = (kind.Radius / cell) - 0.25f;
        int[] places = new int[_grid.Count];
        int kept = 0;
        for (int floor = 0; floor < places.Length; floor++)
        {
            // The new number of a floor, or −1 if it goes. Counting in the old order keeps columns
            // and heights sorted.
            places[floor] = offsets.GetSquaredDistance(floor) >= limit * limit ? kept++ : -1;
        }

        Keep(places, kept);
    }

    /// <summary>
    /// Packs the kept floors together. The old arrays stay in the grid until the end, because
    /// GetNeighbour reads them for every link.
    /// </summary>
    private void Keep(int[] places, int count)
    {
        int[] first = new int[_grid.First.Length];
        for (int column = 0, next = 0; column < first.Length; column++)
        {
            first[column] = next;
            // The last entry only closes the list and has no column of its own, so the length is
            // checked before the next entry is read.
            for (int floor = _grid.First[column]; column + 1 < first.Length && floor < _grid.First[column + 1]; floor++)
            {
                next += places[floor] >= 0 ? 1 : 0;
            }
        }

        float[] heights = new float[count];
        uint[] links = new uint[count];
        for (int z = 0; z < _grid.Depth; z++)
        {
            for (int x = 0; x < _grid.Width; x++)
            {
                int column = (z * _grid.Width) + x;
                for (int floor = _grid.First[column]; floor < _grid.First[column + 1]; floor++)
                {
                    int place = places[floor];
                    if (place < 0)
                    {
                        continue;
                    }

                    heights[place] = _grid.Heights[floor];
                    for (int direction = 0; direction < 4; direction++)
                    {
                        int neighbour = _grid.GetNeighbour(floor, x, z, direction);
                        // The new start of the neighbour's column. Without a neighbour it isn't
                        // looked up, as that column may lie outside the grid.
                        int start = neighbour < 0 ? 0 : first[column + (WalkGrid.StepZ[direction] * _grid.Width) + WalkGrid.StepX[direction]];
                        // Missing links and open edges are copied, and a link to a removed floor
                        // becomes a missing one. Otherwise the place is counted anew: if the
                        // lowest of three floors goes, a link to the highest changes from 2 to 1.
                        uint link = neighbour < 0 ? (_grid.Links[floor] >> (direction * 8)) & 255
                            : places[neighbour] < 0 ? WalkGrid.NoLink : (uint)(places[neighbour] - start);
                        links[place] |= link << (direction * 8);
                    }
                }
            }
        }

        // Replaced together, since the three only fit each other in the same numbering.
        _grid.First = first;
        _grid.Heights = heights;
        _grid.Links = links;
    }

    /// <summary>The part of a column that one triangle fills.</summary>
    private readonly record struct Solid(int Column, float Low, float High, float Floor, bool IsWalkable, bool LooksUp);
}
