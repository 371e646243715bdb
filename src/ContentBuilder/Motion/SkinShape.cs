/*
 * Collects the corners and triangles of a skinned mesh. Shapes end in Corner, which returns the
 * index of a new corner, and Triangle, which refers to three such indices; Ring returns the
 * indices of a loop of corners, and Bridge and Close turn loops into surfaces. Tube, Box and
 * Extrude are built from these. The lists only grow, so an index stays good for the life of the
 * shape, and Move alone changes corners afterwards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Emberwold.ContentBuilder;

/// <summary>
/// A mesh that bones move, made from rings, tubes and boxes. Triangles name a colour of the body's palette, so one shape serves
/// many people. Neighbours share corners; light makes the facets.
/// </summary>
public sealed class SkinShape
{
    /// <summary>
    /// Runs parallel to the weights: index i in both is the same corner.
    /// </summary>
    private readonly List<Vector3> _positions = new();
    private readonly List<SkinWeight> _weights = new();
    private readonly List<SkinFacet> _facets = new();

    public IReadOnlyList<Vector3> Positions => _positions;

    public IReadOnlyList<SkinWeight> Weights => _weights;

    public IReadOnlyList<SkinFacet> Facets => _facets;

    public int Corner(Vector3 position, SkinWeight weight)
    {
        _positions.Add(position);
        _weights.Add(weight);
        return _positions.Count - 1;
    }

    public void Triangle(int a, int b, int c, int color, float shade = 1f) => _facets.Add(new SkinFacet(a, b, c, color, shade));

    /// <summary>Corners round a middle, from u towards v; the phase turns them by parts of a side.</summary>
    public int[] Ring(Vector3 center, Vector3 u, Vector3 v, int sides, Func<Vector3, SkinWeight> weigh, float phase = 0.5f)
    {
        int[] ring = new int[sides];
        for (int i = 0; i < sides; i++)
        {
            // With a phase of 0.5 four corners stand at 45, 135, 225 and 315 degrees, so flat
            // sides face u and v.
            float angle = (i + phase) / sides * 2f * MathF.PI;
            Vector3 position = center + (u * MathF.Cos(angle)) + (v * MathF.Sin(angle));
            ring[i] = Corner(position, weigh(position));
        }

        return ring;
    }

    /// <summary>A level ring round the upright axis.</summary>
    public int[] Ring(float y, float radiusX, float radiusZ, float z, int sides, Func<Vector3, SkinWeight> weigh)
    {
        return Ring(new Vector3(0f, y, z), new Vector3(radiusX, 0f, 0f), new Vector3(0f, 0f, radiusZ), sides, weigh);
    }

    public void Bridge(int[] from, int[] to, int color, float shade = 1f) => Bridge(from, to, _ => color, shade);

    /// <summary>Joins two rings; sides with a colour below 0 stay open.</summary>
    public void Bridge(int[] from, int[] to, Func<int, int> color, float shade = 1f)
    {
        // The modulo joins the last side to the first. Both rings need the same number of corners:
        // a shorter second one can run out of range, and of a longer one the rest is left out.
        for (int i = 0; i < from.Length; i++)
        {
            int next = (i + 1) % from.Length;
            if (color(i) >= 0)
            {
                Triangle(from[i], to[i], from[next], color(i), shade);
                Triangle(from[next], to[i], to[next], color(i), shade);
            }
        }
    }

    /// <summary>
    /// Adds one new corner for the tip and fans the ring round it: a tip in the ring's plane gives
    /// a flat lid, one outside it a cone.
    /// </summary>
    public void Close(int[] ring, Vector3 tip, SkinWeight weight, int color, float shade = 1f)
    {
        int top = Corner(tip, weight);
        for (int i = 0; i < ring.Length; i++)
        {
            Triangle(ring[i], top, ring[(i + 1) % ring.Length], color, shade);
        }
    }

    /// <summary>A closed tube through rings along a line.</summary>
    public void Tube(int color, int sides, Vector3 side, params ReadOnlySpan<(Vector3 At, float Width, float Depth, SkinWeight Weight)> rings)
    {
        int[]? former = null;
        for (int i = 0; i < rings.Length; i++)
        {
            (Vector3 at, float width, float depth, SkinWeight weight) = rings[i];
            // The direction at a ring runs from the one before to the one after, which spreads the
            // bend at a joint; an end has only one neighbour to go by. So a tube needs two rings
            // at different places.
            Vector3 along = Turn.Normal(rings[Math.Min(i + 1, rings.Length - 1)].At - rings[Math.Max(i - 1, 0)].At);
            Vector3 u = Turn.Normal(side - (along * Vector3.Dot(side, along)));
            int[] ring = Ring(at, u * width, Vector3.Cross(along, u) * depth, sides, _ => weight);
            if (former is null)
            {
                Close(ring, at, weight, color);
            }
            else
            {
                Bridge(former, ring, color);
            }

            former = ring;
        }

        Close(former!, rings[^1].At, rings[^1].Weight, color);
    }

    public void Box(Vector3 center, Vector3 size, SkinWeight weight, int color, float taper = 1f, Quaternion? turned = null, float shade = 1f)
    {
        int[] corners = new int[8];
        for (int i = 0; i < 8; i++)
        {
            // Bits 0, 1 and 2 of i choose the side in x, y and z. Corner 3 is at +x, +y, -z, and
            // as an upper one it is narrowed by the taper.
            float narrowed = (i & 2) != 0 ? taper : 1f;
            var corner = new Vector3(
                ((i & 1) != 0 ? size.X : -size.X) * narrowed, (i & 2) != 0 ? size.Y : -size.Y, ((i & 4) != 0 ? size.Z : -size.Z) * narrowed);
            corners[i] = Corner(center + Vector3.Transform(corner / 2f, turned ?? Quaternion.Identity), weight);
        }

        // Four corners for each face, in order round its edge, so that both triangles share the
        // diagonal from the first to the third.
        ReadOnlySpan<int> faces = [0, 1, 3, 2, 4, 5, 7, 6, 0, 2, 6, 4, 1, 3, 7, 5, 2, 3, 7, 6, 0, 1, 5, 4];
        for (int i = 0; i < faces.Length; i += 4)
        {
            Triangle(corners[faces[i]], corners[faces[i + 1]], corners[faces[i + 2]], color, shade);
            Triangle(corners[faces[i]], corners[faces[i + 2]], corners[faces[i + 3]], color, shade);
        }
    }

    /// <summary>An outline as seen from the side (z, y), drawn out to a width, with its rims taken off.</summary>
    public void Extrude(Vector3 origin, ReadOnlySpan<float> outline, float scale, float width, SkinWeight weight, int color, float rim = 0f, float shade = 1f)
    {
        var points = new (float Z, float Y)[outline.Length / 2];
        for (int i = 0; i < points.Length; i++)
        {
            points[i] = (outline[i * 2] * scale, outline[(i * 2) + 1] * scale);
        }

        // The mean of the points is the middle for the inset and for both lids, so the whole
        // outline must be visible from there; an empty one makes Average throw.
        float centerZ = points.Average(point => point.Z), centerY = points.Average(point => point.Y);
        int[] Side(float x, float inset) => Array.ConvertAll(points, point =>
        {
            var outward = new Vector2(point.Z - centerZ, point.Y - centerY);
            outward *= inset / (outward.Length() + 1e-6f);
            return Corner(origin + new Vector3(x, point.Y - outward.Y, point.Z - outward.X), weight);
        });

        float half = width / 2f;
        int[] left = Side(-half, rim);
        int[] right = Side(half, rim);
        // With a width of 0.10 and a rim of 0.01 the outer loops lie at 0.05 either way, drawn in
        // by 0.01, and the full outline runs from -0.04 to 0.04. The rim must stay below half the
        // width, or the inner loops cross.
        if (rim > 0f)
        {
            int[] innerLeft = Side(-half + rim, 0f);
            int[] innerRight = Side(half - rim, 0f);
            Bridge(left, innerLeft, color, shade);
            Bridge(innerLeft, innerRight, color, shade);
            Bridge(innerRight, right, color, shade);
        }
        else
        {
            Bridge(left, right, color, shade);
        }

        Close(left, origin + new Vector3(-half, centerY, centerZ), weight, color, shade);
        Close(right, origin + new Vector3(half, centerY, centerZ), weight, color, shade);
    }

    /// <summary>Moves all corners that hang on one bone alone.</summary>
    public void Move(int bone, Func<Vector3, Vector3> move)
    {
        for (int i = 0; i < _positions.Count; i++)
        {
            // Corners shared between bones, as at a joint weighted half and half, stay put, so the
            // moved part remains joined to its neighbours.
            if (_weights[i].First == bone && _weights[i].FirstShare > 0.99f)
            {
                _positions[i] = move(_positions[i]);
            }
        }
    }
}
