/*
 * Gives the walkable floors of a grid their region numbers, tile by tile, so that no region
 * crosses a tile border. In a tile, FollowRun first collects all runs of a row and counts for the
 * regions below how many runs touch them. Only then does FindInTile choose between an old and a
 * new number, and Fill writes it, for the next row to read.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// Divides the floors into regions without holes: runs of linked cells, row by row. A run goes on with the region below it
/// only when the two touch nothing else, so no region can close round something.
/// </summary>
internal sealed class RegionFinder(WalkGrid grid)
{
    private const int TileSize = 64;

    private readonly int[] _regions = new int[grid.Count];
    private readonly List<Run> _runs = new();
    /// <summary>
    /// For a region in the row below, how many runs of this row touch it, whatever their zone.
    /// </summary>
    private readonly Dictionary<int, int> _runsAbove = new();
    private readonly HashSet<int> _below = new();
    /// <summary>
    /// Runs on over all tiles, so that a number is unique in the grid.
    /// </summary>
    private int _count;

    /// <summary>The region of each floor; −1 where nobody walks.</summary>
    public int[] Find(out int count)
    {
        Array.Fill(_regions, -1);
        for (int z = 0; z < grid.Depth; z += TileSize)
        {
            for (int x = 0; x < grid.Width; x += TileSize)
            {
                FindInTile(x, z);
            }
        }

        count = _count;
        return _regions;
    }

    private void FindInTile(int tileX, int tileZ)
    {
        int endX = Math.Min(grid.Width, tileX + TileSize);
        int endZ = Math.Min(grid.Depth, tileZ + TileSize);
        for (int z = tileZ; z < endZ; z++)
        {
            _runs.Clear();
            _runsAbove.Clear();
            for (int x = tileX; x < endX; x++)
            {
                int column = (z * grid.Width) + x;
                for (int floor = grid.First[column]; floor < grid.First[column + 1]; floor++)
                {
                    // A run starts at the tile's edge or where the floor to the left is missing or
                    // of another zone. Zone 0 gets no region.
                    if (grid.Zones[floor] != 0 && (x == tileX || !IsSame(floor, grid.GetNeighbour(floor, x, z, 2))))
                    {
                        _runs.Add(FollowRun(floor, x, z, endX, hasRowBelow: z > tileZ));
                    }
                }
            }

            foreach (Run run in _runs)
            {
                // Where region 5 parts round a pillar, two runs touch it and both get new numbers.
                // The run that joins them again touches two regions, and is new as well.
                bool goesOn = run.Below >= 0 && _runsAbove[run.Below] == 1;
                Fill(run, z, goesOn ? run.Below : _count++);
            }
        }
    }

    private bool IsSame(int floor, int other) => other >= 0 && grid.Zones[other] == grid.Zones[floor];

    /// <summary>Walks a run to its end and notes the regions that it touches in the row below.</summary>
    private Run FollowRun(int start, int x, int z, int endX, bool hasRowBelow)
    {
        _below.Clear();
        int length = 0;
        int floor = start;
        int fitting = 0;
        while (true)
        {
            length++;
            int below = hasRowBelow ? grid.GetNeighbour(floor, x, z, 3) : -1;
            // Only the first touch of a region is looked at, which is enough, as a region has a
            // single zone.
            if (below >= 0 && _regions[below] >= 0 && _below.Add(_regions[below]))
            {
                fitting += IsSame(floor, below) ? 1 : 0;
            }

            int next = x + 1 < endX ? grid.GetNeighbour(floor, x, z, 0) : -1;
            if (!IsSame(floor, next))
            {
                break;
            }

            floor = next;
            x++;
        }

        int only = -1;
        foreach (int region in _below)
        {
            _runsAbove[region] = _runsAbove.GetValueOrDefault(region) + 1;
            only = region;
        }

        // x stands on the last cell here: a run of 3 cells that ends at 12 starts at 10. A region
        // of another zone below also prevents going on.
        return new Run(start, x - length + 1, length, _below.Count == 1 && fitting == 1 ? only : -1);
    }

    private void Fill(Run run, int z, int region)
    {
        int floor = run.Start;
        for (int i = 0; i < run.Length; i++)
        {
            _regions[floor] = region;
            floor = i + 1 < run.Length ? grid.GetNeighbour(floor, run.X + i, z, 0) : floor;
        }
    }

    private readonly record struct Run(int Start, int X, int Length, int Below);
}
