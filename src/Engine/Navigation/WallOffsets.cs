using System;

namespace Emberwold.Engine;

/// <summary>For each floor the way, in cells, to the nearest one that a wall or drop borders on.</summary>
internal sealed class WallOffsets
{
    /// <summary>Not known yet. It must never be passed on: as a large number it would shrink from cell to cell and end as a
    /// wall in open ground.</summary>
    private const sbyte Unknown = 127;
    private const int Farthest = 100;

    private readonly WalkGrid _grid;
    private readonly sbyte[] _x;
    private readonly sbyte[] _z;

    public WallOffsets(WalkGrid grid)
    {
        _grid = grid;
        _x = new sbyte[grid.Count];
        _z = new sbyte[grid.Count];
        Array.Fill(_x, Unknown);
        for (int floor = 0; floor < grid.Count; floor++)
        {
            for (int direction = 0; direction < 4; direction++)
            {
                if (((grid.Links[floor] >> (direction * 8)) & 255) == WalkGrid.NoLink)
                {
                    _x[floor] = (sbyte)WalkGrid.StepX[direction];
                    _z[floor] = (sbyte)WalkGrid.StepZ[direction];
                }
            }
        }
    }

    public int GetSquaredDistance(int floor) => (_x[floor] * _x[floor]) + (_z[floor] * _z[floor]);

    /// <summary>Once from the first row to the last and once back; in each row both ways.</summary>
    public void Spread()
    {
        for (int z = 0; z < _grid.Depth; z++)
        {
            SpreadRow(z, towardsRow: 3);
        }

        for (int z = _grid.Depth - 1; z >= 0; z--)
        {
            SpreadRow(z, towardsRow: 1);
        }
    }

    private void SpreadRow(int z, int towardsRow)
    {
        for (int x = 0; x < _grid.Width; x++)
        {
            SpreadColumn(x, z, sideways: 2, towardsRow);
        }

        for (int x = _grid.Width - 1; x >= 0; x--)
        {
            SpreadColumn(x, z, sideways: 0, towardsRow);
        }
    }

    private void SpreadColumn(int x, int z, int sideways, int towardsRow)
    {
        int column = (z * _grid.Width) + x;
        for (int floor = _grid.First[column]; floor < _grid.First[column + 1]; floor++)
        {
            TakeOver(floor, _grid.GetNeighbour(floor, x, z, sideways), WalkGrid.StepX[sideways], 0);
            int across = _grid.GetNeighbour(floor, x, z, towardsRow);
            int stepZ = WalkGrid.StepZ[towardsRow];
            TakeOver(floor, across, 0, stepZ);
            if (across >= 0)
            {
                TakeOver(floor, _grid.GetNeighbour(across, x, z + stepZ, 0), 1, stepZ);
                TakeOver(floor, _grid.GetNeighbour(across, x, z + stepZ, 2), -1, stepZ);
            }
        }
    }

    private void TakeOver(int floor, int neighbour, int stepX, int stepZ)
    {
        if (neighbour < 0 || _x[neighbour] == Unknown)
        {
            return;
        }

        int x = _x[neighbour] + stepX;
        int z = _z[neighbour] + stepZ;
        if (Math.Abs(x) < Farthest && Math.Abs(z) < Farthest && (_x[floor] == Unknown || (x * x) + (z * z) < GetSquaredDistance(floor)))
        {
            _x[floor] = (sbyte)x;
            _z[floor] = (sbyte)z;
        }
    }
}
