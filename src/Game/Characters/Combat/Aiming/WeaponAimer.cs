/*
 * Only stores aiming targets and a look position; calling UpdateAiming changes none of them.
 */
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Skeleton.</summary>
public sealed class WeaponAimer : Component
{
    public Transform? Target { get; set; }

    public Transform? HeadTarget { get; set; }

    public Vector3 lookAtPosition;

    public void UpdateAiming() { }
}
