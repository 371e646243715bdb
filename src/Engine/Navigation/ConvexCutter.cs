/*
 * Splits an outline into convex pieces in two passes: ears are clipped off until a triangle is
 * left, then pieces are merged across the cuts for as long as the result stays convex. Both passes
 * rest on one rule: a point's Neighbour belongs to the side that leads to it from the point
 * before. Cuts are marked there as Inside, and only such sides are joined again. The outline must
 * run the way round that makes Turn positive at a convex corner.
 */
using System.Collections.Generic;

namespace Emberwold.Engine;

/// <summary>Cuts an outline into triangles, the shortest cut first, and joins them again while they stay convex.</summary>
internal static class ConvexCutter
{
    public static List<List<OutlinePoint>> Cut(List<OutlinePoint> outline)
    {
        var pieces = new List<List<OutlinePoint>>();
        // A copy, since clipping removes points and the caller's outline has to stay whole.
        var left = new List<OutlinePoint>(outline);
        while (left.Count > 3 && FindEar(left) is var ear and >= 0)
        {
            int before = (ear + left.Count - 1) % left.Count;
            int after = (ear + 1) % left.Count;
            // The cut closes the ear from its last point back to its first, so the first carries
            // the mark. This comes before the next line, which replaces the Neighbour that the
            // ear's last point still needs.
            pieces.Add([left[before] with { Neighbour = OutlinePoint.Inside }, left[ear], left[after]]);
            left[after] = left[after] with { Neighbour = OutlinePoint.Inside };
            left.RemoveAt(ear);
        }

        if (left.Count == 3)
        {
            pieces.Add(left);
        }

        // Each join leaves one piece fewer, so this ends. A square is cut into two triangles and
        // comes back as one piece of four points.
        while (JoinBest(pieces))
        {
        }

        return pieces;
    }

    private static int FindEar(List<OutlinePoint> points)
    {
        int ear = FindEar(points, strict: true);
        // Gives -1 if even the loose search finds nothing; Cut then stops clipping, and more than
        // three remaining points give no piece.
        return ear >= 0 ? ear : FindEar(points, strict: false);
    }

    /// <summary>Outlines that touch themselves have no clean ear; then a flat or crossed one must do.</summary>
    private static int FindEar(List<OutlinePoint> points, bool strict)
    {
        int best = -1;
        long shortest = long.MaxValue;
        for (int i = 0; i < points.Count; i++)
        {
            OutlinePoint a = points[(i + points.Count - 1) % points.Count];
            OutlinePoint b = points[i];
            OutlinePoint c = points[(i + 1) % points.Count];
            long turn = OutlinePoint.Turn(a, b, c);
            // Corners that bend inwards are refused even when not strict. Of equally short cuts
            // the first stays, because a later one has to be shorter.
            if (turn < 0 || (strict && turn == 0) || a.SquaredDistance(c) >= shortest || (strict && HoldsAnother(points, a, b, c)))
            {
                continue;
            }

            shortest = a.SquaredDistance(c);
            best = i;
        }

        return best;
    }

    private static bool HoldsAnother(List<OutlinePoint> points, OutlinePoint a, OutlinePoint b, OutlinePoint c)
    {
        foreach (OutlinePoint point in points)
        {
            // Compared by place, not by index, since an outline that touches itself has several
            // points at one place. A point on the edge counts as held.
            if (!point.IsAt(a) && !point.IsAt(b) && !point.IsAt(c)
                && OutlinePoint.Turn(a, b, point) >= 0 && OutlinePoint.Turn(b, c, point) >= 0 && OutlinePoint.Turn(c, a, point) >= 0)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Joins the two pieces with the longest common side, if any two can be joined.</summary>
    private static bool JoinBest(List<List<OutlinePoint>> pieces)
    {
        List<OutlinePoint>? best = null;
        long longest = 0;
        int first = 0, second = 0;
        for (int i = 0; i < pieces.Count; i++)
        {
            for (int j = i + 1; j < pieces.Count; j++)
            {
                // Passing the longest side so far lets Join refuse shorter ones before it builds
                // anything.
                if (Join(pieces[i], pieces[j], longest) is { } joined)
                {
                    (best, longest) = joined;
                    first = i;
                    second = j;
                }
            }
        }

        if (best is null)
        {
            return false;
        }

        pieces[first] = best;
        // The second index is the higher one, so removing it doesn't move the first.
        pieces.RemoveAt(second);
        return true;
    }

    private static (List<OutlinePoint> Piece, long Length)? Join(List<OutlinePoint> a, List<OutlinePoint> b, long longerThan)
    {
        for (int i = 0; i < a.Count; i++)
        {
            OutlinePoint end = a[i];
            OutlinePoint start = a[(i + a.Count - 1) % a.Count];
            if (end.Neighbour != OutlinePoint.Inside || start.SquaredDistance(end) <= longerThan)
            {
                continue;
            }

            for (int j = 0; j < b.Count; j++)
            {
                // Neighbouring pieces run along their common side in opposite directions, so b
                // must begin it where a ends it.
                if (b[j].Neighbour != OutlinePoint.Inside || !b[j].IsAt(start) || !b[(j + b.Count - 1) % b.Count].IsAt(end))
                {
                    continue;
                }

                var joined = new List<OutlinePoint>(a.Count + b.Count - 2);
                // Both loops begin at 1 to leave out a[i] and b[j], the points that carry the cut.
                // Their places remain through the other piece's point there, which carries an
                // outer side or another cut. Two triangles give 2 + 2 = 4 points.
                for (int k = 1; k < a.Count; k++)
                {
                    joined.Add(a[(i + k) % a.Count]);
                }

                for (int k = 1; k < b.Count; k++)
                {
                    joined.Add(b[(j + k) % b.Count]);
                }

                return IsConvex(joined) ? (joined, start.SquaredDistance(end)) : null;
            }
        }

        return null;
    }

    private static bool IsConvex(List<OutlinePoint> points)
    {
        for (int i = 0; i < points.Count; i++)
        {
            // Straight corners pass, so points along a straight side are kept, each with its own
            // Neighbour.
            if (OutlinePoint.Turn(points[i], points[(i + 1) % points.Count], points[(i + 2) % points.Count]) < 0)
            {
                return false;
            }
        }

        return true;
    }
}
