using System;
using System.Numerics;

namespace Emberwold.Engine;

/// <summary>
/// A point of the ground below a wide mark. The next ones are found from it: what is too high or too low to go on from here stands
/// on the ground or is another floor. Whatever has a body isn't ground.
/// </summary>
internal readonly record struct GroundPoint(Vector3 Place, Vector3 Normal, int Collider, bool IsLast = false)
{
    private const float Roughness = 0.12f;

    /// <summary>Where one collider ends and another begins, whatever is higher is the edge of a step.</summary>
    private const float Seam = 0.04f;

    /// <summary>Anything steeper is a wall.</summary>
    private const float LeastUp = 0.7f;

    /// <summary>The ground that is nearest in height to the middle of the mark.</summary>
    public static bool TryFind(Vector3 middle, int layers, out GroundPoint found)
    {
        const float Above = 2f, Below = 4f;
        return TryFind(middle, Above, Below, layers, null, default, out found);
    }

    /// <summary>The ground a step farther, or the last before a wall or a brink.</summary>
    public GroundPoint Step(Vector2 way, int layers)
    {
        if (IsLast)
        {
            return this;
        }

        if (TryStep(way, layers, out GroundPoint found))
        {
            return found;
        }

        GroundPoint last = this;
        float share = 0f;
        for (float more = 0.5f; more > 0.03f; more /= 2f)
        {
            if (TryStep(way * (share + more), layers, out found))
            {
                (last, share) = (found, share + more);
            }
        }

        return last with { IsLast = true };
    }

    private static bool TryFind(
        Vector3 place, float above, float below, int layers, GroundPoint? before, Vector2 way, out GroundPoint found)
    {
        found = default;
        float nearest = float.MaxValue;
        Vector3 from = place + new Vector3(0f, above, 0f);
        while (Physics.RayCast(from, -Vector3.UnitY, from.Y - place.Y + below, out CastHit hit, layers, TriggerRule.Ignore))
        {
            float distance = MathF.Abs(hit.Point.Y - place.Y);
            if (distance < nearest && !hit.Collider.HasBody && hit.Normal.Y > LeastUp && before?.LeadsTo(hit, way) != false)
            {
                (found, nearest) = (new GroundPoint(hit.Point, hit.Normal, hit.Collider.InstanceId), distance);
            }

            if (nearest < float.MaxValue && hit.Point.Y <= place.Y)
            {
                break;
            }

            // Casts leave out what they begin in.
            from = hit.Point - new Vector3(0f, 0.001f, 0f);
        }

        return nearest < float.MaxValue;
    }

    private static float GetRise(Vector3 normal, Vector2 way) => -((normal.X * way.X) + (normal.Z * way.Y)) / normal.Y;

    private bool TryStep(Vector2 way, int layers, out GroundPoint found)
    {
        float steepest = (way.Length() * 2f) + Roughness;
        return TryFind(Place + new Vector3(way.X, 0f, way.Y), steepest, steepest, layers, this, way, out found);
    }

    /// <summary>Whether the height is what the slopes here and there make of it.</summary>
    private bool LeadsTo(in CastHit hit, Vector2 way)
    {
        float here = GetRise(Normal, way), there = GetRise(hit.Normal, way), rise = hit.Point.Y - Place.Y;
        float most = hit.Collider.InstanceId == Collider ? Roughness : Seam;
        return rise > MathF.Min(here, there) - most && rise < MathF.Max(here, there) + most;
    }
}
