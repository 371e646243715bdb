using System;
using System.Collections.Generic;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <summary>
/// How a creature whose limbs hang loose comes to rest. Its flesh loses its tension within half a second, so that it topples
/// before it folds; later it is braked, since joints that push against each other a little would keep it trembling for ever.
/// </summary>
internal sealed class Fall(PhysicsWorld physics)
{
    /// <summary>The share of the speed between two limbs that is lost at each step, at first and later.</summary>
    private const float Tension = 0.5f;
    private const float Limpness = 0.1f;
    private const float TensionSteps = 30f;

    /// <summary>From this step on, what moves slowly is braked; full after 30 more.</summary>
    private const int CalmFrom = 42;
    private const float Calm = 0.3f;
    private const float SlowSpeed = 0.8f;
    private const float ThrownSpeed = 2.5f;

    /// <summary>Feet and hands of who is down slip, or he would lie with his knees up.</summary>
    private const float Slip = 0.1f;

    /// <summary>It sleeps when nothing has moved faster for so many steps.</summary>
    private const float StillSpeed = 0.12f;
    private const int StillSteps = 20;

    /// <summary>
    /// Something such as a lift may tear at a limb. Farther from its joint it is put back, or it flings the rest about.
    /// </summary>
    private const float WidestGap = 0.2f;

    private readonly List<BodyJoint> _joints = new();
    private int _steps;
    private int _stillSteps;

    /// <summary>It isn't down yet.</summary>
    public bool IsGoing => _steps < CalmFrom;

    public void Add(BodyJoint joint)
    {
        if (_joints.Count == 0)
        {
            (_steps, _stillSteps) = (0, 0);
            physics.Falls.Add(this);
        }

        _joints.Add(joint);
    }

    public void Remove(BodyJoint joint)
    {
        _joints.Remove(joint);
        if (_joints.Count == 0)
        {
            physics.Falls.Remove(this);
        }
    }

    public void BeginStep()
    {
        bool isMoving = false;
        float stirring = 0f;
        foreach (BodyJoint joint in _joints)
        {
            if (joint.Lower.IsActive)
            {
                isMoving = true;
                if (joint.IsHinge && _steps > TensionSteps)
                {
                    LetSlip(joint.Lower);
                }

                stirring = MathF.Max(stirring, Brake(joint));
            }
        }

        if (!isMoving)
        {
            return;
        }

        // A body that is thrown only begins to calm down after landing.
        _steps = stirring > ThrownSpeed ? Math.Min(_steps + 1, CalmFrom) : _steps + 1;
        float still = StillSpeed * Math.Clamp(_steps / 100f, 1f, 1.5f);
        _stillSteps = stirring < still && _steps > CalmFrom ? _stillSteps + 1 : 0;
        if (_stillSteps > StillSteps)
        {
            _stillSteps = 0;
            foreach (BodyJoint joint in _joints)
            {
                joint.Upper.SetActivationState(false);
                joint.Lower.SetActivationState(false);
            }
        }
    }

    /// <summary>Of two that touch the rougher one counts, so this is said of each contact.</summary>
    private static void LetSlip(Jitter2.Dynamics.RigidBody limb)
    {
        foreach (Arbiter arbiter in limb.Contacts)
        {
            arbiter.Handle.Data.Friction = Slip;
        }
    }

    /// <summary>
    /// Tells how fast the limb still is. Speeds are changed past the properties, which would keep the bodies awake.
    /// </summary>
    private float Brake(BodyJoint joint)
    {
        ref RigidBodyData upper = ref joint.Upper.Data;
        ref RigidBodyData lower = ref joint.Lower.Data;
        float loss = float.Lerp(Tension, Limpness, MathF.Min(1f, _steps / TensionSteps));
        JVector between = (lower.AngularVelocity - upper.AngularVelocity) * loss;
        float share = joint.Upper.Mass / (joint.Upper.Mass + joint.Lower.Mass);
        lower.AngularVelocity -= between * share;
        upper.AngularVelocity += between * (1f - share);
        if (_steps > 3 && joint.Gap.LengthSquared() > WidestGap * WidestGap)
        {
            joint.Lower.Position += (JVector)joint.Gap;
            lower.Velocity = upper.Velocity;
            lower.AngularVelocity = upper.AngularVelocity;
        }

        float speed = lower.Velocity.Length();
        float stirring = MathF.Max(speed, lower.AngularVelocity.Length() * 0.15f);
        if (_steps > CalmFrom && speed < SlowSpeed)
        {
            float calm = Calm * (1f - (speed / SlowSpeed)) * MathF.Min(1f, (_steps - CalmFrom) / 30f);
            lower.Velocity *= 1f - calm;
            lower.AngularVelocity *= 1f - calm;
            if (joint.HangsOnFirst)
            {
                upper.Velocity *= 1f - (calm * 0.4f);
                upper.AngularVelocity *= 1f - (calm * 0.4f);
            }
        }

        return stirring;
    }
}
