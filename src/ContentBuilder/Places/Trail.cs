/*
 * Bends a Catmull-Rom curve through the given corners and keeps it as a chain of short straight
 * pieces. The constructor works the chain out once, and DistanceTo and Walk only read it. Both
 * divide by the length of a piece, so neighbouring points must differ.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>A way over the land: a soft line through a few points, x and z.</summary>
internal sealed class Trail
{
    private readonly List<Vector2> _points = new();

    /// <summary>
    /// At least one corner is needed. Each pair gives eight points and the last corner closes the
    /// chain, so three corners make 17.
    /// </summary>
    public Trail(params ReadOnlySpan<Vector2> corners)
    {
        for (int i = 0; i + 1 < corners.Length; i++)
        {
            // At the ends, where a neighbour is missing, the end corner stands in for it.
            Vector2 before = corners[Math.Max(i - 1, 0)], from = corners[i], to = corners[i + 1],
                after = corners[Math.Min(i + 2, corners.Length - 1)];
            for (int step = 0; step < 8; step++)
            {
                float t = step / 8f;
                _points.Add(0.5f * ((2f * from) + ((to - before) * t)
                    + (((2f * before) - (5f * from) + (4f * to) - after) * t * t)
                    + (((3f * from) - before - (3f * to) + after) * t * t * t)));
            }
        }

        _points.Add(corners[^1]);
    }

    public float DistanceTo(Vector2 place)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i + 1 < _points.Count; i++)
        {
            Vector2 along = _points[i + 1] - _points[i];
            // Clamping keeps the nearest point on the piece instead of on the endless line through
            // it.
            float share = Math.Clamp(Vector2.Dot(place - _points[i], along) / along.LengthSquared(), 0f, 1f);
            nearest = MathF.Min(nearest, Vector2.DistanceSquared(_points[i] + (along * share), place));
        }

        return MathF.Sqrt(nearest);
    }

    /// <summary>
    /// Points that are equally far from one another, beside the trail: to its right where the offset is positive.
    /// </summary>
    public List<Vector2> Walk(float step, float offset = 0f)
    {
        var places = new List<Vector2>();
        for (int i = 0; i + 1 < _points.Count; i++)
        {
            Vector2 along = _points[i + 1] - _points[i];
            Vector2 side = Vector2.Normalize(new Vector2(along.Y, -along.X)) * offset;
            for (int part = 0; part < 24; part++)
            {
                Vector2 place = _points[i] + (along * part / 24f) + side;
                // Candidates lie 1/24 of a piece apart, so gaps come out slightly over the step:
                // on a piece 0.48 long, a step of 0.15 gives 0.16.
                if (places.Count == 0 || Vector2.Distance(places[^1], place) >= step)
                {
                    places.Add(place);
                }
            }
        }

        return places;
    }
}
