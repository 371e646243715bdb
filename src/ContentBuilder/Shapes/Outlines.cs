/*
 * Measures, shrinks and triangulates closed outlines, whose last point joins the first. All of it
 * rests on the sign of Cross: a positive area means that the inside lies to the left of each edge,
 * which Inset and Divide both rely on. Divide returns indices into the given outline, not points.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>What can be done with a closed outline of points that doesn't cross itself.</summary>
public static class Outlines
{
    /// <summary>Positive when the outline goes round from x towards y.</summary>
    public static float Area(ReadOnlySpan<Vector2> outline)
    {
        float sum = 0f;
        for (int i = 0; i < outline.Length; i++)
        {
            // Each edge adds twice the signed area of its triangle with the origin. For the unit
            // square from (0, 0) over (1, 0) the sum is 0 + 1 + 1 + 0, so the area is 1.
            sum += Cross(outline[i], outline[(i + 1) % outline.Length]);
        }

        return sum / 2f;
    }

    /// <summary>Draws the edges inwards by a distance; the outline must have a positive area.</summary>
    public static Vector2[] Inset(ReadOnlySpan<Vector2> outline, float distance)
    {
        var inner = new Vector2[outline.Length];
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 point = outline[i];
            // Neighbouring points must differ, since an edge without length has no direction and
            // gives NaN.
            Vector2 before = Vector2.Normalize(point - outline[(i + outline.Length - 1) % outline.Length]);
            Vector2 after = Vector2.Normalize(outline[(i + 1) % outline.Length] - point);
            var normal = new Vector2(-before.Y, before.X);
            Vector2 middle = normal + new Vector2(-after.Y, after.X);
            // The division makes both edges move by the full distance: at a square's corner the
            // middle is (1, 1) and the divisor 1, so the point moves by the distance along x and
            // y. The lower bound of 0.4 keeps sharp corners from shooting far away.
            inner[i] = point + (middle * (distance / MathF.Max(Vector2.Dot(middle, normal), 0.4f)));
        }

        return inner;
    }

    /// <summary>Cuts the outline into triangles, by cutting off one ear after the other.</summary>
    public static List<(int A, int B, int C)> Divide(ReadOnlySpan<Vector2> outline)
    {
        var triangles = new List<(int A, int B, int C)>();
        var left = new List<int>();
        for (int i = 0; i < outline.Length; i++)
        {
            left.Add(i);
        }

        int at = 0, misses = 0;
        // Stops after a full round without an ear, so a degenerate outline ends with fewer
        // triangles instead of looping forever. Normally n points give n - 2 triangles; fewer than
        // three give none.
        while (left.Count > 3 && misses <= left.Count)
        {
            int a = left[(at + left.Count - 1) % left.Count], b = left[at % left.Count], c = left[(at + 1) % left.Count];
            if (IsEar(outline, left, a, b, c))
            {
                triangles.Add((a, b, c));
                left.RemoveAt(at % left.Count);
                // Cutting an ear can free corners that were refused before, so the count of misses
                // starts anew.
                misses = 0;
            }
            else
            {
                at++;
                misses++;
            }

            at %= left.Count;
        }

        if (left.Count == 3)
        {
            triangles.Add((left[0], left[1], left[2]));
        }

        return triangles;
    }

    private static bool IsEar(ReadOnlySpan<Vector2> outline, List<int> left, int a, int b, int c)
    {
        // Corners that bend inwards or lie on a straight line are no ears.
        if (Turn(outline[a], outline[b], outline[c]) <= 1e-9f)
        {
            return false;
        }

        foreach (int other in left)
        {
            // A point on the triangle's edge counts as inside and blocks the ear too.
            if (other != a && other != b && other != c && Turn(outline[a], outline[b], outline[other]) >= 0f
                && Turn(outline[b], outline[c], outline[other]) >= 0f && Turn(outline[c], outline[a], outline[other]) >= 0f)
            {
                return false;
            }
        }

        return true;
    }

    private static float Turn(Vector2 a, Vector2 b, Vector2 c) => Cross(b - a, c - a);

    private static float Cross(Vector2 a, Vector2 b) => (a.X * b.Y) - (a.Y * b.X);
}
