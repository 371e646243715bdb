using System;
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>
/// Walks round a region and keeps as few corners as it needs. Corners where the neighbour changes always stay, and only
/// walls are thinned out between them, so that both sides of a border agree.
/// </summary>
internal sealed class OutlineTracer(WalkGrid grid, int[] regions)
{
    /// <summary>How far a wall may be off, in cells.</summary>
    private const float GreatestError = 1.1f;
    private const int LongestOutline = 20000;

    private readonly List<OutlinePoint> _points = new();
    private readonly List<int> _kept = new();
    private readonly List<OutlinePoint> _outline = new();

    /// <summary>Starts at the region's first floor in scan order, which has no cell of its own region below it.</summary>
    public List<OutlinePoint> Trace(int floor, int x, int z)
    {
        _points.Clear();
        _kept.Clear();
        _outline.Clear();
        Walk(floor, x, z);
        KeepChanges();
        for (int i = 0; i < _kept.Count; i++)
        {
            int from = _kept[i];
            int to = _kept[(i + 1) % _kept.Count];
            _outline.Add(_points[from]);
            ThinOut(from, to <= from ? to + _points.Count : to);
        }

        return _outline;
    }

    private void Walk(int startFloor, int startX, int startZ)
    {
        int floor = startFloor, x = startX, z = startZ;
        int region = regions[floor];
        int side = 3;
        do
        {
            int neighbour = grid.GetNeighbour(floor, x, z, side);
            int beyond = neighbour < 0 ? OutlinePoint.Wall : regions[neighbour];
            if (beyond == region)
            {
                floor = neighbour;
                x += WalkGrid.StepX[side];
                z += WalkGrid.StepZ[side];
                side = (side + 3) & 3;
                continue;
            }

            // The end corner of this side, going round counter-clockwise.
            _points.Add(new OutlinePoint(x + (side is 3 or 0 ? 1 : 0), z + (side is 0 or 1 ? 1 : 0), beyond));
            side = (side + 1) & 3;
            if (_points.Count > LongestOutline)
            {
                throw new InvalidOperationException("The outline of a region doesn't close.");
            }
        }
        while (floor != startFloor || side != 3);
    }

    private void KeepChanges()
    {
        int count = _points.Count;
        for (int i = 0; i < count; i++)
        {
            if (_points[i].Neighbour != _points[(i + 1) % count].Neighbour)
            {
                _kept.Add(i);
            }
        }

        // An island needs two corners to start from: any, and the one farthest from it.
        if (_kept.Count == 0)
        {
            _kept.Add(0);
        }

        if (_kept.Count == 1)
        {
            int farthest = 0;
            for (int i = 0; i < count; i++)
            {
                if (_points[i].SquaredDistance(_points[_kept[0]]) > _points[farthest].SquaredDistance(_points[_kept[0]]))
                {
                    farthest = i;
                }
            }

            _kept.Add(farthest);
            _kept.Sort();
        }
    }

    /// <summary>Adds the corner that is farthest from the straight line, if it is too far, and goes on at both sides of it.</summary>
    private void ThinOut(int from, int to)
    {
        OutlinePoint a = _points[from % _points.Count];
        OutlinePoint b = _points[to % _points.Count];
        if (b.Neighbour != OutlinePoint.Wall)
        {
            return;
        }

        float alongX = b.X - a.X;
        float alongZ = b.Z - a.Z;
        float length = (alongX * alongX) + (alongZ * alongZ);
        float worst = GreatestError * GreatestError;
        int split = -1;
        for (int i = from + 1; i < to; i++)
        {
            OutlinePoint point = _points[i % _points.Count];
            float offX = point.X - a.X;
            float offZ = point.Z - a.Z;
            float share = length > 0f ? Math.Clamp(((offX * alongX) + (offZ * alongZ)) / length, 0f, 1f) : 0f;
            offX -= alongX * share;
            offZ -= alongZ * share;
            if ((offX * offX) + (offZ * offZ) > worst)
            {
                worst = (offX * offX) + (offZ * offZ);
                split = i;
            }
        }

        if (split >= 0)
        {
            ThinOut(from, split);
            _outline.Add(_points[split % _points.Count]);
            ThinOut(split, to);
        }
    }
}
