using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// The walkable ground of a level for one kind of walker: convex polygons that know their neighbours, over the grid of floors
/// from which they were made. All queries work in reused buffers and belong on the main thread.
/// </summary>
public sealed partial class NavMesh
{
    private readonly WalkGrid _grid;
    private readonly int[] _regions;
    private readonly NavPolygon[] _polygons;
    private readonly int[][] _polygonsOfRegion;
    private readonly IReadOnlyList<NavigationZone> _zones;
    private readonly bool _hasCosts;

    /// <summary>What a metre is worth where it is cheapest.</summary>
    private readonly float _leastCost;

    internal NavMesh(WalkGrid grid, AgentKind kind, IReadOnlyList<NavigationZone> zones)
    {
        Kind = kind;
        _straightener = new PathStraightener(this);
        _isWanted = IsWanted;
        _notesWidest = NoteWidest;
        _grid = grid;
        _zones = zones;
        _hasCosts = zones.Any(zone => zone.Cost != 1f);
        _leastCost = zones.Where(zone => zone.Cost > 0f).Min(zone => zone.Cost);
        _regions = new RegionFinder(grid).Find(out int regionCount);
        var polygons = new List<NavPolygon>();
        var ofRegion = new List<int>[regionCount];
        var tracer = new OutlineTracer(grid, _regions);
        for (int z = 0; z < grid.Depth; z++)
        {
            for (int x = 0; x < grid.Width; x++)
            {
                int column = (z * grid.Width) + x;
                for (int floor = grid.First[column]; floor < grid.First[column + 1]; floor++)
                {
                    int region = _regions[floor];
                    if (region >= 0 && ofRegion[region] is null)
                    {
                        ofRegion[region] = AddPolygons(tracer.Trace(floor, x, z), region, grid.Zones[floor], polygons);
                    }
                }
            }
        }

        _polygons = polygons.ToArray();
        _polygonsOfRegion = ofRegion.Select(list => list.ToArray()).ToArray();
        JoinSides();
        DropVanishedRegions();
        FindIslands();
        MakeSearchBuffers();
    }

    public AgentKind Kind { get; }

    internal WalkGrid Grid => _grid;

    /// <summary>Makes a mesh from triangles (three corners each, front faces outward). Fit for a worker thread.</summary>
    internal static NavMesh Build(
        IReadOnlyList<Vector3> triangles, AgentKind kind, IReadOnlyList<NavigationZone> zones, IReadOnlyList<NavigationBox> boxes)
    {
        WalkGrid cells = new WalkGridBuilder(triangles, kind, NavigationSurface.UsualCellSize).Build();
        return new NavMesh(new WalkGridJoiner([cells], kind).Join(boxes), kind, zones);
    }

    /// <summary>Adds the corners of all polygons to the list.</summary>
    public void GetVertices(List<Vector3> vertices)
    {
        for (int i = 0; i < _polygons.Length; i++)
        {
            foreach (Vector2 corner in _polygons[i].Corners)
            {
                vertices.Add(ToWorld(i, corner));
            }
        }
    }

    /// <summary>The nearest point on the mesh within a radius.</summary>
    public bool FindNearest(Vector3 point, float radius, int areaMask, out Vector3 nearest)
    {
        return Locate(point, radius, areaMask, out nearest, out _) >= 0;
    }

    /// <summary>The polygon nearest to a point, or −1.</summary>
    internal int Locate(Vector3 point, float radius, int areaMask, out Vector3 nearest, out Vector2 at)
    {
        _wantedMask = areaMask;
        int floor = _grid.FindNearest(point, radius, _isWanted, out nearest, out _, out _);
        return Locate(floor, ref nearest, out at);
    }

    /// <summary>
    /// The polygon nearest to a point on the widest ground within a radius, or −1. Tops of beds, benches and boxes are ground of
    /// their own, from which no way leads: who stands up there never comes down.
    /// </summary>
    internal int LocateWidest(Vector3 point, float radius, int areaMask, out Vector3 nearest, out Vector2 at)
    {
        _wantedMask = areaMask;
        _widestIsland = -1;
        _grid.FindNearest(point, radius, _notesWidest, out _, out _, out _);
        _wantedIsland = _widestIsland;
        int polygon = Locate(point, radius, areaMask, out nearest, out at);
        _wantedIsland = -1;
        return polygon;
    }

    /// <summary>
    /// The polygon to which a place to go to belongs, or −1. The ground below it comes first: beside a stone, its top may be
    /// nearer to a point at a man's breast.
    /// </summary>
    internal int LocateGoal(Vector3 point, int areaMask, out Vector3 nearest, out Vector2 at)
    {
        _wantedMask = areaMask;
        int floor = _grid.FindBelow(point, GoalDrop, _isWanted);
        if (floor < 0)
        {
            return Locate(point, EndReach, areaMask, out nearest, out at);
        }

        nearest = point with { Y = _grid.Heights[floor] };
        return Locate(floor, ref nearest, out at);
    }

    private int Locate(int floor, ref Vector3 nearest, out Vector2 at)
    {
        at = _grid.ToCells(nearest);
        if (floor < 0)
        {
            return -1;
        }

        int polygon = FindPolygon(floor, at);
        at = _polygons[polygon].PullInside(at);
        nearest = _grid.ToWorld(at, nearest.Y);
        return polygon;
    }

    /// <summary>The point in the world, at the height of the ground there.</summary>
    internal Vector3 ToWorld(int polygon, Vector2 at) => _grid.ToWorld(at, GetHeight(polygon, at));

    internal bool Lets(int polygon, int areaMask) => _zones[_polygons[polygon].Zone].Lets(areaMask);

    private static List<int> AddPolygons(List<OutlinePoint> outline, int region, ushort zone, List<NavPolygon> polygons)
    {
        var added = new List<int>();
        if (outline.Count < 3)
        {
            return added;
        }

        foreach (List<OutlinePoint> piece in ConvexCutter.Cut(outline))
        {
            added.Add(polygons.Count);
            polygons.Add(new NavPolygon(
                piece.Select(point => new Vector2(point.X, point.Z)).ToArray(),
                piece.Select(point => point.Neighbour).ToArray(),
                region,
                zone));
        }

        return added;
    }

    /// <summary>Replaces the regions beyond each side by polygons: two sides belong together when their ends are the same.</summary>
    private void JoinSides()
    {
        var open = new Dictionary<(int, int, Vector2, Vector2), (int Polygon, int Side)>();
        for (int i = 0; i < _polygons.Length; i++)
        {
            NavPolygon polygon = _polygons[i];
            for (int side = 0; side < polygon.Corners.Length; side++)
            {
                int beyond = polygon.Neighbours[side];
                polygon.Neighbours[side] = -1;
                if (beyond == OutlinePoint.Wall)
                {
                    continue;
                }

                beyond = beyond == OutlinePoint.Inside ? polygon.Region : beyond;
                Vector2 a = polygon.GetSideStart(side);
                Vector2 b = polygon.Corners[side];
                if (b.X < a.X || (b.X == a.X && b.Y < a.Y))
                {
                    (a, b) = (b, a);
                }

                var key = (Math.Min(polygon.Region, beyond), Math.Max(polygon.Region, beyond), a, b);
                if (open.Remove(key, out (int Polygon, int Side) other))
                {
                    polygon.Neighbours[side] = other.Polygon;
                    _polygons[other.Polygon].Neighbours[other.Side] = i;
                }
                else
                {
                    open[key] = (i, side);
                }
            }
        }
    }

    /// <summary>Regions so small that their outline has no area left can't be stood on.</summary>
    private void DropVanishedRegions()
    {
        for (int floor = 0; floor < _regions.Length; floor++)
        {
            if (_regions[floor] >= 0 && _polygonsOfRegion[_regions[floor]].Length == 0)
            {
                _regions[floor] = -1;
                _grid.Zones[floor] = 0;
            }
        }
    }

    private int FindPolygon(int floor, Vector2 at)
    {
        int best = -1;
        float least = float.MaxValue;
        foreach (int polygon in _polygonsOfRegion[_regions[floor]])
        {
            float outside = _polygons[polygon].GetDistanceOutside(at);
            if (outside < least)
            {
                least = outside;
                best = polygon;
            }
        }

        return best;
    }

    /// <summary>The ground between the middles of the four cells round a point.</summary>
    private float GetHeight(int polygon, Vector2 at)
    {
        int floor = FindFloor(polygon, at, out int x, out int z);
        if (floor < 0)
        {
            return _grid.Origin.Y;
        }

        float offX = Math.Clamp(at.X - x - 0.5f, -0.5f, 0.5f);
        float offZ = Math.Clamp(at.Y - z - 0.5f, -0.5f, 0.5f);
        int besideX = _grid.GetNeighbour(floor, x, z, offX > 0f ? 0 : 2);
        int besideZ = _grid.GetNeighbour(floor, x, z, offZ > 0f ? 1 : 3);
        int across = besideX < 0 ? -1 : _grid.GetNeighbour(besideX, x + (offX > 0f ? 1 : -1), z, offZ > 0f ? 1 : 3);
        float here = _grid.Heights[floor];
        float heightX = besideX < 0 ? here : _grid.Heights[besideX];
        float heightZ = besideZ < 0 ? here : _grid.Heights[besideZ];
        float heightXZ = across < 0 ? heightX + heightZ - here : _grid.Heights[across];
        offX = MathF.Abs(offX);
        offZ = MathF.Abs(offZ);
        return float.Lerp(float.Lerp(here, heightX, offX), float.Lerp(heightZ, heightXZ, offX), offZ);
    }

    /// <summary>A floor of the polygon's region at a point, or in the cells round it: corners lie between cells.</summary>
    private int FindFloor(int polygon, Vector2 at, out int foundX, out int foundZ)
    {
        int region = _polygons[polygon].Region;
        int centerX = (int)MathF.Floor(at.X);
        int centerZ = (int)MathF.Floor(at.Y);
        int best = -1;
        float least = float.MaxValue;
        foundX = foundZ = 0;
        for (int reach = 0; reach <= 2 && best < 0; reach++)
        {
            for (int z = Math.Max(0, centerZ - reach); z <= Math.Min(_grid.Depth - 1, centerZ + reach); z++)
            {
                for (int x = Math.Max(0, centerX - reach); x <= Math.Min(_grid.Width - 1, centerX + reach); x++)
                {
                    float distance = Vector2.DistanceSquared(at, new Vector2(x + 0.5f, z + 0.5f));
                    int column = (z * _grid.Width) + x;
                    for (int floor = _grid.First[column]; distance < least && floor < _grid.First[column + 1]; floor++)
                    {
                        if (_regions[floor] == region)
                        {
                            least = distance;
                            best = floor;
                            foundX = x;
                            foundZ = z;
                        }
                    }
                }
            }
        }

        return best;
    }
}
