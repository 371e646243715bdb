/*
 * Merges points of a triangle mesh, cheapest edge first, until few enough triangles are left or no
 * edge can go. Thin runs the steps in a fixed order, as each needs the state of the one before:
 * the constructor welds corners into points, Measure gathers errors and queues every edge both
 * ways, Collapse merges, and Rebuild makes the new shape. A facet keeps its index throughout, and
 * an empty array marks one that is gone. Outdated offers stay in the queue and are told by their
 * version.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// Makes a body coarser by itself: again and again that edge goes whose loss is seen least. One of its ends moves onto the
/// other, so bones and light need no mixing. Rims and borders between colours hold.
/// </summary>
internal sealed class Thinner
{
    /// <summary>What it costs, in square metres of error, to give a joint's ring away.</summary>
    private const double JointCost = 4e-6;

    private readonly Shape _shape;
    private readonly int[][] _facets;
    private readonly List<Corner> _points = new();
    private readonly List<float> _worths = new();

    /// <summary>The corners that lie at each point, by their paints.</summary>
    private readonly List<Dictionary<Vector3, Corner>> _paints = new();
    /// <summary>
    /// The facets still alive at each point; an empty set tells Collapse that the point is gone.
    /// </summary>
    private readonly List<HashSet<int>> _around = new();
    /// <summary>
    /// Add changes a quadric in place, which works on array elements; a List would hand out copies.
    /// </summary>
    private readonly Quadric[] _errors;
    private readonly int[] _versions;
    private readonly PriorityQueue<(int From, int To, int Version), double> _queue = new();
    private int _left;

    /// <summary>
    /// Corners of equal position and bones become one point, whatever their paint, so a border
    /// between colours can't tear open. Other bones at the same place make a second point, and the
    /// facets on both sides then share no edge there.
    /// </summary>
    private Thinner(Shape shape, Func<Corner, float> getWorth)
    {
        _shape = shape;
        var places = new Dictionary<(Vector3, SkinWeight), int>();
        _facets = new int[shape.Facets.Length][];
        for (int i = 0; i < _facets.Length; i++)
        {
            Facet facet = shape.Facets[i];
            _facets[i] = [Find(facet.A, facet.Paint), Find(facet.B, facet.Paint), Find(facet.C, facet.Paint)];
        }

        _errors = new Quadric[_points.Count];
        _versions = new int[_points.Count];

        int Find(Corner corner, Vector3 paint)
        {
            (Vector3, SkinWeight) key = (corner.Position, corner.Bones);
            if (!places.TryGetValue(key, out int place))
            {
                places[key] = place = _points.Count;
                _points.Add(corner);
                _worths.Add(0f);
                _paints.Add(new Dictionary<Vector3, Corner>());
                _around.Add(new HashSet<int>());
            }

            // The first corner of each paint stays, and Place later hands it to every facet of
            // that paint here.
            _paints[place].TryAdd(paint, corner);
            _worths[place] = MathF.Max(_worths[place], getWorth(corner));
            return place;
        }
    }

    /// <summary>A copy with so many triangles. Corners of a higher worth stay longer.</summary>
    public static Shape Thin(Shape shape, int triangles, Func<Corner, float> getWorth)
    {
        var thinner = new Thinner(shape, getWorth);
        thinner.Measure();
        thinner.Collapse(triangles);
        return thinner.Rebuild();
    }

    private Vector3 At(int point) => _points[point].Position;

    private void Measure()
    {
        var edges = new Dictionary<(int, int), (int Count, int Facet, bool IsBorder)>();
        for (int i = 0; i < _facets.Length; i++)
        {
            int[] corners = _facets[i];
            Vector3 cross = Vector3.Cross(At(corners[1]) - At(corners[0]), At(corners[2]) - At(corners[0]));
            // The cross product is twice the area. A facet without area has no normal, and
            // normalising it would spoil the errors of its points, so it is dropped before it
            // counts in _left.
            if (cross.Length() < 2e-9f)
            {
                _facets[i] = [];
                continue;
            }

            _left++;
            for (int k = 0; k < 3; k++)
            {
                int a = corners[k], b = corners[(k + 1) % 3];
                _around[a].Add(i);
                _errors[a].Add(Vector3.Normalize(cross), At(corners[0]), cross.Length() / 2f);
                (int, int) key = (Math.Min(a, b), Math.Max(a, b));
                // An edge remembers how many facets use it, the last of them, and whether that
                // one's paint differs from the one seen before.
                edges[key] = edges.TryGetValue(key, out (int Count, int Facet, bool) seen)
                    ? (seen.Count + 1, i, _shape.Facets[seen.Facet].Paint != _shape.Facets[i].Paint) : (1, i, false);
            }
        }

        foreach (((int a, int b), (int count, int facet, bool isBorder)) in edges)
        {
            if (count == 1 || isBorder)
            {
                Hold(a, b, facet, isBorder ? 0.6f : 1f);
            }
        }

        foreach ((int a, int b) in edges.Keys)
        {
            Offer(a, b);
            Offer(b, a);
        }
    }

    /// <summary>A plane that stands upright on the facet keeps the edge in its line.</summary>
    private void Hold(int a, int b, int facet, float weight)
    {
        int[] corners = _facets[facet];
        Vector3 normal = Vector3.Cross(At(corners[1]) - At(corners[0]), At(corners[2]) - At(corners[0]));
        Vector3 way = At(b) - At(a), side = Vector3.Normalize(Vector3.Cross(way, normal));
        // The squared length makes the weight an area, like that of the facets: an edge of 0.1
        // weighs 0.01 at a rim and 0.006 at a colour border.
        _errors[a].Add(side, At(a), way.LengthSquared() * weight);
        _errors[b].Add(side, At(a), way.LengthSquared() * weight);
    }

    private void Offer(int from, int to)
    {
        // Both errors are taken where the merged point will lie. On flat ground they are about
        // zero, and the small length term then lets short edges go first.
        double cost = _errors[from].At(At(to)) + _errors[to].At(At(to)) + (1e-7 * Vector3.Distance(At(from), At(to)));
        SkinWeight a = _points[from].Bones, b = _points[to].Bones;
        bool isJoint = a.First != b.First || MathF.Abs(a.FirstShare - b.FirstShare) > 0.3f;
        // The joint's cost is added after the worth is multiplied in, so a worth of 0 can't cancel
        // it.
        _queue.Enqueue((from, to, _versions[from] + _versions[to]), (cost * _worths[from]) + (isJoint ? JointCost : 0.0));
    }

    private void Collapse(int triangles)
    {
        while (_left > triangles && _queue.TryDequeue(out (int From, int To, int Version) next, out _))
        {
            (int from, int to, int version) = next;
            // Versions only grow, so the sum matches only while neither end has taken in another
            // point. An edge refused by Turns isn't put back; it returns when a merge into one of
            // its ends offers it anew.
            if (version != _versions[from] + _versions[to] || _around[from].Count == 0 || _around[to].Count == 0
                || Turns(from, to))
            {
                continue;
            }

            Merge(from, to);
            foreach (int point in _around[to].SelectMany(facet => _facets[facet]).Where(point =>
                point != to).Distinct().ToArray())
            {
                Offer(point, to);
                Offer(to, point);
            }
        }
    }

    private void Merge(int from, int to)
    {
        foreach (int facet in _around[from].ToArray())
        {
            int[] corners = _facets[facet];
            // A facet with both ends would shrink to a line, so it goes: usually two at an inner
            // edge, one at a rim.
            if (corners.Contains(to))
            {
                Array.ForEach(corners, corner => _around[corner].Remove(facet));
                _facets[facet] = [];
                _left--;
                continue;
            }

            corners[Array.IndexOf(corners, from)] = to;
            _around[to].Add(facet);
        }

        _around[from].Clear();
        _errors[to].Add(_errors[from]);
        // Makes older offers at this point stale, as its error has grown. The other end needs no
        // new version, since its set is empty.
        _versions[to]++;
    }

    /// <summary>Whether a facet would be thrown on its back.</summary>
    private bool Turns(int from, int to)
    {
        foreach (int facet in _around[from])
        {
            int[] corners = _facets[facet];
            if (corners.Contains(to))
            {
                continue;
            }

            Vector3 Then(int corner) => At(corner == from ? to : corner);
            Vector3 now = Vector3.Cross(At(corners[1]) - At(corners[0]), At(corners[2]) - At(corners[0]));
            Vector3 then = Vector3.Cross(Then(corners[1]) - Then(corners[0]), Then(corners[2]) - Then(corners[0]));
            // 0.15 is the cosine of about 81 degrees: a facet may tip no further than that in one
            // merge.
            if (Vector3.Dot(now, then) < 0.15f * now.Length() * then.Length())
            {
                return true;
            }
        }

        return false;
    }

    private Shape Rebuild()
    {
        var thin = new Shape();
        for (int i = 0; i < _facets.Length; i++)
        {
            if (_facets[i] is [int a, int b, int c])
            {
                Facet facet = _shape.Facets[i];
                thin.Material = facet.Material;
                thin.AddFacet(Place(a, facet.A, facet.Paint), Place(b, facet.B, facet.Paint), Place(c, facet.C, facet.Paint));
            }
        }

        return thin;
    }

    /// <summary>A corner that has moved looks as others of its paint do there.</summary>
    private Corner Place(int point, Corner corner, Vector3 paint)
    {
        if (_paints[point].TryGetValue(paint, out Corner known))
        {
            return known;
        }

        // No corner of this paint was here yet, so the facet's own one takes over place, bones and
        // light, and is kept for its neighbours.
        corner = corner with { Position = At(point), Bones = _points[point].Bones, Sky = _points[point].Sky };
        _paints[point][paint] = corner;
        return corner;
    }
}
