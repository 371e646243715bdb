using System;
using System.Numerics;
using Jitter2.Dynamics.Constraints;
using Jitter2.LinearMath;
using SimulatedBody = Jitter2.Dynamics.RigidBody;
using SimulatedWorld = Jitter2.World;

namespace Emberwold.Engine;

/// <summary>
/// Hangs the body of its entity on the nearest body above, at the entity's place, while both are free. Angles count from how the
/// entity was turned when it was made. Without any swing it is a hinge round its twist axis.
/// </summary>
public sealed class BodyJoint : Component
{
    /// <summary>How far limits give way. Several always pull against each other, and hard ones tremble for ever.</summary>
    private const float LimitSoftness = 0.05f;
    private const float LimitBias = 0.1f;

    /// <summary>A limb that turns faster than this can't fall asleep, not even when told to.</summary>
    private const float SleepySpin = 0.8f;
    private const float SleepySpeed = 0.3f;

    /// <summary>A body that lies on the ground is rougher than what rolls and slides.</summary>
    private const float Friction = 0.9f;

    /// <summary>Along the limb, or the axis of a hinge, in the entity's own axes.</summary>
    [Authored] private Vector3 _twistAxis = Vector3.UnitY;

    /// <summary>The first swing turns round this one, the second one across it.</summary>
    [Authored] private Vector3 _swingAxis = Vector3.UnitX;

    /// <summary>Degrees. From 180 on there is no limit.</summary>
    [Authored] private float _lowTwist = -20f;
    [Authored] private float _highTwist = 20f;
    [Authored] private float _swing1 = 30f;
    [Authored] private float _swing2 = 30f;

    /// <summary>Degrees by which the middle of the first swing is away from rest.</summary>
    [Authored] private float _swingMiddle;

    private RigidBody? _body;
    private RigidBody? _upper;
    private Quaternion _rest = Quaternion.Identity;
    private bool _isHinge;
    private Fall? _fall;
    private BallSocket? _socket;
    private HingeAngle? _hinge;
    private EllipticalConeLimit? _swing;
    private TwistAngle? _twist;
    private Constraint[] _all = [];

    public float LowTwist
    {
        get => _lowTwist;
        set
        {
            _lowTwist = value;
            ApplyLimits();
        }
    }

    public float HighTwist
    {
        get => _highTwist;
        set
        {
            _highTwist = value;
            ApplyLimits();
        }
    }

    public float Swing1
    {
        get => _swing1;
        set
        {
            _swing1 = value;
            ApplyLimits();
        }
    }

    public float Swing2
    {
        get => _swing2;
        set
        {
            _swing2 = value;
            ApplyLimits();
        }
    }

    internal bool IsHolding { get; private set; }

    internal SimulatedBody Lower => _body!.Simulated!;

    internal SimulatedBody Upper => _upper!.Simulated!;

    /// <summary>From where the limb is to where it belongs.</summary>
    internal Vector3 Gap => _socket!.Anchor1 - _socket.Anchor2;

    /// <summary>The upper body is the one from which all others hang.</summary>
    internal bool HangsOnFirst => _upper!.Joint is null;

    private bool IsTwistOpen => _lowTwist <= -180f || _highTwist >= 180f;

    private AngularLimit TwistLimit => IsTwistOpen ? AngularLimit.Full : AngularLimit.FromDegree(_lowTwist, _highTwist);

    protected internal override void OnCreated()
    {
        _isHinge = _swing1 <= 0f && _swing2 <= 0f;
        _body = Entity.Get<RigidBody>();
        _upper = Entity.Parent?.GetInParents<RigidBody>(true);
        for (Transform? node = Transform; _upper is not null && !ReferenceEquals(node, _upper.Transform); node = node.Parent!)
        {
            _rest = node.LocalRotation * _rest;
        }
    }

    protected internal override void OnEnabled()
    {
        if (_body is not null && _upper is not null)
        {
            _body.Joint = this;
        }
    }

    protected internal override void OnDisabled()
    {
        Release();
        SimulatedWorld world = Entity.World.GetSystem<PhysicsWorld>().Simulation;
        foreach (Constraint constraint in _all)
        {
            if (constraint.IsValid)
            {
                world.Remove(constraint);
            }
        }

        if (_body is not null)
        {
            _body.Joint = null;
        }
    }

    /// <summary>Before a physics step.</summary>
    internal void HoldOrRelease()
    {
        bool isFree = _body is { IsKinematic: false, Simulated: not null }
            && _upper is { IsKinematic: false, Simulated: not null };
        if (isFree && !IsHolding)
        {
            Hold();
        }
        else if (!isFree && IsHolding)
        {
            Release();
        }
    }

    /// <summary>
    /// Lets go of the limb. The joint is kept for the next time, unless one of the bodies has gone and taken it along.
    /// </summary>
    internal void Release()
    {
        if (!IsHolding)
        {
            return;
        }

        IsHolding = false;
        _body!.Wake();
        _upper!.Wake();
        foreach (Constraint constraint in _all)
        {
            if (constraint.IsValid)
            {
                constraint.IsEnabled = false;
            }
        }

        _fall?.Remove(this);
        _fall = null;
    }

    private static AngularLimit SwingLimit(float degrees) => AngularLimit.FromDegree(0f, Math.Clamp(degrees, 1f, 179f));

    private void Hold()
    {
        IsHolding = true;
        if (_socket is not { IsValid: true })
        {
            MakeConstraints(Lower.World);
        }

        foreach (Constraint constraint in _all)
        {
            constraint.ResetWarmStart();
        }

        _socket!.IsEnabled = true;
        _socket.Initialize(Transform.Position);
        _socket.Softness = 0f;
        _socket.Bias = 0.2f;

        // The others measure their angles from how the bodies are turned when they are made.
        JQuaternion now = Lower.Orientation;
        Lower.Orientation = Upper.Orientation * (JQuaternion)_rest;
        JVector axis = JVector.Transform(Vector3.Normalize(_twistAxis), Lower.Orientation);
        JVector side = JVector.Transform(Vector3.Normalize(_swingAxis), Lower.Orientation);
        if (_hinge is not null)
        {
            _hinge.Initialize(axis, TwistLimit);
            _hinge.Softness = 0.001f;
            _hinge.LimitSoftness = LimitSoftness;
            _hinge.Bias = _hinge.LimitBias = LimitBias;
        }
        else
        {
            JVector middle = JVector.Transform(axis, JQuaternion.CreateFromAxisAngle(side, _swingMiddle * MathF.PI / 180f));
            _swing!.Initialize(middle, axis, JVector.Cross(side, middle), SwingLimit(_swing1), SwingLimit(_swing2));
            _swing.Softness = LimitSoftness;
            _swing.Bias = LimitBias;
            _twist!.Initialize(axis, axis, TwistLimit);
            _twist.Softness = LimitSoftness;
            _twist.Bias = LimitBias;
        }

        Lower.Orientation = now;
        Lower.Friction = Upper.Friction = Friction;
        Lower.DeactivationThreshold = Upper.DeactivationThreshold = (SleepySpin, SleepySpeed);
        ApplyLimits();
        _fall = _body!.Creature?.Fall;
        _fall?.Add(this);
    }

    private void MakeConstraints(SimulatedWorld world)
    {
        _socket = world.CreateConstraint<BallSocket>(Upper, Lower);
        if (_isHinge)
        {
            _hinge = world.CreateConstraint<HingeAngle>(Upper, Lower);
            _all = [_socket, _hinge];
        }
        else
        {
            _swing = world.CreateConstraint<EllipticalConeLimit>(Upper, Lower);
            _twist = world.CreateConstraint<TwistAngle>(Upper, Lower);
            _all = [_socket, _swing, _twist];
        }
    }

    private void ApplyLimits()
    {
        if (!IsHolding)
        {
            return;
        }

        if (_hinge is not null)
        {
            _hinge.IsEnabled = _swing1 < 180f;
            _hinge.Limit = TwistLimit;
        }
        else if (_swing is not null)
        {
            _twist!.IsEnabled = !IsTwistOpen;
            _twist.Limit = TwistLimit;
            _swing.IsEnabled = _swing1 < 180f && _swing2 < 180f;
            _swing.SetLimits(SwingLimit(_swing1), SwingLimit(_swing2));
        }
    }
}
