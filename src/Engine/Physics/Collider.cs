using System.Collections.Generic;
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace Emberwold.Engine;

/// <summary>
/// The solid form of an entity, or a trigger volume. It belongs to the nearest <see cref="RigidBody"/> on its entity or
/// above; without one it is scenery, which goes along when its transform is moved, unless the entity is static. Its form
/// follows the entity's scale.
/// </summary>
[RunOrder(-1000)]
public abstract class Collider : Component, IPoseFollower
{
    /// <summary>Nothing collides with a trigger volume; it tells who comes and goes.</summary>
    [Authored] private bool _isTrigger;

    private readonly List<RigidBodyShape> _shapes = new();
    private SimulatedBody? _scenery;
    private Vector3 _scale;
    private Vector3 _position;
    private Quaternion _rotation;
    private bool _isAttached;
    private bool _isFollowing;
    private bool _isListed;

    public bool IsTrigger
    {
        get => _isTrigger;
        set
        {
            if (_isTrigger != value)
            {
                _isTrigger = value;
                Remake();
            }
        }
    }

    /// <summary>The body that it moves with, or none.</summary>
    public RigidBody? Body { get; private set; }

    /// <summary>The entity that it moves with: that of its body, or its own.</summary>
    public Entity BodyEntity => Body is null ? Entity : Body.Entity;

    /// <summary>The box round it in the world; a mere point while it is switched off.</summary>
    public Bounds Bounds
    {
        get
        {
            if (Physics is null || _shapes.Count == 0)
            {
                return new Bounds(Transform.Position, Transform.Position);
            }

            Physics.FollowTransforms();
            if (IsAnimated)
            {
                Body!.PlaceLimbs();
            }

            JBoundingBox box = FindBox(_shapes[0]);
            for (int i = 1; i < _shapes.Count; i++)
            {
                box = JBoundingBox.CreateMerged(box, FindBox(_shapes[i]));
            }

            return new Bounds(box.Min, box.Max);
        }
    }

    /// <summary>The world that it is part of while it is switched on.</summary>
    internal PhysicsWorld? Physics { get; private set; }

    internal List<RigidBodyShape> Shapes => _shapes;

    /// <summary>
    /// Whether an animated creature moves it, as all colliders on its limbs until these fall. Only casts and overlaps see it.
    /// </summary>
    internal bool IsAnimated => Body is { Reach: > 0f };

    /// <summary>A copy of the entity's layer, which pair filters read without detours.</summary>
    internal int Layer { get; private set; }

    internal int IgnoredPairs { get; set; }

    /// <summary>Set to the number of a query to leave this collider out of it.</summary>
    internal int QueryMark { get; set; }

    /// <summary>The pass of the trigger contacts that has to look around this collider.</summary>
    internal int StirredAt { get; set; }

    internal int TriggerContacts { get; set; }

    /// <summary>Trigger contacts need one side that has a body.</summary>
    internal virtual bool HasBody => Body is not null;

    /// <summary>The point of the collider that is nearest to another one; that point itself if it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        return Physics is null || _shapes.Count == 0 ? Transform.Position : Physics.Queries.FindClosestPoint(this, point);
    }

    /// <summary>Casts a ray against this collider alone.</summary>
    public bool RayCast(Vector3 origin, Vector3 direction, float length, out CastHit hit)
    {
        hit = default;
        return Physics is not null && Physics.Queries.RayCast(this, origin, direction, length, out hit);
    }

    void IPoseFollower.NoteMove()
    {
        if (!_isListed)
        {
            _isListed = true;
            Physics!.NoteMoved(this);
        }
    }

    internal static Collider Of(IDynamicTreeProxy proxy) => proxy is PartShape part ? part.Collider : ((FaceShape)proxy).Collider;

    /// <summary>Brings the simulated form to where the transform is now.</summary>
    internal void FollowTransform()
    {
        _isListed = false;
        if (!_isAttached)
        {
            return;
        }

        if (Transform.Scale != _scale)
        {
            Remake();
        }
        else if (Body is null)
        {
            Pose pose = FindSceneryPose();
            if (pose.Position != _position || pose.Rotation != _rotation)
            {
                (_position, _rotation) = pose;
                MoveScenery();
                Physics!.Triggers.Stir(this);
            }
        }
        else
        {
            (Vector3 position, Quaternion rotation) = Body.ToLocal(Transform);
            if (Vector3.DistanceSquared(position, _position) > 1e-8f || 1f - Quaternion.Dot(rotation, _rotation) > 1e-7f)
            {
                (_position, _rotation) = (position, rotation);
                Body.NoteFormChange();
            }
        }
    }

    /// <summary>Puts the forms to their places within the body, whose simulated origin is its centre of mass.</summary>
    internal void PlaceInBody(Vector3 center)
    {
        foreach (RigidBodyShape shape in _shapes)
        {
            if (shape is PartShape part)
            {
                part.Place(_position - center, _rotation);
                if (part.RigidBody is not null)
                {
                    Physics!.Simulation.DynamicTree.Update(part);
                }
            }
        }
    }

    /// <summary>Puts the forms to where the limb is now, seen from the middle of the creature's body.</summary>
    internal void PlaceOnLimb(Vector3 middle)
    {
        foreach (RigidBodyShape shape in _shapes)
        {
            ((PartShape)shape).Place(Transform.Position - middle, Transform.Rotation);
        }
    }

    /// <summary>Joins another body, or none, if that is what its place in the hierarchy says now.</summary>
    internal void Reattach()
    {
        if (!_isAttached || ReferenceEquals(FindBody(), Body))
        {
            return;
        }

        Detach();
        if (!IsLive || Transform.Scale != _scale || _shapes.Exists(static shape => shape is not PartShape))
        {
            _shapes.Clear();
        }

        if (IsLive)
        {
            Attach();
        }
    }

    internal override void OnLayerChanged()
    {
        Layer = Entity.Layer;
        if (Physics is null)
        {
            return;
        }

        if (IsAnimated)
        {
            Physics.Queries.NoteLimbLayer(Layer);
        }
        else
        {
            Physics.DropContacts(this);
            Physics.Triggers.Stir(this);
        }
    }

    internal override void OnParentsChanged() => Reattach();

    protected internal override void OnEnabled()
    {
        Physics = Entity.World.GetSystem<PhysicsWorld>();
        Layer = Entity.Layer;
        Attach();
    }

    protected internal override void OnDisabled()
    {
        Physics!.Triggers.Forget(this);
        Detach();
        _shapes.Clear();
        Physics = null;
    }

    protected internal override void OnRemoved()
    {
        if (IgnoredPairs > 0)
        {
            Entity.World.GetSystem<PhysicsWorld>().Pairs.Forget(this);
        }
    }

    /// <summary>
    /// Makes the forms at a scale of the entity. Triangles can't be moved within a body later, so they need their place there.
    /// </summary>
    private protected abstract void MakeShapes(List<RigidBodyShape> shapes, Vector3 scale, Vector3 position, Quaternion rotation);

    private protected virtual RigidBody? FindBody() => Entity.GetInParents<RigidBody>() is { IsLive: true } body ? body.Bearer : null;

    /// <summary>Where the forms are while the collider has no body.</summary>
    private protected virtual Pose FindSceneryPose() => Pose.Of(Transform);

    /// <summary>Makes the forms anew, after a change of their measures or of the body that they belong to.</summary>
    private protected void Remake()
    {
        if (_isAttached)
        {
            Detach();
            _shapes.Clear();
            Attach();
        }
    }

    private void Attach()
    {
        _isAttached = true;
        _scale = Transform.Scale;
        Body = FindBody();
        if (IsAnimated)
        {
            Form(Vector3.Zero, Quaternion.Identity);

            // Triangles can't be moved within a body.
            _shapes.RemoveAll(shape => shape is not PartShape);
            Body!.Attach(this);
            Physics!.Queries.NoteLimbLayer(Layer);
        }
        else if (Body is not null)
        {
            (_position, _rotation) = Body.ToLocal(Transform);
            Form(_position, _rotation);
            Body.Attach(this);
        }
        else
        {
            (_position, _rotation) = FindSceneryPose();
            Form(Vector3.Zero, Quaternion.Identity);
            _scenery = (_isTrigger && !HasBody ? Physics!.Volumes : Physics!.Simulation).CreateRigidBody();
            _scenery.Tag = this;
            _scenery.Friction = RigidBody.UsualFriction;
            _scenery.MotionType = HasBody ? MotionType.Kinematic : MotionType.Static;
            MoveScenery();
            _scenery.AddShapes(_shapes, MassInertiaUpdateMode.Preserve);
            if (!HasBody)
            {
                // Scenery rests at once; otherwise all of a new level would be measured at each step for a second.
                _scenery.SetActivationState(false);
            }
        }

        _isFollowing = !IsAnimated && (!Entity.IsStatic || HasBody);
        if (_isFollowing)
        {
            Transform.AddFollower(this);
        }

        if (HasBody && !IsAnimated)
        {
            Physics!.Triggers.Guests.Add(this);
        }

        Physics!.Triggers.Stir(this);
    }

    private void Detach()
    {
        if (!_isAttached)
        {
            return;
        }

        _isAttached = false;
        if (_isFollowing)
        {
            Transform.RemoveFollower(this);
        }

        Physics!.Triggers.Guests.Remove(this);
        if (Body is not null)
        {
            Body.Detach(this);
            Body = null;
        }
        else
        {
            _scenery!.World.Remove(_scenery);
            _scenery = null;
        }
    }

    /// <summary>Gives the collider its forms in the simulation. Those from its last body only have to be placed anew.</summary>
    private void Form(Vector3 position, Quaternion rotation)
    {
        if (_shapes.Count == 0)
        {
            MakeShapes(_shapes, _scale, position, rotation);
            return;
        }

        foreach (RigidBodyShape shape in _shapes)
        {
            ((PartShape)shape).Place(Vector3.Zero, Quaternion.Identity);
        }
    }

    /// <summary>A limb's box in the tree reaches as far as the creature does.</summary>
    private static JBoundingBox FindBox(RigidBodyShape shape)
    {
        return shape is PartShape part ? part.FindTightBox() : shape.WorldBoundingBox;
    }

    private void MoveScenery()
    {
        _scenery!.Position = _position;
        _scenery.Orientation = _rotation;
    }
}
