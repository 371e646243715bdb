/*
 * Keeps a gun's targets, bullet count and firing flag in public fields. IsFiring follows isFiring,
 * and Relaxing and IsIdle keep what is written to them, but IsReloading, IsRawIdle and CanShoot
 * are false whatever the fields hold.
 */
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed partial class GunScript : Component
{
    public Transform? targetTransform;
    public Transform? LOSTargetTransform;
    public bool aware;
    public bool isFiring;
    public int currentBulletsUntilReload;
    public BaseScript myAIBaseScript = null!;

    public bool IsFiring => isFiring;

    public bool IsReloading => false;

    /// <summary>The weapon is away, as far as he himself is concerned.</summary>
    public bool IsRawIdle => false;

    public bool Relaxing { get; set; }

    public bool IsIdle { get; set; }

    public bool CanShoot => false;

    public void SetCanCurrentlyFire(bool b) { }

    public void EndEngage() { }
}
