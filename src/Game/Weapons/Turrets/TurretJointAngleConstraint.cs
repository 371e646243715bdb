using Emberwold.Engine;

namespace Emberwold.Turret;

/// <summary>How far the <see cref="TurretJoint"/> beside it can be set, in degrees. Aiming goes beyond.</summary>
public sealed class TurretJointAngleConstraint : Component
{
    [Authored] private float minAngle = -60f;
    [Authored] private float maxAngle = 60f;

    public float MinAngle => minAngle;

    public float MaxAngle => maxAngle;
}
