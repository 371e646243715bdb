using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

public sealed partial class NavMesh
{
    /// <summary>How far an end of a path may lie off the mesh, in metres.</summary>
    private const float EndReach = 1f;

    /// <summary>How far below a place to go to its ground may lie, in metres. Less than a storey.</summary>
    private const float GoalDrop = 2f;

    private readonly PriorityQueue<int, float> _open = new();
    private readonly List<int> _order = new();
    private readonly List<NavLink> _links = new();
    private readonly Dictionary<int, List<int>> _linksFrom = new();
    private readonly PathStraightener _straightener;
    private readonly Predicate<int> _isWanted;
    private readonly Predicate<int> _notesWidest;
    private int[] _islands = [];

    /// <summary>The ground of each island, in cells.</summary>
    private readonly List<float> _islandSizes = new();
    private SearchNode[] _nodes = [];
    private int _searchRun;
    private int _searchGoal;
    private int _wantedMask;
    private int _wantedIsland = -1;
    private int _widestIsland;
    private Vector2 _nearerEnd;

    internal IReadOnlyList<NavLink> Links => _links;

    /// <summary>Finds the way between two points into a path that the caller keeps. False when there is none at all.</summary>
    public bool FindPath(Vector3 from, Vector3 to, int areaMask, NavPath path)
    {
        path.Clear();
        int start = Locate(from, EndReach, areaMask, out _, out Vector2 at);
        return start >= 0 && FindPath(start, at, to, areaMask, path);
    }

    internal bool FindPath(int start, Vector2 at, Vector3 to, int areaMask, NavPath path)
    {
        path.Clear();
        int goal = LocateGoal(to, areaMask, out Vector3 target, out Vector2 end);
        if (goal < 0)
        {
            return false;
        }

        // Where nothing leads to the goal, the search would visit everything. The nearest place that can be reached is better.
        bool isComplete = _islands[start] == _islands[goal];
        if (!isComplete && FindOnIsland(target, _islands[start], areaMask) is var nearer and >= 0)
        {
            goal = nearer;
            end = _nearerEnd;
        }

        int last = Search(start, at, goal, end, areaMask);
        if (last != goal)
        {
            isComplete = false;
            end = GetNearestReached(last, end, areaMask);
        }

        path.Status = isComplete ? PathStatus.Complete : PathStatus.Partial;
        Collect(last, at, end, areaMask, path);
        return true;
    }

    /// <summary>Adds a way off the mesh. False when one of its ends doesn't lie on it.</summary>
    internal bool AddLink(NavigationLink source, Vector3 from, Vector3 to)
    {
        int start = Locate(from, EndReach, -1, out Vector3 startPoint, out Vector2 startAt);
        int end = Locate(to, EndReach, -1, out Vector3 endPoint, out Vector2 endAt);
        if (start < 0 || end < 0)
        {
            return false;
        }

        if (!_linksFrom.TryGetValue(start, out List<int>? ofStart))
        {
            _linksFrom[start] = ofStart = new List<int>();
        }

        ofStart.Add(_links.Count);
        _links.Add(new NavLink(source, start, startAt, end, endAt, startPoint, endPoint));
        FindIslands();
        return true;
    }

    private void MakeSearchBuffers()
    {
        _nodes = new SearchNode[_polygons.Length];
        _floodMarks = new int[_polygons.Length];
    }

    private bool IsWanted(int floor)
    {
        return _regions[floor] >= 0 && _zones[_grid.Zones[floor]].Lets(_wantedMask)
            && (_wantedIsland < 0 || GetIsland(floor) == _wantedIsland);
    }

    private int GetIsland(int floor) => _islands[_polygonsOfRegion[_regions[floor]][0]];

    /// <summary>Refuses every floor, so that the search goes on to all within its reach.</summary>
    private bool NoteWidest(int floor)
    {
        if (IsWanted(floor) && (_widestIsland < 0 || _islandSizes[GetIsland(floor)] > _islandSizes[_widestIsland]))
        {
            _widestIsland = GetIsland(floor);
        }

        return false;
    }

    private int FindOnIsland(Vector3 target, int island, int areaMask)
    {
        _wantedIsland = island;
        int found = Locate(target, 25f, areaMask, out _, out _nearerEnd);
        _wantedIsland = -1;
        return found;
    }

    /// <summary>
    /// The shortest way over the polygons. Each is entered where the straight line to the goal crosses the shared side, held to
    /// that side; the middles of sides make detours. Gives the goal, or the polygon that came nearest to it.
    /// </summary>
    private int Search(int start, Vector2 at, int goal, Vector2 end, int areaMask)
    {
        _searchRun++;
        _searchGoal = goal;
        _open.Clear();
        Reach(start, -1, 0, at, 0f, end);
        int nearest = start;
        float least = float.MaxValue;
        float goalHeight = GetHeight(goal, end);
        while (_open.TryDequeue(out int current, out _))
        {
            ref SearchNode node = ref _nodes[current];
            if (node.IsClosed)
            {
                continue;
            }

            node.IsClosed = true;
            if (current == goal)
            {
                return goal;
            }

            // Measured with the height: in the plane, the way to a roof would end in the cellar.
            float rest = Vector3.Distance(ToWorld(current, node.Entry), _grid.ToWorld(end, goalHeight));
            if (rest < least)
            {
                least = rest;
                nearest = current;
            }

            Expand(current, node.Entry, node.Cost, end, areaMask);
        }

        return nearest;
    }

    private void Expand(int current, Vector2 entry, float cost, Vector2 end, int areaMask)
    {
        NavPolygon polygon = _polygons[current];
        float dearness = GetCost(current);
        for (int side = 0; side < polygon.Corners.Length; side++)
        {
            int next = polygon.Neighbours[side];
            if (IsOpen(next, areaMask) && !IsClosed(next))
            {
                Vector2 crossing = FindCrossing(entry, end, polygon.GetSideStart(side), polygon.Corners[side]);
                Reach(next, current, side, crossing, cost + (dearness * Vector2.Distance(entry, crossing)), end);
            }
        }

        if (_links.Count == 0 || (areaMask & (1 << NavigationZone.DoorArea)) == 0
            || !_linksFrom.TryGetValue(current, out List<int>? links))
        {
            return;
        }

        foreach (int index in links)
        {
            NavLink link = _links[index];
            if (link.Source.Exists() && link.Source.IsLive && IsOpen(link.To, areaMask) && !IsClosed(link.To))
            {
                float way = (dearness * Vector2.Distance(entry, link.Start)) + Vector2.Distance(link.Start, link.End)
                    + (link.Source.Cost / _grid.Cell);
                Reach(link.To, current, -1 - index, link.End, cost + way, end);
            }
        }
    }

    private bool IsClosed(int polygon) => _nodes[polygon].Run == _searchRun && _nodes[polygon].IsClosed;

    private void Reach(int polygon, int parent, int side, Vector2 entry, float cost, Vector2 end)
    {
        ref SearchNode node = ref _nodes[polygon];
        if (node.Run == _searchRun && node.Cost <= cost)
        {
            return;
        }

        node = new SearchNode(_searchRun, parent, side, cost, entry);
        _open.Enqueue(polygon, cost + (Vector2.Distance(entry, end) * (polygon == _searchGoal ? GetCost(polygon) : _leastCost)));
    }

    private float GetCost(int polygon) => _zones[_polygons[polygon].Zone].Cost;

    private static Vector2 FindCrossing(Vector2 from, Vector2 to, Vector2 a, Vector2 b)
    {
        Vector2 way = to - from;
        Vector2 side = b - a;
        float divisor = (way.X * side.Y) - (way.Y * side.X);
        if (MathF.Abs(divisor) > 1e-6f)
        {
            float along = (((a.X - from.X) * side.Y) - ((a.Y - from.Y) * side.X)) / divisor;
            if (along is >= 0f and <= 1f)
            {
                float share = (((a.X - from.X) * way.Y) - ((a.Y - from.Y) * way.X)) / divisor;
                return a + (side * Math.Clamp(share, 0f, 1f));
            }
        }

        return a + (side * Math.Clamp(Vector2.Dot(from - a, side) / side.LengthSquared(), 0f, 1f));
    }

    /// <summary>From where the nearest polygon was entered, as far towards the goal as the ground goes.</summary>
    private Vector2 GetNearestReached(int polygon, Vector2 end, int areaMask)
    {
        Vector2 entry = _nodes[polygon].Entry;
        Walk(ref polygon, entry, end, areaMask, out float share, out _);
        return Vector2.Lerp(entry, end, share);
    }

    /// <summary>Pulls the string through all sides that were crossed, separately before and after each link.</summary>
    private void Collect(int last, Vector2 start, Vector2 end, int areaMask, NavPath path)
    {
        _order.Clear();
        for (int polygon = last; polygon >= 0; polygon = _nodes[polygon].Parent)
        {
            _order.Add(polygon);
        }

        _order.Reverse();
        _straightener.Begin(_order[0], start);
        for (int i = 1; i < _order.Count; i++)
        {
            int side = _nodes[_order[i]].Side;
            if (side >= 0)
            {
                NavPolygon former = _polygons[_order[i - 1]];
                _straightener.Cross(former.Corners[side], former.GetSideStart(side), _order[i]);
                continue;
            }

            NavLink link = _links[-1 - side];
            _straightener.Finish(link.Start, areaMask, path);
            path.Links.Add((path.Corners.Count - 1, -1 - side));
            _straightener.Begin(_order[i], link.End);
        }

        _straightener.Finish(end, areaMask, path);
    }

    /// <summary>Numbers the parts between which no way leads, all doors taken as open and all links as usable both ways.</summary>
    private void FindIslands()
    {
        int[] islands = new int[_polygons.Length];
        Array.Fill(islands, -1);
        var open = new Stack<int>();
        var linked = new Dictionary<int, List<int>>();
        foreach (NavLink link in _links)
        {
            Note(link.From, link.To);
            Note(link.To, link.From);
        }

        _islandSizes.Clear();
        for (int first = 0; first < islands.Length; first++)
        {
            if (islands[first] >= 0)
            {
                continue;
            }

            islands[first] = _islandSizes.Count;
            float size = 0f;
            open.Push(first);
            while (open.TryPop(out int current))
            {
                size += _polygons[current].Area;
                foreach (int next in _polygons[current].Neighbours)
                {
                    Spread(next);
                }

                foreach (int next in linked.GetValueOrDefault(current) ?? [])
                {
                    Spread(next);
                }
            }

            _islandSizes.Add(size);
        }

        _islands = islands;

        void Note(int from, int to)
        {
            if (!linked.TryGetValue(from, out List<int>? ends))
            {
                linked[from] = ends = new List<int>();
            }

            ends.Add(to);
        }

        void Spread(int next)
        {
            if (next >= 0 && islands[next] < 0)
            {
                islands[next] = _islandSizes.Count;
                open.Push(next);
            }
        }
    }

    /// <summary>What a search knows of a polygon. A side below 0 is a link.</summary>
    private record struct SearchNode(int Run, int Parent, int Side, float Cost, Vector2 Entry)
    {
        public bool IsClosed { get; set; }
    }
}
