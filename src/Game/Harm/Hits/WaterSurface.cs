using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.SFX;

/// <summary>
/// Round, still water, which no collider knows of: what stops a shot lies on its bottom. Where the shot went in it splashes,
/// by the <see cref="SFXHitManager"/> beside it. Whose eye is below it doesn't see far.
/// </summary>
public sealed class WaterSurface : Component
{
    private static readonly List<WaterSurface> s_surfaces = new();
    private static readonly Func<Vector3, bool> s_covers = Covers;

    [Authored] private float radius = 1f;

    /// <summary>For a shot that came from a place and ended at a hit. True if that lies in water, where nobody sees it.</summary>
    public static bool Splash(Vector3 from, in CastHit hit)
    {
        foreach (WaterSurface surface in s_surfaces)
        {
            Vector3 middle = surface.Transform.Position;
            if (from.Y <= middle.Y || hit.Point.Y >= middle.Y)
            {
                continue;
            }

            Vector3 place = Vector3.Lerp(from, hit.Point, (from.Y - middle.Y) / (from.Y - hit.Point.Y));
            if (Vector3.DistanceSquared(place, middle) <= surface.radius * surface.radius)
            {
                surface.Entity.Get<SFXHitManager>()!.OnHit(hit with { Point = place, Normal = Vector3.UnitY });
                return true;
            }
        }

        return false;
    }

    protected override void OnEnabled()
    {
        s_surfaces.Add(this);
        Entity.World.GetSystem<Drawing>().IsInWater = s_covers;
    }

    protected override void OnDisabled() => s_surfaces.Remove(this);

    /// <summary>Whether a place lies below one of them. What is far below is the air of a mine.</summary>
    private static bool Covers(Vector3 place)
    {
        const float Deepest = 4f;
        foreach (WaterSurface surface in s_surfaces)
        {
            Vector3 middle = surface.Transform.Position;
            Vector2 way = new(place.X - middle.X, place.Z - middle.Z);
            if (place.Y < middle.Y && place.Y > middle.Y - Deepest && way.LengthSquared() < surface.radius * surface.radius)
            {
                return true;
            }
        }

        return false;
    }
}
