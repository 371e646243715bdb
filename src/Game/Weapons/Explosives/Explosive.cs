using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Sensors;
using Emberwold.Vantrel;

namespace Emberwold.Weaponry;

/// <summary>
/// Hurts, pushes and frightens all that is near, when it is told to. Whoever owns it removes it: it can explode again. One blast
/// may set off the next while it still goes on.
/// </summary>
public sealed class Explosive : Component
{
    private const float LeastRadius = 0.2f;
    private const float BarrierRadius = 0.1f;

    /// <summary>Metres a second. The push that throws a man would send a key or a tin kilometres away.</summary>
    private const float FastestThrow = 6f;

    /// <summary>One for each blast within a blast; used again by later ones.</summary>
    private static readonly List<BlastNotes> s_notes = new();
    private static int s_depth;

    [Authored] private LayerMask explosionMask;

    /// <summary>What shields others.</summary>
    [Authored] private LayerMask blockingMask;

    /// <summary>Knows at any time who is near, by a volume, instead of asking when it explodes. That is for what moves.</summary>
    [Authored] private bool createTrigger = true;

    /// <summary>Effects and sounds.</summary>
    [Authored] private GameEvent onExplosion = new();
    [Authored] private float damageRadius = 10f;

    /// <summary>Both over the share of the radius.</summary>
    [Authored] private Curve damageOverDistance = Curve.Linear(0f, 1f, 1f, 30f);
    [Authored] private Curve forceOverDistance = Curve.Linear(0f, 800f, 1f, 10f);

    private readonly List<Collider> objectsInVolume = new();
    private SphereCollider? volume;

    public float DamageRadius => MathF.Max(damageRadius, LeastRadius);

    public GameEvent OnExplosion => onExplosion;

    /// <summary>Explodes without anybody who caused it. Events of levels call it.</summary>
    public void Explode() => Explode(null, null);

    public void Explode(DamageSensorDataProvider? provider, TargetScript? targetScript)
    {
        if (s_notes.Count == s_depth)
        {
            s_notes.Add(new BlastNotes());
        }

        BlastNotes notes = s_notes[s_depth++];
        try
        {
            notes.Clear();
            if (createTrigger)
            {
                notes.Reached.AddRange(objectsInVolume);
            }
            else
            {
                notes.Gather(Transform.Position, DamageRadius, explosionMask);
            }

            onExplosion.Raise();
            foreach (Collider reached in notes.Reached)
            {
                Reach(reached, notes, provider, targetScript);
            }

            ControllerScript? controller = ControllerScript.CurrentController;
            if (controller != null)
            {
                HurtMinds(controller, notes, targetScript);
                controller.CreateAlert(Transform.Position, DamageRadius);
            }

            (Vector3 place, float radius) = (Transform.Position, DamageRadius);
            Animal.DispatchEvent<IAnimalBehaviourSoundHandler>(creature => creature.OnLoudSound(place, radius));
            Animal.DispatchEvent<IAnimalBehaviourBlastHandler>(creature => creature.OnBlast(place, radius));
        }
        finally
        {
            s_depth--;
        }
    }

    /// <summary>Whether something that shields lies before a place, and what.</summary>
    public bool GetBarier(Vector3 toPosition, out CastHit hit)
    {
        Vector3 way = toPosition - Transform.Position;
        return Physics.SphereCast(
            Transform.Position, BarrierRadius, way, way.Length(), out hit, blockingMask, TriggerRule.Ignore);
    }

    /// <summary>
    /// As much of a push, in newton seconds, as a blast gives to a body. Several at once throw a thing no farther than one.
    /// </summary>
    internal static float LimitPush(RigidBody body, float push)
    {
        return body.IsLimb ? push : MathF.Min(push, body.Mass * MathF.Max(0f, FastestThrow - body.Velocity.Length()));
    }

    protected override void OnEnabled()
    {
        if (createTrigger && volume == null)
        {
            volume = Entity.Add<SphereCollider>();
            volume.IsTrigger = true;
            volume.Radius = DamageRadius;
        }
    }

    /// <summary>When it is used again it is elsewhere, and nobody tells it who stayed behind.</summary>
    protected override void OnDisabled() => objectsInVolume.Clear();

    protected override void OnTriggerEntered(Collider other)
    {
        if (!objectsInVolume.Contains(other))
        {
            objectsInVolume.Add(other);
        }
    }

    protected override void OnTriggerLeft(Collider other) => objectsInVolume.Remove(other);

    private void Reach(Collider reached, BlastNotes notes, DamageSensorDataProvider? provider, TargetScript? attacker)
    {
        if (reached == null || reached.IsTrigger || reached.Entity == Entity)
        {
            return;
        }

        Entity entity = reached.Entity;

        // The middle of its form: things stand on their origin, which the ground would always shield.
        Vector3 place = reached.Bounds.Center;
        TargetMarker? marker = entity.Get<TargetMarker>();
        if (GetBarier(marker == null ? place : marker.GetShiftedPosition(), out CastHit hit) && hit.Collider != reached)
        {
            return;
        }

        Vector3 way = place - Transform.Position;
        float share = way.Length() / DamageRadius, damage = damageOverDistance.Evaluate(share);
        if (entity.GetInChildren<IDestroyable>() is { } thing && notes.Served.Add(thing))
        {
            thing.GetDamage(damage, Vector3.Zero, provider);
        }

        if (entity.GetInChildren<IDamagable>() is { } somebody && notes.Hurt.Add(somebody))
        {
            somebody.Damage(damage, Transform, DamageInfo.DamageType.Explosion, attacker);
        }

        entity.GetInChildren<AudioMixedController>().IfExists()?.OnContusion();
        RigidBody? body = entity.GetInChildren<RigidBody>().IfExists() ?? entity.GetInParents<RigidBody>();
        if (body != null && !body.IsKinematic && notes.Pushed.Add(body) && way != Vector3.Zero)
        {
            body.AddImpulse(Vector3.Normalize(way) * LimitPush(body, forceOverDistance.Evaluate(share)));
        }
    }

    /// <summary>Hurts fighters, each of them once and not once for each limb.</summary>
    private void HurtMinds(ControllerScript controller, BlastNotes notes, TargetScript? attacker)
    {
        controller.GetCurrentTargetsInRange(null, notes.Targets, Transform.Position, DamageRadius);
        foreach (Target target in notes.Targets)
        {
            TargetMarker? marker = target.targetScript.Entity.Get<TargetMarker>();
            Vector3 place = marker == null ? target.transform.Position : marker.GetShiftedPosition();
            if (target.targetScript.myAIBaseScript is not { } mind || GetBarier(place, out _))
            {
                continue;
            }

            float share = Vector3.Distance(Transform.Position, place) / DamageRadius;
            float damage = damageOverDistance.Evaluate(share), power = forceOverDistance.Evaluate(share);
            mind.DamageByExplosion(damage, Transform.Position, power, attacker);
        }
    }
}
