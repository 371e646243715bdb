using System;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// The land as the game has it: heights at the points of a grid round the middle of the world, and flat triangles between
/// them. Things are placed on this, not on the smooth shape behind it.
/// </summary>
internal sealed class HeightGrid
{
    private readonly float[] _heights;

    public HeightGrid(int cells, float cell, Func<float, float, float> height)
    {
        Cells = cells;
        Cell = cell;
        _heights = new float[(cells + 1) * (cells + 1)];
        Parallel.For(0, cells + 1, row =>
        {
            for (int column = 0; column <= cells; column++)
            {
                this[column, row] = height((column * cell) - Half, (row * cell) - Half);
            }
        });
    }

    public int Cells { get; }

    public float Cell { get; }

    /// <summary>From the middle to an edge.</summary>
    public float Half => Cells * Cell / 2f;

    public ref float this[int column, int row] => ref _heights[(row * (Cells + 1)) + column];

    /// <summary>The point of the grid that is nearest to a place.</summary>
    public (int Column, int Row) FindPoint(Vector2 place) =>
        ((int)MathF.Round((place.X + Half) / Cell), (int)MathF.Round((place.Y + Half) / Cell));

    public float GetHeight(float x, float z)
    {
        float u = Math.Clamp((x + Half) / Cell, 0f, Cells), v = Math.Clamp((z + Half) / Cell, 0f, Cells);
        int column = Math.Min((int)u, Cells - 1), row = Math.Min((int)v, Cells - 1);
        u -= column;
        v -= row;
        float a = this[column, row], b = this[column + 1, row], c = this[column, row + 1], d = this[column + 1, row + 1];
        if ((column + row) % 2 == 0)
        {
            return u > v ? a + ((b - a) * u) + ((d - b) * v) : a + ((c - a) * v) + ((d - c) * u);
        }

        return u + v < 1f ? a + ((b - a) * u) + ((c - a) * v) : d + ((c - d) * (1f - u)) + ((b - d) * (1f - v));
    }

    /// <summary>As the game reads them: 16 bits each, from the lowest possible height to the highest.</summary>
    public byte[] ToBytes(float lowest, float range)
    {
        byte[] bytes = new byte[_heights.Length * 2];
        for (int i = 0; i < _heights.Length; i++)
        {
            int value = (int)MathF.Round((_heights[i] - lowest) / range * ushort.MaxValue);
            if (value is < 0 or > ushort.MaxValue)
            {
                throw new InvalidOperationException($"The height {_heights[i]} doesn't lie between {lowest} and {lowest + range}.");
            }

            bytes[i * 2] = (byte)value;
            bytes[(i * 2) + 1] = (byte)(value >> 8);
        }

        return bytes;
    }
}
