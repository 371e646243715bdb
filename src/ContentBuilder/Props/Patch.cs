/*
 * Tiles what is left of a rectangle around openings with smaller rectangles, lazily as the caller
 * enumerates. Without finds the strips between the sides of the holes, and Column sweeps each
 * strip from Low to High. A patch 4 wide and 3 high with a hole from 1 to 2 both ways gives four
 * pieces.
 */
using System;
using System.Collections.Generic;

namespace Emberwold.ContentBuilder;

/// <summary>A rectangle on a wall or floor, and what is left of it around windows, doors and stairs.</summary>
internal readonly record struct Patch(float Left, float Right, float Low, float High)
{
    public float Width => Right - Left;

    public float Height => High - Low;

    /// <summary>Cuts the rectangle into upright strips at the edges of the holes, and takes the holes out.</summary>
    public IEnumerable<Patch> Without(IReadOnlyCollection<Patch> holes)
    {
        var edges = new SortedSet<float> { Left, Right };
        foreach (Patch hole in holes)
        {
            if (hole.Low < High && hole.High > Low)
            {
                edges.Add(Math.Clamp(hole.Left, Left, Right));
                edges.Add(Math.Clamp(hole.Right, Left, Right));
            }
        }

        // No strip ends at the first edge: a comparison with NaN is false, so the first round only
        // sets from.
        float from = float.NaN;
        foreach (float to in edges)
        {
            if (to - from > 0.005f)
            {
                foreach (Patch piece in Column(from, to, holes))
                {
                    yield return piece;
                }
            }

            from = to;
        }
    }

    private IEnumerable<Patch> Column(float left, float right, IReadOnlyCollection<Patch> holes)
    {
        var cuts = new List<Patch>();
        foreach (Patch hole in holes)
        {
            // The margin of 0.002 keeps out holes that merely touch the strip's sides.
            if (hole.Left < right - 0.002f && hole.Right > left + 0.002f && hole.Low < High && hole.High > Low)
            {
                cuts.Add(hole);
            }
        }

        cuts.Sort((a, b) => a.Low.CompareTo(b.Low));
        float low = Low;
        foreach (Patch hole in cuts)
        {
            if (hole.Low - low > 0.005f)
            {
                yield return new Patch(left, right, low, hole.Low);
            }

            // Holes may overlap or lie inside one another, so low must not move back down.
            low = Math.Max(low, hole.High);
        }

        if (High - low > 0.005f)
        {
            yield return new Patch(left, right, low, High);
        }
    }
}
