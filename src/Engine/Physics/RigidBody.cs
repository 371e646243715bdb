using System.Collections.Generic;
using System.Numerics;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace Emberwold.Engine;

/// <summary>
/// Moves its entity by the laws of physics, together with all colliders on it and below. A kinematic one is moved by its
/// transform alone and carries or pushes others on its way. Placing the transform of a free one puts the body there.
/// </summary>
[RunOrder(-1001)]
public sealed partial class RigidBody : Component, IPoseFollower
{
    internal const float UsualFriction = 0.6f;

    [Authored] private float _mass = 1f;
    [Authored] private bool _useGravity = true;
    [Authored] private bool _isKinematic;

    /// <summary>The share of speed lost in a second.</summary>
    [Authored] private float _drag;
    [Authored] private float _angularDrag = 0.05f;

    /// <summary>Radians a second.</summary>
    [Authored] private float _maximumSpin = 20f;
    [Authored] private FrozenAxes _frozen;

    /// <summary>Shows it between two physics steps where it would be then, for bodies that are watched closely.</summary>
    [Authored] private bool _isInterpolated;

    /// <summary>Keeps small fast things from passing through others between two steps. Costly.</summary>
    [Authored] private bool _isContinuous;

    /// <summary>
    /// For the body of an animated creature, beside its animator: how far its limbs get away from it, in metres. They then cost
    /// nothing until a cast comes near. See <see cref="BodyJoint"/> for how they fall.
    /// </summary>
    [Authored] private float _reach;

    private readonly List<Collider> _colliders = new();
    private PhysicsWorld? _physics;
    private SimulatedBody? _simulated;

    /// <summary>The simulated body of a limb that isn't loose now. It is kept for the next fall, and touches nothing.</summary>
    private SimulatedBody? _spare;

    /// <summary>The centre of mass in the entity's axes; the simulated body has its origin there.</summary>
    private Vector3 _center;

    /// <summary>Where the last two physics steps have left the body, and what the transform shows of it.</summary>
    private Pose _before;
    private Pose _now;
    private Pose _shown;
    private bool _isListed;
    private bool _isWriting;
    private bool _isOverwritten;
    private bool _isTravelling;

    /// <summary>A kinematic body that was last moved in a physics step, not by something that runs each frame.</summary>
    private bool _isDriven;
    private bool _hasNewForm;

    /// <summary>The transform was last left between two steps.</summary>
    private bool _isBetween;

    public float Mass
    {
        get => _mass;
        set
        {
            _mass = value;
            NoteFormChange();
        }
    }

    public bool UseGravity
    {
        get => _useGravity;
        set
        {
            _useGravity = value;
            ApplySettings();
            Wake();
        }
    }

    public bool IsKinematic
    {
        get => _isKinematic;
        set
        {
            if (_isKinematic != value)
            {
                _isKinematic = value;

                // What carried it may have moved it since the last step. That way isn't its own any more.
                _isTravelling = false;
                if (Creature is null)
                {
                    ApplySettings();
                    Wake();
                }
                else if (_physics is not null && value)
                {
                    Leave();
                }
                else if (_physics is not null)
                {
                    LetGo();
                }
            }
        }
    }

    public float Drag
    {
        get => _drag;
        set
        {
            _drag = value;
            ApplyDrag();
        }
    }

    public float AngularDrag
    {
        get => _angularDrag;
        set
        {
            _angularDrag = value;
            ApplyDrag();
        }
    }

    public float MaximumSpin
    {
        get => _maximumSpin;
        set => _maximumSpin = value;
    }

    public FrozenAxes Frozen
    {
        get => _frozen;
        set
        {
            _frozen = value;
            ApplySettings();
        }
    }

    public bool IsContinuous
    {
        get => _isContinuous;
        set
        {
            _isContinuous = value;
            ApplySettings();
        }
    }

    public bool IsInterpolated
    {
        get => _isInterpolated;
        set => _isInterpolated = value;
    }

    /// <summary>Metres a second, of the centre of mass.</summary>
    public Vector3 Velocity
    {
        get => _simulated is null ? Vector3.Zero : _simulated.Velocity;
        set
        {
            if (IsFree)
            {
                _simulated!.Velocity = value;
            }
        }
    }

    /// <summary>Radians a second round the axis that it points along.</summary>
    public Vector3 AngularVelocity
    {
        get => _simulated is null ? Vector3.Zero : _simulated.AngularVelocity;
        set
        {
            if (IsFree)
            {
                _simulated!.AngularVelocity = value;
            }
        }
    }

    public Vector3 CenterOfMass => Transform.Position + Vector3.Transform(_center, Transform.Rotation);

    /// <summary>Whether the body has come to rest. It costs nothing until something touches it.</summary>
    public bool IsAsleep => _simulated is null || !_simulated.IsActive;

    internal SimulatedBody? Simulated => _simulated;

    internal int Depth { get; private set; }

    private bool IsFree => _simulated is not null && !_isKinematic && _reach <= 0f;

    void IPoseFollower.NoteMove()
    {
        if (_isWriting)
        {
            return;
        }

        // A body below one that is being written back only has to be written, too.
        if (_physics!.IsWritingBack && IsFree)
        {
            _isOverwritten = true;
        }
        else
        {
            List();
        }
    }

    /// <summary>The pose of a node relative to the entity of this body, without any scale.</summary>
    internal (Vector3 Position, Quaternion Rotation) ToLocal(Transform node)
    {
        if (ReferenceEquals(node, Transform))
        {
            return (Vector3.Zero, Quaternion.Identity);
        }

        Quaternion back = Quaternion.Conjugate(Transform.Rotation);
        return (Vector3.Transform(node.Position - Transform.Position, back), Quaternion.Normalize(back * node.Rotation));
    }

    /// <summary>Brings the simulated body to where the transform is, if somebody else has moved that.</summary>
    internal void FollowTransform()
    {
        _isListed = false;
        if (_simulated is null)
        {
            return;
        }

        if (_reach > 0f)
        {
            FollowRoughly();
            return;
        }

        if (_hasNewForm)
        {
            _hasNewForm = false;
            FindMass();
        }

        Pose pose = Pose.Of(Transform);
        if (pose == _shown)
        {
            return;
        }

        if (!_isKinematic)
        {
            _before = pose;
        }
        else if (!_isTravelling)
        {
            _isTravelling = true;
            _isDriven = Entity.World.Clock.IsInStep;
            _before = _now;
        }

        _now = pose;
        _shown = pose;
        PlaceSimulated(pose);
        StirColliders();
    }

    internal override void OnParentsChanged()
    {
        FindDepth();
        FollowCreature();
    }

    protected internal override void OnEnabled()
    {
        _physics = Entity.World.GetSystem<PhysicsWorld>();
        Creature = FindCreature();
        if (!IsResting)
        {
            Join();
        }
    }

    protected internal override void OnDisabled()
    {
        if (_simulated is not null)
        {
            Leave();
        }

        _spare?.World.Remove(_spare);
        _spare = null;
        _physics = null;
    }

    private void List()
    {
        if (!_isListed)
        {
            _isListed = true;
            _physics!.NoteMoved(this);
        }
    }

    private void FollowIfMoved()
    {
        if (_isListed)
        {
            FollowTransform();
        }
    }

    private void FindDepth()
    {
        Depth = 0;
        for (Transform? node = Transform.Parent; node is not null; node = node.Parent)
        {
            Depth++;
        }

        _physics?.NoteNewDepth();
    }
}
