/*
 * Approximates a ball with triangles: Make starts from the 20 faces of an icosahedron and splits
 * each into four as often as asked, pushing new corners out to radius 1.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>Evenly faceted balls of radius 1.</summary>
internal static class Ball
{
    /// <summary>
    /// Three indices into the points of Make for each face, so the order of those points must not
    /// change.
    /// </summary>
    private static readonly int[] s_corners =
    [
        0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
        3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
    ];

    /// <summary>
    /// Gives 20 * 4^refinements facets, so 2 gives 320; zero or less gives the plain 20.
    /// </summary>
    public static List<(Vector3 A, Vector3 B, Vector3 C)> Make(int refinements)
    {
        const float Golden = 1.618034f;
        Vector3[] points =
        [
            new(-1, Golden, 0), new(1, Golden, 0), new(-1, -Golden, 0), new(1, -Golden, 0),
            new(0, -1, Golden), new(0, 1, Golden), new(0, -1, -Golden), new(0, 1, -Golden),
            new(Golden, 0, -1), new(Golden, 0, 1), new(-Golden, 0, -1), new(-Golden, 0, 1),
        ];
        var facets = new List<(Vector3 A, Vector3 B, Vector3 C)>();
        for (int i = 0; i < s_corners.Length; i += 3)
        {
            facets.Add((
                Vector3.Normalize(points[s_corners[i]]),
                Vector3.Normalize(points[s_corners[i + 1]]),
                Vector3.Normalize(points[s_corners[i + 2]])));
        }

        for (; refinements > 0; refinements--)
        {
            var finer = new List<(Vector3 A, Vector3 B, Vector3 C)>();
            foreach ((Vector3 a, Vector3 b, Vector3 c) in facets)
            {
                // A shared edge yields the same middle in both its facets, so no cracks open.
                Vector3 ab = Vector3.Normalize(a + b), bc = Vector3.Normalize(b + c), ca = Vector3.Normalize(c + a);
                // Three corner pieces and the middle one, each keeping the turning direction of
                // its parent.
                finer.AddRange([(a, ab, ca), (ab, b, bc), (ca, bc, c), (ab, bc, ca)]);
            }

            facets = finer;
        }

        return facets;
    }
}
