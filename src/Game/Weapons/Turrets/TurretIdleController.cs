using Emberwold.Engine;
using Emberwold.Turret;

namespace Emberwold;

/// <summary>
/// Sweeps the <see cref="TurretJoint"/> beside it from one angle to another while there is nothing to shoot at. The turret's
/// events say when that is. With the same angle twice, the joint comes to rest there.
/// </summary>
public sealed class TurretIdleController : Component
{
    [Authored] private float minAngle = -60f;
    [Authored] private float maxAngle = 60f;

    private TurretJoint? joint;
    private float sighn = 1f;
    private bool isIdling = true;

    public void StartIdle() => isIdling = true;

    public void StopIdle() => isIdling = false;

    protected override void OnStarted() => joint = Entity.Get<TurretJoint>();

    protected override void OnFrame()
    {
        if (!isIdling || joint == null)
        {
            return;
        }

        joint.Angle += joint.RotationSpeed * Time.Frame * sighn;
        if (joint.Angle <= minAngle)
        {
            sighn = 1f;
        }
        else if (joint.Angle >= maxAngle)
        {
            sighn = -1f;
        }
    }
}
