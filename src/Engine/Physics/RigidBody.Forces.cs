using System.Numerics;
using Jitter2.LinearMath;

namespace Emberwold.Engine;

/// <content>What pushes and turns it, and how fast it may get.</content>
public sealed partial class RigidBody
{
    /// <summary>Pushes over one physics step; call it at each step as long as the force lasts.</summary>
    public void AddForce(Vector3 force) => AddImpulse(force * Entity.World.Clock.StepLength);

    public void AddForce(Vector3 force, Vector3 point) => AddImpulse(force * Entity.World.Clock.StepLength, point);

    /// <summary>Changes its momentum at once.</summary>
    public void AddImpulse(Vector3 impulse)
    {
        if (IsFree)
        {
            FollowIfMoved();
            _simulated!.ApplyImpulse(impulse);
        }
    }

    public void AddImpulse(Vector3 impulse, Vector3 point)
    {
        if (IsFree)
        {
            FollowIfMoved();
            _simulated!.ApplyImpulse(impulse, point);
            LimitSpin();
        }
    }

    /// <summary>Turns over one physics step, round an axis of the world.</summary>
    public void AddTorque(Vector3 torque) => AddTorqueImpulse(torque * Entity.World.Clock.StepLength);

    /// <summary>Changes its spin at once, round an axis of the world.</summary>
    public void AddTorqueImpulse(Vector3 impulse)
    {
        if (IsFree)
        {
            FollowTransform();
            JVector local = JVector.ConjugatedTransform(impulse, _simulated!.Orientation);
            JVector change = JVector.Transform(local, _simulated.InverseInertia);
            _simulated.AngularVelocity += JVector.Transform(change, _simulated.Orientation);
            LimitSpin();
        }
    }

    /// <summary>
    /// The push of an explosion: full at its centre, none at the radius, and as if from a point lower by the lift, so that
    /// things fly up. A radius of 0 reaches everywhere.
    /// </summary>
    public void AddExplosion(float impulse, Vector3 center, float radius, float lift = 0f)
    {
        if (!IsFree)
        {
            return;
        }

        Vector3 nearest = CenterOfMass;
        float best = float.MaxValue;
        foreach (Collider collider in _colliders)
        {
            Vector3 point = collider.ClosestPoint(center);
            float distance = Vector3.Distance(point, center);
            if (distance < best && !collider.IsTrigger)
            {
                (nearest, best) = (point, distance);
            }
        }

        best = Vector3.Distance(nearest, center);
        if (radius > 0f && best >= radius)
        {
            return;
        }

        Vector3 way = nearest - center + new Vector3(0f, lift, 0f);
        if (way.LengthSquared() < 1e-6f)
        {
            way = CenterOfMass - center + new Vector3(0f, lift + 0.001f, 0f);
        }

        AddImpulse(Vector3.Normalize(way) * (radius > 0f ? impulse * (1f - (best / radius)) : impulse), nearest);
    }

    public void Wake() => _simulated?.SetActivationState(true);

    private void LimitSpeed()
    {
        if (Creature is not null && _simulated!.Velocity.LengthSquared() > FastestLimb * FastestLimb)
        {
            _simulated.Velocity *= FastestLimb / _simulated.Velocity.Length();
        }

        LimitSpin();
    }

    /// <summary>
    /// At once after a push: with the spin of a light thing at its next contact, friction would make it fly for miles.
    /// </summary>
    private void LimitSpin()
    {
        Vector3 spin = _simulated!.AngularVelocity;
        if (spin.LengthSquared() > _maximumSpin * _maximumSpin)
        {
            _simulated.AngularVelocity = Vector3.Normalize(spin) * _maximumSpin;
        }
    }
}
