using System;
using System.Numerics;
using Jitter2.Collision;

namespace Emberwold.Engine;

/// <summary>
/// Questions to the physics of the running world. Casts give the nearest hit, or all of them in the order of their distance,
/// one for each collider, as far as the caller's buffer reaches. They hit trigger volumes unless told otherwise, but neither
/// the backs of meshes nor what the ray or shape already touches at its start. Directions may have any length.
/// </summary>
public static class Physics
{
    /// <summary>All layers but the one that rays ignore.</summary>
    public const int UsualLayers = ~(1 << 2);

    /// <summary>The same without the one that stops bodies alone: there is nothing to be seen in it, as between rails.</summary>
    public const int SeenLayers = UsualLayers & ~(1 << 24);

    public static Vector3 Gravity
    {
        get => World.Gravity;
        set => World.Gravity = value;
    }

    private static PhysicsWorld World => Engine.World.Current.GetSystem<PhysicsWorld>();

    public static bool RayCast(
        Vector3 origin, Vector3 direction, float length, out CastHit hit, int layers = UsualLayers, TriggerRule triggers = TriggerRule.Hit)
    {
        hit = default;
        return World.Queries.RayCast(origin, direction, length, new Span<CastHit>(ref hit), layers, triggers) > 0;
    }

    public static int RayCastAll(
        Vector3 origin, Vector3 direction, float length, Span<CastHit> hits, int layers = UsualLayers, TriggerRule triggers = TriggerRule.Hit)
    {
        return World.Queries.RayCast(origin, direction, length, hits, layers, triggers);
    }

    /// <summary>Whether something stands between two points, and what.</summary>
    public static bool LineCast(
        Vector3 from, Vector3 to, out CastHit hit, int layers = UsualLayers, TriggerRule triggers = TriggerRule.Hit)
    {
        return RayCast(from, to - from, Vector3.Distance(from, to), out hit, layers, triggers);
    }

    public static bool SphereCast(
        Vector3 center, float radius, Vector3 direction, float length, out CastHit hit, int layers = UsualLayers,
        TriggerRule triggers = TriggerRule.Hit)
    {
        hit = default;
        return SphereCastAll(center, radius, direction, length, new Span<CastHit>(ref hit), layers, triggers) > 0;
    }

    public static int SphereCastAll(
        Vector3 center, float radius, Vector3 direction, float length, Span<CastHit> hits, int layers = UsualLayers,
        TriggerRule triggers = TriggerRule.Hit)
    {
        return World.Queries.SweepCast(
            SupportPrimitives.CreateSphere(radius), Quaternion.Identity, center, direction, length, hits, layers, triggers);
    }

    /// <summary>The ends are the centres of the two half-spheres.</summary>
    public static bool CapsuleCast(
        Vector3 endA, Vector3 endB, float radius, Vector3 direction, float length, out CastHit hit, int layers = UsualLayers,
        TriggerRule triggers = TriggerRule.Hit)
    {
        hit = default;
        return CapsuleCastAll(endA, endB, radius, direction, length, new Span<CastHit>(ref hit), layers, triggers) > 0;
    }

    public static int CapsuleCastAll(
        Vector3 endA, Vector3 endB, float radius, Vector3 direction, float length, Span<CastHit> hits, int layers = UsualLayers,
        TriggerRule triggers = TriggerRule.Hit)
    {
        SupportPrimitives.Capsule capsule = MakeCapsule(endA, endB, radius, out Quaternion turn);
        return World.Queries.SweepCast(capsule, turn, (endA + endB) * 0.5f, direction, length, hits, layers, triggers);
    }

    public static int OverlapSphere(
        Vector3 center, float radius, Span<Collider> found, int layers = UsualLayers, TriggerRule triggers = TriggerRule.Hit)
    {
        return World.Queries.Overlap(SupportPrimitives.CreateSphere(radius), Quaternion.Identity, center, found, layers, triggers);
    }

    public static int OverlapCapsule(
        Vector3 endA, Vector3 endB, float radius, Span<Collider> found, int layers = UsualLayers, TriggerRule triggers = TriggerRule.Hit)
    {
        SupportPrimitives.Capsule capsule = MakeCapsule(endA, endB, radius, out Quaternion turn);
        return World.Queries.Overlap(capsule, turn, (endA + endB) * 0.5f, found, layers, triggers);
    }

    /// <summary>Lets two colliders pass through each other, also for trigger contacts, or ends that.</summary>
    public static void IgnorePair(Collider a, Collider b, bool ignore = true) => World.SetIgnored(a, b, ignore);

    private static SupportPrimitives.Capsule MakeCapsule(Vector3 endA, Vector3 endB, float radius, out Quaternion turn)
    {
        Vector3 axis = endB - endA;
        float length = axis.Length();
        turn = length < 1e-5f ? Quaternion.Identity : Jitter2.LinearMath.JQuaternion.CreateFromToRotation(Vector3.UnitY, axis / length);
        return SupportPrimitives.CreateCapsule(radius, length * 0.5f);
    }
}
