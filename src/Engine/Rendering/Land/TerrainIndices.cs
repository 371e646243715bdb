/*
 * Builds, once, the index lists from which terrain pieces are drawn, one for each pair of detail
 * level and set of coarser sides. The static constructor appends the 64 lists to one array and
 * notes where each begins and how long it is; callers look that up with the public Find. Indices
 * count from a piece's own first corner, so the draw call must add that corner's place.
 */
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// The triangles of one square piece of terrain, which are the same for all pieces: for each level of detail, and for each set
/// of sides at which a piece of the next level follows. There every second grid point is left out, so that no gap opens.
/// </summary>
internal static class TerrainIndices
{
    public const int Cells = 16;
    public const int Side = Cells + 1;
    public const int Levels = 4;
    public const int West = 1;
    public const int East = 2;
    public const int South = 4;
    public const int North = 8;

    private const int SideSets = 16;

    static TerrainIndices()
    {
        var indices = new List<ushort>();
        Ranges = new (int First, int Count)[Levels * SideSets];
        for (int i = 0; i < Ranges.Length; i++)
        {
            int first = indices.Count;
            AddPiece(indices, 1 << (i / SideSets), i % SideSets);
            Ranges[i] = (first, indices.Count - first);
        }

        All = indices.ToArray();
    }

    public static ushort[] All { get; }

    private static (int First, int Count)[] Ranges { get; }

    /// <summary>
    /// Level 1 with a coarser west side is entry 1 * 16 + 1 = 17. The order must match how the
    /// static constructor splits i.
    /// </summary>
    public static (int First, int Count) Find(int level, int coarserSides) => Ranges[(level * SideSets) + coarserSides];

    private static void AddPiece(List<ushort> indices, int step, int coarserSides)
    {
        for (int row = 0; row < Cells; row += step)
        {
            for (int column = 0; column < Cells; column += step)
            {
                ushort a = Find(column, row, step, coarserSides);
                ushort b = Find(column + step, row, step, coarserSides);
                ushort c = Find(column, row + step, step, coarserSides);
                ushort d = Find(column + step, row + step, step, coarserSides);
                // The diagonal alternates like a chessboard, so that beside a coarser side the
                // triangles left over fan out from the kept points.
                if ((((column + row) / step) & 1) == 0)
                {
                    AddTriangle(indices, a, c, d);
                    AddTriangle(indices, a, d, b);
                }
                else
                {
                    AddTriangle(indices, a, c, b);
                    AddTriangle(indices, b, c, d);
                }
            }
        }
    }

    /// <summary>
    /// Moves an odd point on a coarser side back to the even one before it: at step 1, column 0 and
    /// row 3 become row 2, index 34. Piece corners are even at each step and stay.
    /// </summary>
    private static ushort Find(int column, int row, int step, int coarserSides)
    {
        bool isOddColumn = ((column / step) & 1) != 0;
        bool isOddRow = ((row / step) & 1) != 0;
        if (isOddRow && ((column == 0 && (coarserSides & West) != 0) || (column == Cells && (coarserSides & East) != 0)))
        {
            row -= step;
        }
        else if (isOddColumn && ((row == 0 && (coarserSides & South) != 0) || (row == Cells && (coarserSides & North) != 0)))
        {
            column -= step;
        }

        return (ushort)((row * Side) + column);
    }

    private static void AddTriangle(List<ushort> indices, ushort a, ushort b, ushort c)
    {
        // Points moved together leave triangles without area, which are dropped: one coarser side
        // at level 0 leaves 504 of 512.
        if (a != b && b != c && a != c)
        {
            indices.AddRange([a, b, c]);
        }
    }
}
