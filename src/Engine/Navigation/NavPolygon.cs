using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A convex piece of the mesh, counter-clockwise as seen from above, in cells. Side i goes from the corner before i to
/// corner i; its neighbour is a polygon, or −1 for a wall.
/// </summary>
internal sealed class NavPolygon(Vector2[] corners, int[] neighbours, int region, ushort zone)
{
    public Vector2[] Corners { get; } = corners;

    public int[] Neighbours { get; } = neighbours;

    public int Region { get; } = region;

    public ushort Zone { get; } = zone;

    /// <summary>In cells.</summary>
    public float Area
    {
        get
        {
            float twice = 0f;
            for (int side = 0; side < Corners.Length; side++)
            {
                Vector2 start = GetSideStart(side);
                twice += (start.X * Corners[side].Y) - (start.Y * Corners[side].X);
            }

            return twice * 0.5f;
        }
    }

    public Vector2 GetSideStart(int side) => Corners[side == 0 ? Corners.Length - 1 : side - 1];

    /// <summary>
    /// The point itself, or the nearest one of the polygon: thinned-out walls leave some floor outside of all polygons.
    /// </summary>
    public Vector2 PullInside(Vector2 point)
    {
        if (GetDistanceOutside(point) <= 0f)
        {
            return point;
        }

        Vector2 nearest = Corners[0];
        for (int side = 0; side < Corners.Length; side++)
        {
            Vector2 start = GetSideStart(side);
            Vector2 along = Corners[side] - start;
            float share = float.Clamp(Vector2.Dot(point - start, along) / along.LengthSquared(), 0f, 1f);
            Vector2 candidate = start + (along * share);
            if (Vector2.DistanceSquared(candidate, point) < Vector2.DistanceSquared(nearest, point))
            {
                nearest = candidate;
            }
        }

        return nearest;
    }

    /// <summary>How far a point lies outside, in cells; 0 when it is inside.</summary>
    public float GetDistanceOutside(Vector2 point)
    {
        float worst = 0f;
        for (int side = 0; side < Corners.Length; side++)
        {
            Vector2 start = GetSideStart(side);
            Vector2 along = Corners[side] - start;
            float cross = (along.X * (point.Y - start.Y)) - (along.Y * (point.X - start.X));
            worst = float.Max(worst, -cross / along.Length());
        }

        return worst;
    }
}
