using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A shell of facets round hollow space that is given as a distance, below 0 in the air. So galleries may meet as they like. Each
/// cell of a grid through which the surface runs gives one corner, and each of its edges that the surface cuts a pair of facets.
/// </summary>
internal sealed class Hollow
{
    /// <summary>Corners of a cell by their bits: x, y, z.</summary>
    private static readonly (int From, int To)[] s_edges =
    [
        (0, 1), (2, 3), (4, 5), (6, 7), (0, 2), (1, 3), (4, 6), (5, 7), (0, 4), (1, 5), (2, 6), (3, 7),
    ];

    private readonly Vector3 _low;
    private readonly float _cell;
    private readonly int _wide;
    private readonly int _high;
    private readonly int _deep;
    private readonly float[] _distances;
    private readonly Dictionary<int, Vector3> _corners = new();

    public Hollow(Vector3 low, Vector3 high, float cell, Func<Vector3, float> getDistance)
    {
        (_low, _cell) = (low, cell);
        _wide = (int)MathF.Ceiling((high.X - low.X) / cell);
        _high = (int)MathF.Ceiling((high.Y - low.Y) / cell);
        _deep = (int)MathF.Ceiling((high.Z - low.Z) / cell);
        _distances = new float[(_wide + 1) * (_high + 1) * (_deep + 1)];
        Parallel.For(0, _deep + 1, z =>
        {
            for (int y = 0; y <= _high; y++)
            {
                for (int x = 0; x <= _wide; x++)
                {
                    _distances[At(x, y, z)] = getDistance(low + (new Vector3(x, y, z) * cell));
                }
            }
        });
        Visit(0, PlaceCorner);
    }

    /// <summary>Adds all facets, seen from the air. What each looks like follows from its middle and its normal.</summary>
    public void AddTo(Shape shape, Func<Vector3, Vector3, (Vector3 Color, string Material)> getLook)
    {
        Visit(1, (x, y, z) =>
        {
            bool isAir = _distances[At(x, y, z)] < 0f;
            if (isAir != _distances[At(x + 1, y, z)] < 0f)
            {
                AddPair(isAir, At(x, y - 1, z - 1), At(x, y, z - 1), At(x, y, z), At(x, y - 1, z));
            }

            if (isAir != _distances[At(x, y + 1, z)] < 0f)
            {
                AddPair(isAir, At(x - 1, y, z - 1), At(x - 1, y, z), At(x, y, z), At(x, y, z - 1));
            }

            if (isAir != _distances[At(x, y, z + 1)] < 0f)
            {
                AddPair(isAir, At(x - 1, y - 1, z), At(x, y - 1, z), At(x, y, z), At(x - 1, y, z));
            }
        });

        void AddPair(bool isAir, int a, int b, int c, int d)
        {
            (b, d) = isAir ? (d, b) : (b, d);
            Vector3 p = _corners[a], q = _corners[b], r = _corners[c], s = _corners[d];

            // Along the shorter diagonal the surface is smoother.
            if (Vector3.DistanceSquared(p, r) > Vector3.DistanceSquared(q, s))
            {
                (p, q, r, s) = (q, r, s, p);
            }

            Add(p, q, r);
            Add(p, r, s);
        }

        void Add(Vector3 p, Vector3 q, Vector3 r)
        {
            Vector3 normal = Vector3.Cross(q - p, r - p);
            if (normal.LengthSquared() > 1e-9f)
            {
                (Vector3 color, shape.Material) = getLook((p + q + r) / 3f, Vector3.Normalize(normal));
                shape.Triangle(p, q, r, color);
            }
        }
    }

    private int At(int x, int y, int z) => (((z * (_high + 1)) + y) * (_wide + 1)) + x;

    private void Visit(int first, Action<int, int, int> visit)
    {
        for (int z = first; z < _deep; z++)
        {
            for (int y = first; y < _high; y++)
            {
                for (int x = first; x < _wide; x++)
                {
                    visit(x, y, z);
                }
            }
        }
    }

    /// <summary>In the mean of the points where the surface cuts the cell's edges.</summary>
    private void PlaceCorner(int x, int y, int z)
    {
        Vector3 sum = default;
        int count = 0;
        foreach ((int from, int to) in s_edges)
        {
            var a = new Vector3(x + (from & 1), y + ((from >> 1) & 1), z + (from >> 2));
            var b = new Vector3(x + (to & 1), y + ((to >> 1) & 1), z + (to >> 2));
            float atA = _distances[At((int)a.X, (int)a.Y, (int)a.Z)], atB = _distances[At((int)b.X, (int)b.Y, (int)b.Z)];
            if (atA < 0f != atB < 0f)
            {
                sum += Vector3.Lerp(a, b, atA / (atA - atB));
                count++;
            }
        }

        if (count > 0)
        {
            _corners[At(x, y, z)] = _low + (sum / count * _cell);
        }
    }
}
