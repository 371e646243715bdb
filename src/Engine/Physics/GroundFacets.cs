using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The surface of a terrain in as few triangles as a tolerance allows: right triangles that are halved only where the land bends.
/// No gaps open, since both sides of a line know the same error. Points are counted row by row, so the middle of two is that of
/// their numbers.
/// </summary>
internal sealed class GroundFacets
{
    private readonly List<int> _corners = new();
    private readonly float[] _errors;
    private readonly float _tolerance;

    private GroundFacets(int points, float tolerance)
    {
        _errors = new float[points];
        _tolerance = tolerance;
    }

    /// <summary>Three grid points for each triangle.</summary>
    public static int[] Find(Terrain terrain, float tolerance)
    {
        int cells = terrain.Cells;
        int side = cells + 1;
        int halvings = BitOperations.TrailingZeroCount(cells);
        var facets = new GroundFacets(side * side, tolerance);
        for (int size = 2; size <= 1 << halvings; size *= 2)
        {
            facets.MeasureSquares(terrain, size);
        }

        int step = 1 << halvings;
        for (int row = 0; row < cells; row += step)
        {
            for (int column = 0; column < cells; column += step)
            {
                int a = (row * side) + column, b = a + step, c = a + (step * side), d = c + step;
                (int from, int to, int left, int right) = IsRising(column, row, step) ? (a, d, b, c) : (b, c, d, a);
                facets.Add(from, to, left, halvings * 2);
                facets.Add(to, from, right, halvings * 2);
            }
        }

        return facets._corners.ToArray();
    }

    /// <summary>Whether the line that halves a square goes from its first corner; neighbours differ.</summary>
    private static bool IsRising(int column, int row, int size) => (((column + row) / size) & 1) == 0;

    /// <summary>Notes how wrong the land would be without the middles of the squares' edges and of the squares themselves.</summary>
    private void MeasureSquares(Terrain terrain, int size)
    {
        int cells = terrain.Cells;
        int half = size / 2;
        for (int row = 0; row <= cells; row += half)
        {
            for (int column = (row / half % 2) == 0 ? half : 0; column <= cells; column += size)
            {
                (int x, int z) = row / half % 2 == 0 ? (half, 0) : (0, half);
                Measure(terrain, column, row, x, z, half / 2);
            }
        }

        for (int row = half; row < cells; row += size)
        {
            for (int column = half; column < cells; column += size)
            {
                Measure(terrain, column, row, half, IsRising(column - half, row - half, size) ? half : -half, half);
            }
        }
    }

    /// <summary>
    /// A middle between two points that lie x and z away. It is at least as needed as those of the smaller triangles beside it.
    /// </summary>
    private void Measure(Terrain terrain, int column, int row, int x, int z, int reach)
    {
        float between = (terrain.GetHeight(column - x, row - z) + terrain.GetHeight(column + x, row + z)) / 2f;
        float error = MathF.Abs(between - terrain.GetHeight(column, row));
        bool isCenter = x != 0 && z != 0;
        for (int i = 0; i < 4 && reach > 0; i++)
        {
            (int aside, int ahead) = isCenter
                ? i switch { 0 => (reach, 0), 1 => (-reach, 0), 2 => (0, reach), _ => (0, -reach) }
                : ((i & 1) == 0 ? reach : -reach, (i & 2) == 0 ? reach : -reach);
            (aside, ahead) = (column + aside, row + ahead);
            if (aside >= 0 && ahead >= 0 && aside <= terrain.Cells && ahead <= terrain.Cells)
            {
                error = MathF.Max(error, _errors[(ahead * (terrain.Cells + 1)) + aside]);
            }
        }

        _errors[(row * (terrain.Cells + 1)) + column] = error;
    }

    /// <summary>A triangle by the ends of its longest side and its right angle.</summary>
    private void Add(int from, int to, int corner, int halvings)
    {
        int middle = (from + to) / 2;
        if (halvings > 0 && _errors[middle] > _tolerance)
        {
            Add(corner, from, middle, halvings - 1);
            Add(to, corner, middle, halvings - 1);
            return;
        }

        _corners.Add(from);
        _corners.Add(to);
        _corners.Add(corner);
    }
}
