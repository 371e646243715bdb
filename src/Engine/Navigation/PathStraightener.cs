/*
 * Collects a chain of polygons and the sides between them, and appends the corners of a short path
 * to a NavPath. Begin empties the lists and sets the start, Cross adds a shared side with the
 * polygon behind it, and Finish adds the goal and does the work: Pull makes the bends, then
 * Straighten drops or shifts them. The calls must come in that order, and since the lists are
 * reused, one instance handles one path at a time.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// Turns a chain of polygons into few corners: pulls a string through the shared sides, then removes corners that a straight
/// walk doesn't need, and slides the others along their legs as long as both stay free. Without that, paths bend at tile
/// borders in open ground.
/// </summary>
internal sealed class PathStraightener(NavMesh mesh)
{
    /// <summary>Corners keep this far from the ends of a side, in cells.</summary>
    private const float Margin = 0.3f;
    private const int Passes = 2;
    private const int Halvings = 4;

    /// <summary>
    /// Gate i leads from _chain[i] into _chain[i + 1]. The goal comes last, as a gate without
    /// width.
    /// </summary>
    private readonly List<(Vector2 Left, Vector2 Right)> _gates = new();
    private readonly List<int> _chain = new();
    private readonly List<Bend> _bends = new();
    private Vector2 _start;

    public void Begin(int polygon, Vector2 start)
    {
        _gates.Clear();
        _chain.Clear();
        _chain.Add(polygon);
        _start = start;
    }

    public void Cross(Vector2 left, Vector2 right, int next)
    {
        Vector2 across = right - left;
        // The share is capped so that the ends can't pass each other: a side of 2 cells loses 0.3
        // at both ends, one of 0.6 only 0.18. A side without length stays a point.
        across *= MathF.Min(Margin / across.Length(), Margin);
        _gates.Add((left + across, right - across));
        _chain.Add(next);
    }

    public void Finish(Vector2 end, int areaMask, NavPath path)
    {
        _gates.Add((end, end));
        Pull();
        Straighten(areaMask);
        foreach (Bend bend in _bends)
        {
            path.Corners.Add(mesh.ToWorld(bend.Polygon, bend.At));
            path.Polygons.Add(bend.Polygon);
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);

    /// <summary>The funnel: two sides of the view from the last corner narrow gate by gate until one crosses the other.</summary>
    private void Pull()
    {
        _bends.Clear();
        _bends.Add(new Bend(_start, _chain[0]));
        Vector2 apex = _start, left = _start, right = _start;
        int leftGate = -1, rightGate = -1;
        for (int i = 0; i < _gates.Count; i++)
        {
            (Vector2 nextLeft, Vector2 nextRight) = _gates[i];
            if (Cross(right - apex, nextRight - apex) >= 0f)
            {
                // A view that is still closed at the apex takes the new side as it comes;
                // otherwise it may narrow only up to the left side.
                if (apex == right || Cross(left - apex, nextRight - apex) < 0f)
                {
                    right = nextRight;
                    rightGate = i;
                }
                else
                {
                    // The scan goes back to the gate of the new corner, because the gates after it
                    // must be seen again from there.
                    i = Turn(left, leftGate);
                    continue;
                }
            }

            if (Cross(left - apex, nextLeft - apex) <= 0f)
            {
                if (apex == left || Cross(right - apex, nextLeft - apex) > 0f)
                {
                    left = nextLeft;
                    leftGate = i;
                }
                else
                {
                    i = Turn(right, rightGate);
                }
            }
        }

        AddBend(_gates[^1].Left, _gates.Count - 1);

        int Turn(Vector2 corner, int gate)
        {
            AddBend(corner, gate);
            apex = left = right = corner;
            leftGate = rightGate = gate;
            return gate;
        }
    }

    private void AddBend(Vector2 at, int gate)
    {
        // The goal's gate has no polygon behind it, so it takes the last one.
        int polygon = _chain[Math.Min(gate + 1, _chain.Count - 1)];
        // A corner met twice keeps the later polygon. The start is never replaced, so even a path
        // to its own start has two bends.
        if (_bends.Count > 1 && _bends[^1].At == at)
        {
            _bends[^1] = new Bend(at, polygon);
        }
        else
        {
            _bends.Add(new Bend(at, polygon));
        }
    }

    private void Straighten(int areaMask)
    {
        for (int pass = 0; pass < Passes; pass++)
        {
            // The first and last bend are the ends of the path and stay where they are.
            for (int i = 1; i + 1 < _bends.Count; i++)
            {
                Bend former = _bends[i - 1], bend = _bends[i], next = _bends[i + 1];
                if (Leads(former, next, areaMask)
                    && mesh.IsWorthCutting(former.Polygon, former.At, bend.Polygon, bend.At, next.At, areaMask))
                {
                    // The same index is tried again, now with the next bend in it.
                    _bends.RemoveAt(i--);
                    continue;
                }

                Slide(i, _bends[i + 1].At, areaMask);
                Slide(i, _bends[i - 1].At, areaMask);
            }
        }
    }

    /// <summary>Moves a corner along one of its legs by halves.</summary>
    private void Slide(int index, Vector2 towards, int areaMask)
    {
        // If all is refused on a leg of 16 cells, the tries are 8, 4, 2 and 1 cells. After a
        // success, the smaller share applies to what is left of the leg.
        float share = 0.5f;
        for (int i = 0; i < Halvings; i++, share /= 2f)
        {
            Bend bend = _bends[index];
            Vector2 moved = Vector2.Lerp(bend.At, towards, share);
            if (Vector2.Distance(moved, bend.At) < 1f)
            {
                return;
            }

            Bend former = _bends[index - 1], next = _bends[index + 1];
            int polygon = former.Polygon;
            if (mesh.Walk(ref polygon, former.At, moved, areaMask, out _, out _)
                && Leads(new Bend(moved, polygon), next, areaMask)
                && mesh.IsWorthCutting(former.Polygon, former.At, bend.Polygon, bend.At, moved, areaMask)
                && mesh.IsWorthCutting(polygon, moved, bend.Polygon, bend.At, next.At, areaMask))
            {
                _bends[index] = new Bend(moved, polygon);
            }
        }
    }

    private bool Leads(Bend from, Bend to, int areaMask)
    {
        int polygon = from.Polygon;
        // Points are flat, so arriving at the right spot isn't enough: the polygon must fit too.
        return mesh.Walk(ref polygon, from.At, to.At, areaMask, out _, out _) && mesh.IsSamePlace(polygon, to.Polygon);
    }

    private readonly record struct Bend(Vector2 At, int Polygon);
}
