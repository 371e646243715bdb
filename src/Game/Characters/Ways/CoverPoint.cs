using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A place to hide, with its back to what hides. For makers of levels: see FightYard.</summary>
public sealed class CoverPoint : Component
{
    /// <summary>How good a cover it is. Nobody asks for it yet: the nearest one is taken.</summary>
    public float coverQuality = 30f;

    private static readonly List<CoverPoint> points = new();

    public static CoverPoint? GetNearestPoint(Vector3 position) => FindNearest(position, null);

    /// <summary>Only those that face away from somebody.</summary>
    public static CoverPoint? GetNearestBestPoint(Vector3 position, Vector3 targetPosition)
    {
        return FindNearest(position, targetPosition);
    }

    protected override void OnEnabled() => points.Add(this);

    protected override void OnDisabled() => points.Remove(this);

    private static CoverPoint? FindNearest(Vector3 position, Vector3? danger)
    {
        CoverPoint? nearest = null;
        float least = float.MaxValue;
        foreach (CoverPoint point in points)
        {
            Vector3 place = point.Transform.Position;
            float distance = Vector3.DistanceSquared(place, position);
            if (distance < least && (danger is not { } from || Vector3.Dot(point.Transform.Forward, place - from) > 0f))
            {
                (nearest, least) = (point, distance);
            }
        }

        return nearest;
    }
}
