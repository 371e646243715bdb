using System;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;

namespace Emberwold;

/// <summary>
/// Beside particles that try what they touch: tells that it burns. What becomes of it is the thing's own affair, but for the soot
/// that is left on whatever stands still.
/// </summary>
public sealed class Flame : Component
{
    /// <summary>In degrees.</summary>
    [Authored] private float temperature = 1000f;

    [Authored] private MarkKind? soot;

    /// <summary>The last marks, so that a jet that stays where it is doesn't lay one on the other.</summary>
    private readonly Vector3[] blackened = new Vector3[12];
    private int nextBlackened;
    private Particles? particles;
    private DamageSensorDataProvider? damageDataProvider;

    public float Temperature => temperature;

    protected override void OnEnabled()
    {
        particles = Entity.Get<Particles>();
        if (particles != null)
        {
            particles.Touched += Touch;
        }
    }

    protected override void OnStarted() => damageDataProvider = Entity.GetInParents<DamageSensorDataProvider>();

    protected override void OnDisabled()
    {
        if (particles != null)
        {
            particles.Touched -= Touch;
        }
    }

    private void Touch(CastHit hit)
    {
        Entity touched = hit.Collider.Entity;
        touched.Get<IFlameInteractionHandler>()?.Interact(this, damageDataProvider);
        touched.Get<IFlamable>()?.OnFlameHit(this, damageDataProvider);
        if (soot != null && hit.Collider.Body == null && !IsBlack(hit.Point) && IsWide(hit, soot.radius.X * 0.8f))
        {
            Blacken(hit);
        }
    }

    /// <summary>Whether there is surface so far round the hit: on a thin post soot would hang in the air.</summary>
    private static bool IsWide(CastHit hit, float radius)
    {
        const float Above = 0.15f;
        Vector3 other = MathF.Abs(hit.Normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY;
        Vector3 aside = Vector3.Normalize(Vector3.Cross(hit.Normal, other)) * radius;
        Vector3 ahead = Vector3.Cross(hit.Normal, aside), from = hit.Point + (hit.Normal * Above);
        return HasSurface(aside) && HasSurface(-aside) && HasSurface(ahead) && HasSurface(-ahead);

        bool HasSurface(Vector3 way) =>
            Physics.RayCast(from + way, -hit.Normal, Above * 2f, out _, Physics.SeenLayers, TriggerRule.Ignore);
    }

    private bool IsBlack(Vector3 point)
    {
        foreach (Vector3 place in blackened)
        {
            if (Vector3.Distance(place, point) < soot!.radius.X * 0.6f)
            {
                return true;
            }
        }

        return false;
    }

    private void Blacken(CastHit hit)
    {
        blackened[nextBlackened] = hit.Point;
        nextBlackened = (nextBlackened + 1) % blackened.Length;
        Entity.World.GetSystem<Drawing>().Marks.Add(soot!, hit.Point, hit.Normal, hit.Collider.Transform);
    }
}
