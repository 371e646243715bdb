using System;
using System.Numerics;
using Jitter2.LinearMath;
using SimulatedBody = Jitter2.Dynamics.RigidBody;

namespace Emberwold.Engine;

/// <content>Its part in a physics step, and where it is shown between two of them.</content>
public sealed partial class RigidBody
{
    /// <summary>
    /// A kinematic body that was moved goes its way again, now at a speed, so that it pushes and carries what it touches.
    /// What jumps farther than anything drives in a step is simply there.
    /// </summary>
    internal void BeginStep(float length)
    {
        Joint?.HoldOrRelease();
        if (_isContinuous)
        {
            _simulated!.EnableCcd = !_isKinematic && IsQuick(_simulated);
        }

        if (!_isTravelling || Vector3.DistanceSquared(_before.Position, _now.Position) > 4f)
        {
            return;
        }

        PlaceSimulated(_before);
        Vector3 from = _before.Position + Vector3.Transform(_center, _before.Rotation);
        Vector3 to = _now.Position + Vector3.Transform(_center, _now.Rotation);
        _simulated!.Velocity = (to - from) / length;
        JQuaternion turn = _now.Rotation * Quaternion.Conjugate(_before.Rotation);
        JQuaternion.ToAxisAngle(turn.W < 0f ? -turn : turn, out JVector axis, out float angle);
        _simulated.AngularVelocity = axis * (angle / length);
    }

    /// <summary>What lies in a heap trembles, and would cost four times as much. In a step, this is a centimetre.</summary>
    private static bool IsQuick(SimulatedBody body)
    {
        const float Speed = 0.5f, Spin = 2f;
        return body.Velocity.LengthSquared() > Speed * Speed || body.AngularVelocity.LengthSquared() > Spin * Spin;
    }

    internal void EndStep()
    {
        if (_isTravelling)
        {
            _isTravelling = false;
            _simulated!.Velocity = JVector.Zero;
            _simulated.AngularVelocity = JVector.Zero;
            PlaceSimulated(_now);
        }
        else if (!_isKinematic && _simulated!.IsActive)
        {
            LimitSpeed();
            _before = _now;
            JQuaternion rotation = _simulated.Orientation;
            _now = new Pose(_simulated.Position - JVector.Transform(_center, rotation), rotation);
            StirColliders();
            Show(_now);
        }
        else
        {
            _before = _now;
            if (_isOverwritten)
            {
                Show(_now);
            }
        }
    }

    /// <summary>
    /// Shows an interpolated body between its last two places, or, for the physics steps, at the last one. Others are only
    /// put back after a body above them was shown.
    /// </summary>
    internal void ShowBetween(float share)
    {
        if (_isInterpolated && (_isDriven || !_isKinematic) && (_before != _now || _isBetween))
        {
            Show(share >= 1f ? _now : Pose.Between(_before, _now, share));
            _isBetween = share < 1f && _before != _now;
        }
        else if (_isOverwritten)
        {
            Show(_now);
        }
    }

    /// <summary>The simulation knows losses for each step, whatever its length.</summary>
    internal void ApplyDrag()
    {
        if (_simulated is not null)
        {
            float step = Entity.World.Clock.StepLength;
            _simulated.Damping = (Math.Clamp(_drag * step, 0f, 1f), Math.Clamp(_angularDrag * step, 0f, 1f));
        }
    }

    private void PlaceSimulated(in Pose pose)
    {
        _simulated!.Position = pose.Position + Vector3.Transform(_center, pose.Rotation);
        _simulated.Orientation = pose.Rotation;
    }

    private void Show(in Pose pose)
    {
        _isWriting = true;
        if (Joint is { IsHolding: true })
        {
            // Joints gape for a moment in a hard fall; flesh must not.
            Transform.Rotation = pose.Rotation;
        }
        else
        {
            Transform.SetPose(pose.Position, pose.Rotation);
        }

        // Read back, because parents cost digits, and because the transform reports only the first move since it was read.
        _shown = Pose.Of(Transform);
        _isWriting = false;
        _isOverwritten = false;
    }

    private void StirColliders()
    {
        foreach (Collider collider in _colliders)
        {
            _physics!.Triggers.Stir(collider);
        }
    }
}
