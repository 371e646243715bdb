using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public abstract partial class zt_Controller
{
    private const float KINETIC_PUSHFORCE_MULTIPLIER = 15f;

    public float PhysicsPushForce = 5f;
    public PushForceMode PhysicsPushMode;

    /// <summary>Seconds between two pushes, whichever bodies they hit.</summary>
    public float PhysicsPushInterval = 0.1f;

    protected float m_NextAllowedPushTime;

    public enum PushForceMode
    {
        /// <summary>Sets the velocity of what is pushed.</summary>
        Simplified = 0,

        /// <summary>A force where it is touched, so that it may tip over.</summary>
        Kinetic = 1,
    }

    /// <summary>Metres a second over ground, as far as nothing is in the way.</summary>
    protected virtual float OwnSpeed => float.PositiveInfinity;

    public void PushRigidbody(RigidBody rigidbody, Vector3 moveDirection, PushForceMode pushmode, Vector3 point)
    {
        if (pushmode == PushForceMode.Kinetic)
        {
            float distance = zt_3DUtility.HorizontalVector(Transform.Position - point).Length();
            Vector3 force = moveDirection * (PhysicsPushForce * KINETIC_PUSHFORCE_MULTIPLIER);
            rigidbody.AddForce(distance <= Player.Radius.Get() ? force : zt_3DUtility.HorizontalVector(force), point);
            return;
        }

        // A body that is merely stood on keeps its velocity, or it could never fall. Light ones don't outrun who pushes them.
        Vector3 direction = zt_3DUtility.HorizontalVector(moveDirection);
        if (direction != Vector3.Zero)
        {
            rigidbody.Velocity = Vector3.Normalize(direction) * MathF.Min(PhysicsPushForce / rigidbody.Mass, OwnSpeed);
        }
    }

    public void PushRigidbody(RigidBody rigidbody, Vector3 moveDirection, PushForceMode pushmode)
    {
        Vector3 point = pushmode == PushForceMode.Kinetic && FindBounds(rigidbody) is { } bounds && Collider.IfExists() is { } own
            ? bounds.ClosestPoint(own.Bounds.Center)
            : Vector3.Zero;
        PushRigidbody(rigidbody, moveDirection, pushmode, point);
    }

    public void PushRigidbody(RigidBody rigidbody, Vector3 moveDirection)
    {
        PushRigidbody(rigidbody, moveDirection, PhysicsPushMode);
    }

    public void PushRigidbody(RigidBody rigidbody, Vector3 moveDirection, Vector3 point)
    {
        PushRigidbody(rigidbody, moveDirection, PhysicsPushMode, point);
    }

    private static Bounds? FindBounds(RigidBody rigidbody) => rigidbody.Entity.GetInChildren<Collider>()?.Bounds;
}
