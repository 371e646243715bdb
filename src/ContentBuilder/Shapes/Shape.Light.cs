using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading.Tasks;

namespace Emberwold.ContentBuilder;

public sealed partial class Shape
{
    /// <summary>
    /// Finds out by rays how much of the sky each corner sees. That alone gives soft shadows in corners, under eaves and in
    /// rooms. Leaf pictures take no part: they carry their own. What stands beside casts its shadow, too.
    /// </summary>
    public void BakeSky(SkyRays rays, params ReadOnlySpan<Shape> beside)
    {
        var all = new List<Facet>(_facets);
        foreach (Shape other in beside)
        {
            all.AddRange(other._facets);
        }

        var tree = new RayTree(CollectionsMarshal.AsSpan(all), rays.OpenMaterials);
        Vector3[] ways = SpreadRays(rays.Count);
        Facet[] facets = Facets.ToArray();
        Parallel.For(0, facets.Length, i =>
        {
            ref Facet facet = ref facets[i];
            if (facet.A.Spread != Vector2.Zero)
            {
                return;
            }

            Vector3 centre = (facet.A.Position + facet.B.Position + facet.C.Position) / 3f;
            if (rays.FromBothSides)
            {
                Vector3 normal = Turn.Normal(Vector3.Cross(facet.B.Position - facet.A.Position,
                    facet.C.Position - facet.A.Position));
                facet.A.Sky *= LookFromBothSides(tree, rays, ways, facet.A, normal, centre);
                facet.B.Sky *= LookFromBothSides(tree, rays, ways, facet.B, normal, centre);
                facet.C.Sky *= LookFromBothSides(tree, rays, ways, facet.C, normal, centre);
                return;
            }

            facet.A.Sky *= Look(tree, rays, ways, facet.A, facet.A.Normal, centre);
            facet.B.Sky *= Look(tree, rays, ways, facet.B, facet.B.Normal, centre);
            facet.C.Sky *= Look(tree, rays, ways, facet.C, facet.C.Normal, centre);
        });
        Settle(facets);
        facets.CopyTo(Facets);
    }

    /// <summary>
    /// In a room all things throw light on each other: what looks into this box is at least so light. For shapes that are
    /// walls outside as well.
    /// </summary>
    public void LightRoom(Vector3 low, Vector3 high, float least)
    {
        Vector3 middle = (low + high) / 2f;
        foreach (ref Facet facet in Facets)
        {
            if (IsInside(facet.A) && IsInside(facet.B) && IsInside(facet.C))
            {
                facet.A.Sky = float.Lerp(least, 1f, facet.A.Sky);
                facet.B.Sky = float.Lerp(least, 1f, facet.B.Sky);
                facet.C.Sky = float.Lerp(least, 1f, facet.C.Sky);
            }
        }

        bool IsInside(Corner corner) => Vector3.Clamp(corner.Position, low, high) == corner.Position
            && Vector3.Dot(middle - corner.Position, corner.Normal) > 0f;
    }

    /// <summary>
    /// Has all facets from this one on see at most so much of the sky, whatever the rays find. On what sees less than half of it
    /// lies no snow.
    /// </summary>
    public void KeepSnowOff(int first, float sky = 0.5f)
    {
        foreach (ref Facet facet in Facets[first..])
        {
            facet.A.Sky = facet.B.Sky = facet.C.Sky = sky;
        }
    }

    /// <summary>
    /// Has light fall on all facets from this one on as on something round about a line, although they are flat. A lower share
    /// keeps some of their own light.
    /// </summary>
    public void LightAsRound(int first, Vector3 from, Vector3 to, float share = 1f)
    {
        Vector3 along = Vector3.Normalize(to - from);
        foreach (ref Facet facet in Facets[first..])
        {
            (facet.A.Normal, facet.B.Normal, facet.C.Normal) = (Bend(facet.A), Bend(facet.B), Bend(facet.C));
        }

        Vector3 Bend(Corner corner)
        {
            Vector3 way = corner.Position - from, outward = Vector3.Normalize(way - (along * Vector3.Dot(way, along)));
            return share >= 1f ? outward : Vector3.Normalize(Vector3.Lerp(corner.Normal, outward, share));
        }
    }

    /// <summary>
    /// Corners that are the same but for their light get one light: no triangle shows within a surface, and the file needs
    /// fewer corners.
    /// </summary>
    private static void Settle(Span<Facet> facets)
    {
        var sums = new Dictionary<Corner, (float Sky, int Count)>();
        foreach (ref Facet facet in facets)
        {
            Collect(facet.A);
            Collect(facet.B);
            Collect(facet.C);
        }

        foreach (ref Facet facet in facets)
        {
            facet.A.Sky = Find(facet.A);
            facet.B.Sky = Find(facet.B);
            facet.C.Sky = Find(facet.C);
        }

        void Collect(Corner corner)
        {
            ref (float Sky, int Count) sum = ref CollectionsMarshal.GetValueRefOrAddDefault(sums, corner with { Sky = 0f },
                out _);
            sum = (sum.Sky + corner.Sky, sum.Count + 1);
        }

        float Find(Corner corner)
        {
            (float sky, int count) = sums[corner with { Sky = 0f }];
            return sky / count;
        }
    }

    private static Vector3[] SpreadRays(int count)
    {
        var ways = new Vector3[count];
        for (int i = 0; i < count; i++)
        {
            float height = 1f - ((i + 0.5f) / count), radius = MathF.Sqrt(1f - (height * height));
            ways[i] = new Vector3(radius * MathF.Cos(i * 2.39996f), radius * MathF.Sin(i * 2.39996f), height);
        }

        return ways;
    }

    private static float LookFromBothSides(
        RayTree tree, SkyRays rays, Vector3[] ways, in Corner corner, Vector3 normal, Vector3 centre)
    {
        return MathF.Max(Look(tree, rays, ways, corner, normal, centre), Look(tree, rays, ways, corner, -normal, centre));
    }

    private static float Look(RayTree tree, SkyRays rays, Vector3[] ways, in Corner corner, Vector3 normal, Vector3 centre)
    {
        Vector3 across = Vector3.Normalize(Vector3.Cross(MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, normal));
        Vector3 up = Vector3.Cross(normal, across);

        // From a little inside the facet: the corner itself often touches a neighbour.
        Vector3 eye = Vector3.Lerp(corner.Position, centre, rays.Inwards) + (normal * rays.Offset);
        float sum = 0f, total = 0f;
        foreach (Vector3 way in ways)
        {
            Vector3 direction = (across * way.X) + (up * way.Y) + (normal * way.Z);
            float free = tree.Cast(eye, direction, rays.Reach);
            if (direction.Y < -0.001f)
            {
                float ground = (rays.Ground - eye.Y) / direction.Y;
                free = ground > 0f && ground < free ? MathF.Max(ground, rays.Reach * 0.45f) : free;
            }

            sum += way.Z * (free >= rays.Reach ? 1f : rays.Bounce * free / rays.Reach);
            total += way.Z;
        }

        return Math.Clamp(rays.Least + ((1f - rays.Least) * MathF.Pow(sum / total, rays.Curve)), 0f, 1f);
    }
}
