using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class NavMesh
{
    /// <summary>A wall that a way meets by less than this is touched, not hit; in cells.</summary>
    private const float Touch = 0.02f;

    /// <summary>A hit so near to a corner may go on round it; in cells.</summary>
    private const float CornerReach = 0.06f;
    private const int MostPolygonsOfRay = 2000;

    private readonly Queue<int> _flood = new();
    private int[] _floodMarks = [];
    private int _floodRun;

    /// <summary>What the last walk cost, in cells of plain ground. Only kept where some ground is dearer than other.</summary>
    private float _walkedCost;

    /// <summary>
    /// Goes straight over the ground. True when a wall or drop, or ground outside the mask, stops the way before its end;
    /// the hit is where, and the normal points back from the wall.
    /// </summary>
    public bool Raycast(Vector3 from, Vector3 to, int areaMask, out Vector3 hit, out Vector3 normal)
    {
        normal = Vector3.Zero;
        int polygon = Locate(from, EndReach, areaMask, out hit, out Vector2 start);
        if (polygon < 0)
        {
            return true;
        }

        Vector2 end = _grid.ToCells(to);
        bool isFree = Walk(ref polygon, start, end, areaMask, out float share, out Vector2 wall);
        hit = ToWorld(polygon, Vector2.Lerp(start, end, share));
        normal = new Vector3(wall.X, 0f, wall.Y);
        return !isFree;
    }

    /// <summary>The nearest wall or drop to a point on the mesh, within a generous distance.</summary>
    public bool FindClosestEdge(Vector3 point, int areaMask, out Vector3 edge, out Vector3 normal, out float distance)
    {
        edge = point;
        normal = Vector3.Zero;
        distance = 0f;
        int first = Locate(point, EndReach, areaMask, out _, out Vector2 at);
        if (first < 0)
        {
            return false;
        }

        float least = float.MaxValue;
        Vector2 nearest = at;
        int owner = first;
        _floodRun++;
        _flood.Clear();
        _flood.Enqueue(first);
        _floodMarks[first] = _floodRun;
        while (_flood.TryDequeue(out int current))
        {
            NavPolygon polygon = _polygons[current];
            for (int side = 0; side < polygon.Corners.Length; side++)
            {
                Vector2 start = polygon.GetSideStart(side);
                Vector2 along = polygon.Corners[side] - start;
                Vector2 candidate = start + (along * Math.Clamp(Vector2.Dot(at - start, along) / along.LengthSquared(), 0f, 1f));
                float squared = Vector2.DistanceSquared(candidate, at);
                if (squared >= least)
                {
                    continue;
                }

                int beyond = polygon.Neighbours[side];
                if (beyond < 0 || !Lets(beyond, areaMask))
                {
                    least = squared;
                    nearest = candidate;
                    owner = current;
                    normal = ToInside(along);
                }
                else if (_floodMarks[beyond] != _floodRun)
                {
                    _floodMarks[beyond] = _floodRun;
                    _flood.Enqueue(beyond);
                }
            }
        }

        edge = ToWorld(owner, nearest);
        distance = MathF.Sqrt(least) * _grid.Cell;
        return least < float.MaxValue;
    }

    /// <summary>
    /// Walks straight from polygon to polygon. True when the end is reached; the polygon is then the one that holds it.
    /// </summary>
    internal bool Walk(ref int polygon, Vector2 from, Vector2 to, int areaMask, out float share, out Vector2 wall)
    {
        int cameFrom = -1;
        Vector2 way = to - from;
        share = 0f;
        wall = default;
        _walkedCost = 0f;
        for (int count = 0; count < MostPolygonsOfRay; count++)
        {
            int side = FindExit(polygon, from, way, cameFrom, share, areaMask, out float exit);
            if (side < 0)
            {
                NoteCost(polygon, way, 1f - share);
                share = 1f;
                return true;
            }

            float former = share;
            share = MathF.Max(share, MathF.Max(0f, exit));
            NoteCost(polygon, way, share - former);
            int next = _polygons[polygon].Neighbours[side];
            if (!IsOpen(next, areaMask))
            {
                next = FindWayRoundCorner(polygon, side, from + (way * share), cameFrom, areaMask);
                if (next < 0)
                {
                    Vector2 normal = GetOutward(_polygons[polygon], side);
                    wall = -normal / normal.Length();
                    return false;
                }
            }

            cameFrom = polygon;
            polygon = next;
        }

        return false;
    }

    /// <summary>
    /// Whether going straight costs no more than over a corner, such as round water. Both ways must be free. The polygon beyond
    /// the corner matters where the way goes on along a shore.
    /// </summary>
    internal bool IsWorthCutting(int polygon, Vector2 from, int beyond, Vector2 corner, Vector2 to, int areaMask)
    {
        if (!_hasCosts)
        {
            return true;
        }

        int end = polygon;
        Walk(ref end, from, to, areaMask, out _, out _);
        float straight = _walkedCost;
        Walk(ref polygon, from, corner, areaMask, out _, out _);
        float round = _walkedCost;
        Walk(ref beyond, corner, to, areaMask, out _, out _);
        return straight <= round + _walkedCost + 0.01f;
    }

    /// <summary>True for polygons that meet: the end of a way may lie on the border of two. Another storey is far from that.</summary>
    internal bool IsSamePlace(int polygon, int other)
    {
        return polygon == other || _polygons[polygon].Region == _polygons[other].Region
            || Array.IndexOf(_polygons[polygon].Neighbours, other) >= 0;
    }

    private void NoteCost(int polygon, Vector2 way, float share)
    {
        if (_hasCosts)
        {
            _walkedCost += share * way.Length() * GetCost(polygon);
        }
    }

    private static Vector2 GetOutward(NavPolygon polygon, int side)
    {
        Vector2 along = polygon.Corners[side] - polygon.GetSideStart(side);
        return new Vector2(along.Y, -along.X);
    }

    private static Vector3 ToInside(Vector2 along)
    {
        var inward = new Vector3(-along.Y, 0f, along.X);
        return Vector3.Normalize(inward);
    }

    private bool IsOpen(int polygon, int areaMask) => polygon >= 0 && Lets(polygon, areaMask);

    /// <summary>
    /// The side by which a way leaves a polygon, or −1 when it ends inside. Several sides can lie on one line, a wall and an
    /// opening: the one that contains the crossing is taken.
    /// </summary>
    private int FindExit(int index, Vector2 from, Vector2 way, int cameFrom, float passed, int areaMask, out float exit)
    {
        NavPolygon polygon = _polygons[index];
        int best = -1;
        float bestKey = float.MaxValue;
        exit = 1f;
        for (int side = 0; side < polygon.Corners.Length; side++)
        {
            Vector2 start = polygon.GetSideStart(side);
            Vector2 outward = GetOutward(polygon, side);
            float speed = Vector2.Dot(way, outward);
            if (speed <= 0f)
            {
                continue;
            }

            float length = outward.Length();
            float crossing = Vector2.Dot(start - from, outward) / speed;
            if (crossing >= 1f)
            {
                continue;
            }

            int beyond = polygon.Neighbours[side];
            if (!IsOpen(beyond, areaMask))
            {
                if ((1f - crossing) * speed / length < Touch)
                {
                    continue;
                }
            }
            else if (beyond == cameFrom && crossing <= passed + 1e-6f)
            {
                continue;
            }

            float along = Vector2.Dot(from + (way * crossing) - start, polygon.Corners[side] - start) / length;
            float key = crossing + MathF.Max(0f, MathF.Max(-along, along - length));
            if (key < bestKey)
            {
                bestKey = key;
                exit = crossing;
                best = side;
            }
        }

        return best;
    }

    /// <summary>A way that meets a wall right at its end goes on through the next side, if that is open.</summary>
    private int FindWayRoundCorner(int index, int side, Vector2 hit, int cameFrom, int areaMask)
    {
        NavPolygon polygon = _polygons[index];
        int count = polygon.Corners.Length;
        int other;
        if (Vector2.Distance(hit, polygon.Corners[side]) < CornerReach)
        {
            other = (side + 1) % count;
        }
        else if (Vector2.Distance(hit, polygon.GetSideStart(side)) < CornerReach)
        {
            other = (side + count - 1) % count;
        }
        else
        {
            return -1;
        }

        int beyond = polygon.Neighbours[other];
        return IsOpen(beyond, areaMask) && beyond != cameFrom ? beyond : -1;
    }
}
