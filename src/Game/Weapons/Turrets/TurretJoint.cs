using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Weaponry;

namespace Emberwold.Turret;

/// <summary>
/// A part of a turret that turns about one axis: towards its target by itself, or to an angle that others set. A turret has one
/// for its head and one for its barrel.
/// </summary>
public sealed class TurretJoint : Component
{
    /// <summary>What <see cref="Angle"/> turns; its own object where nothing else is authored.</summary>
    [Authored] private Transform turretTransform = null!;

    /// <summary>These are always where the turned part is.</summary>
    [Authored] private List<Transform> synchronizedTransforms = new();
    [Authored] private TurretJointAxis rotationAxis = TurretJointAxis.Y;

    /// <summary>What points at the target, times the next: with −1 the model's back is its front.</summary>
    [Authored] private TurretJointAxis forwardAxis = TurretJointAxis.Z;
    [Authored] private float forwardAxisScaller = -1f;

    /// <summary>Degrees a second.</summary>
    [Authored] private float rotationSpeed = 90f;

    /// <summary>A part of that speed, over the metres to the target: what is far away passes slowly.</summary>
    [Authored] private Curve speedModifierOverDistance = Curve.Linear(0f, 1f, 50f, 0.2f);

    /// <summary>Where none is set, the one below it.</summary>
    [Authored] private TurretTargetProvider? provider;

    private TurretJointAngleConstraint? constraint;
    private float angle;

    /// <summary>Of a transform.</summary>
    public enum TurretJointAxis
    {
        /// <summary>Right.</summary>
        X = 0,

        /// <summary>Up.</summary>
        Y = 1,

        /// <summary>Forward.</summary>
        Z = 2,
    }

    public Transform TurretTransform => turretTransform;

    public float RotationSpeed => rotationSpeed;

    /// <summary>
    /// How far the part has been turned, in degrees. Setting it turns the part within its limits. One that has aimed beyond them
    /// comes back on its way and doesn't jump.
    /// </summary>
    public float Angle
    {
        get => angle;
        set
        {
            if (!ComponentEnabled)
            {
                return;
            }

            float next = constraint == null
                ? value
                : Math.Clamp(value, MathF.Min(constraint.MinAngle, angle), MathF.Max(constraint.MaxAngle, angle));
            Turn(turretTransform, next - angle);
            angle = next;
        }
    }

    private Vector3 SideAxis => Vector3.Cross(GetAxis(Transform, forwardAxis), GetAxis(turretTransform, rotationAxis));

    public void SetRotationSpeed(float speed) => rotationSpeed = speed;

    protected override void OnCreated()
    {
        turretTransform = turretTransform == null ? Transform : turretTransform;
        constraint = Entity.Get<TurretJointAngleConstraint>();
    }

    protected override void OnStarted() => provider = provider == null ? Entity.GetInChildren<TurretTargetProvider>() : provider;

    protected override void OnFrame()
    {
        TargetMarker? target = provider == null ? null : provider.GetNearestTarget;
        if (target == null)
        {
            return;
        }

        Vector3 way = target.GetShiftedPosition() - turretTransform.Position;
        float ahead = Vector3.Dot(way, GetAxis(Transform, forwardAxis)) * forwardAxisScaller;
        float aside = -Vector3.Dot(way, SideAxis) * forwardAxisScaller;
        float most = rotationSpeed * Time.Frame * speedModifierOverDistance.Evaluate(way.Length());
        float turn = Math.Clamp(MathF.Atan2(aside, ahead) * Angles.ToDegrees, -most, most);
        Turn(Transform, turn);
        if (turretTransform == Transform)
        {
            // So that the joint doesn't drift farther away with each target.
            angle = Angles.Difference(0f, angle + turn);
        }
    }

    private static Vector3 GetAxis(Transform of, TurretJointAxis axis) => axis switch
    {
        TurretJointAxis.X => of.Right,
        TurretJointAxis.Y => of.Up,
        TurretJointAxis.Z => of.Forward,
        _ => Vector3.Zero,
    };

    private void Turn(Transform part, float degrees)
    {
        Vector3 axis = GetAxis(turretTransform, rotationAxis);
        part.Rotation = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(axis, degrees * Angles.ToRadians) * part.Rotation);
        foreach (Transform follower in synchronizedTransforms)
        {
            if (follower != null)
            {
                follower.SetPose(turretTransform.Position, turretTransform.Rotation);
            }
        }
    }
}
