/*
 * Builds a tree of boxes once, in the constructor, and then only reads it. Divide sorts the facets
 * in place and halves them until at most four are left, so each box covers an unbroken range of
 * the array. Cast walks the boxes with a small stack and lets Hit shorten the reach, which rules
 * out farther boxes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Finds quickly what a ray hits first: boxes within boxes, with a few facets in the smallest.</summary>
public sealed class RayTree
{
    /// <summary>
    /// A corner and the two edges from it, the form that Hit needs.
    /// </summary>
    private readonly (Vector3 Start, Vector3 ToB, Vector3 ToC)[] _facets;
    /// <summary>
    /// A box's first child always follows it directly; Second is the index of the other. There 0
    /// marks a box without children, as index 0 is the root.
    /// </summary>
    private readonly List<(Vector3 Low, Vector3 High, int First, int Count, int Second)> _boxes = new();

    public RayTree(ReadOnlySpan<Facet> facets, IReadOnlyCollection<string> openMaterials)
    {
        var solid = new List<(Vector3 Start, Vector3 ToB, Vector3 ToC)>();
        foreach (Facet facet in facets)
        {
            // Facets of open materials, or with a Spread at their first corner, let rays through.
            if (facet.A.Spread == Vector2.Zero && !openMaterials.Contains(facet.Material))
            {
                solid.Add((facet.A.Position, facet.B.Position - facet.A.Position, facet.C.Position - facet.A.Position));
            }
        }

        _facets = solid.ToArray();
        // Without solid facets this still adds one empty box, so Cast finds a root and returns the
        // reach.
        Divide(0, _facets.Length);
    }

    /// <summary>The distance to the first facet, or the reach.</summary>
    public float Cast(Vector3 from, Vector3 direction, float reach)
    {
        // The tiny addition avoids dividing by 0 for rays along an axis. Distances count in
        // lengths of the direction, so it should have length 1 for true ones.
        Vector3 inverse = Vector3.One / (direction + new Vector3(1e-9f));
        // Each level leaves at most one box waiting, and halving an int's worth of facets takes
        // about 30 levels, so 64 places are enough.
        Span<int> open = stackalloc int[64];
        int count = 1;
        open[0] = 0;
        while (count > 0)
        {
            int at = open[--count];
            (Vector3 low, Vector3 high, int first, int facets, int second) = _boxes[at];
            Vector3 a = (low - from) * inverse, b = (high - from) * inverse;
            Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
            float enter = MathF.Max(near.X, MathF.Max(near.Y, near.Z)), leave = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
            // Skips boxes that the ray misses, that lie behind it, or that begin beyond the
            // nearest hit so far.
            if (leave < MathF.Max(enter, 0f) || enter > reach)
            {
                continue;
            }

            if (second > 0)
            {
                open[count++] = second;
                open[count++] = at + 1;
                continue;
            }

            for (int i = first; i < first + facets; i++)
            {
                reach = Hit(_facets[i], from, direction, reach);
            }
        }

        return reach;
    }

    private static float Hit((Vector3 Start, Vector3 ToB, Vector3 ToC) facet, Vector3 from, Vector3 direction, float reach)
    {
        Vector3 cross = Vector3.Cross(direction, facet.ToC);
        float size = Vector3.Dot(facet.ToB, cross);
        // The ray runs along the facet's plane, or the facet has no area. Thanks to Abs, facets
        // are hit from both sides.
        if (MathF.Abs(size) < 1e-9f)
        {
            return reach;
        }

        Vector3 offset = from - facet.Start;
        float u = Vector3.Dot(offset, cross) / size;
        if (u is < 0f or > 1f)
        {
            return reach;
        }

        Vector3 other = Vector3.Cross(offset, facet.ToB);
        float v = Vector3.Dot(direction, other) / size;
        float distance = Vector3.Dot(facet.ToC, other) / size;
        // u and v are the shares along the two edges; the hit is inside while neither is negative
        // and their sum is at most 1. The least distance keeps a ray that starts on a facet from
        // hitting it at once.
        return v >= 0f && u + v <= 1f && distance > 0.001f && distance < reach ? distance : reach;
    }

    private void Divide(int first, int count)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        for (int i = first; i < first + count; i++)
        {
            (Vector3 start, Vector3 toB, Vector3 toC) = _facets[i];
            low = Vector3.Min(low, start + Vector3.Min(Vector3.Zero, Vector3.Min(toB, toC)));
            high = Vector3.Max(high, start + Vector3.Max(Vector3.Zero, Vector3.Max(toB, toC)));
        }

        int box = _boxes.Count;
        // Added before its children, so that the first of them lands right behind it.
        _boxes.Add((low, high, first, count, 0));
        if (count <= 4)
        {
            return;
        }

        Vector3 size = high - low;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        // The middle of each facet along the longest side: corners at 0, 3 and 6 give 0 + 9 / 3 =
        // 3.
        float[] middles = _facets.AsSpan(first, count).ToArray()
            .Select(facet => facet.Start[axis] + ((facet.ToB[axis] + facet.ToC[axis]) / 3f)).ToArray();
        SortFacets(middles, first, count);
        // Halving by number, not by space, keeps the tree shallow even where all middles coincide.
        int half = count / 2;
        Divide(first, half);
        // Must stand between the two calls, when the count is the index that the second half will
        // get. With 9 facets the first 4 fill box 1, so Second becomes 2.
        _boxes[box] = (low, high, first, count, _boxes.Count);
        Divide(first + half, count - half);
    }

    private void SortFacets(float[] keys, int first, int count)
    {
        // The keys start at 0 but the facets at first, so the range is copied out to line them up
        // for sorting. Facets outside it stay put, which keeps finished boxes valid.
        var part = new (Vector3 Start, Vector3 ToB, Vector3 ToC)[count];
        Array.Copy(_facets, first, part, 0, count);
        Array.Sort(keys, part);
        Array.Copy(part, 0, _facets, first, count);
    }
}
