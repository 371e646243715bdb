/*
 * Keeps a target and a switch for aiming; Parkour turns the switch off when it starts and on again
 * at its end if he is engaging.
 */
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed class RotateToAimGunScript : Component
{
    public Transform? targetTransform;
    public bool isEnabled;
    public BaseScript baseScript = null!;

    public bool IsEnabled => isEnabled;

    public Transform? LookTarget { get; set; }

    public void SetTargetTransform(Transform? x) => targetTransform = x;

    public void Activate() => isEnabled = true;

    public void Deactivate() => isEnabled = false;
}
