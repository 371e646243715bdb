using System.Numerics;

namespace Emberwold.Engine;

/// <content>
/// The limbs of an animated creature. Its own body has a reach; kinematic bodies below that rest: they aren't simulated, and
/// their colliders belong to the creature's body, which only casts and overlaps see. A limb that stops being kinematic falls
/// by itself, as fast as its animation was moving it.
/// </content>
public sealed partial class RigidBody
{
    private const float FastestLimb = 15f;

    private int _placedFor;
    private Fall? _fall;

    /// <summary>
    /// Whether a creature has it as a part of its body, alive or dead. The creature's own body, which has the colliders of all
    /// limbs that are animated, is none.
    /// </summary>
    public bool IsLimb => Creature is not null;

    internal float Reach => _reach;

    /// <summary>How far the creature may go before the simulation hears of it.</summary>
    internal float Leeway => _reach * 0.33f;

    /// <summary>The body of the creature that this is a limb of.</summary>
    internal RigidBody? Creature { get; private set; }

    /// <summary>How the limbs of a creature fall.</summary>
    internal Fall Fall => _fall ??= new Fall(Entity.World.GetSystem<PhysicsWorld>());

    /// <summary>The joint that holds this limb to the one above.</summary>
    internal BodyJoint? Joint { get; set; }

    /// <summary>The body that its colliders move with.</summary>
    internal RigidBody? Bearer => !IsResting ? this : Creature is { IsLive: true } ? Creature : null;

    private bool IsResting => _isKinematic && Creature is not null;

    /// <summary>Brings the colliders of all limbs to where these are now, once for each query.</summary>
    internal void PlaceLimbs(int query = 0)
    {
        if (query > 0 && query == _placedFor)
        {
            return;
        }

        _placedFor = query;
        Vector3 middle = _simulated!.Position;
        foreach (Collider collider in _colliders)
        {
            collider.PlaceOnLimb(middle);
        }
    }

    private RigidBody? FindCreature()
    {
        for (Transform? node = _reach > 0f ? null : Transform.Parent; node is not null; node = node.Parent)
        {
            if (node.Entity.Get<RigidBody>() is { _reach: > 0f } body)
            {
                return body;
            }
        }

        return null;
    }

    /// <summary>What a creature holds becomes one of its limbs, and a body like any other when it lets go.</summary>
    private void FollowCreature()
    {
        RigidBody? creature = FindCreature();
        if (_physics is null || ReferenceEquals(creature, Creature))
        {
            return;
        }

        bool wasResting = IsResting;
        Creature = creature;
        if (IsResting && !wasResting)
        {
            Leave();
        }
        else if (!IsResting && wasResting)
        {
            Join();
        }
    }

    private void LetGo()
    {
        Join();
        FollowIfMoved();
        if (Entity.GetInParents<Animator>() is { } animator && animator.FindSpeed(Transform, out Vector3 velocity, out Vector3 spin))
        {
            _simulated!.Velocity = velocity + Vector3.Cross(spin, Vector3.Transform(_center, Transform.Rotation));
            _simulated.AngularVelocity = spin;
        }
    }

    private void FollowRoughly()
    {
        Vector3 place = Transform.Position;
        if (Vector3.DistanceSquared(place, _simulated!.Position) > Leeway * Leeway)
        {
            _simulated.Position = place;
        }
    }
}
