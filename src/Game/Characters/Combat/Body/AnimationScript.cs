using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold.Vantrel;

/// <summary>Skeleton.</summary>
public sealed partial class AnimationScript : Component, IAiDeathHandler
{
    public BaseScript myBaseScript = null!;
    public Transform myAIBodyTransform = null!;
    public GunScript gunScript = null!;
    public Animator animator = null!;
    public RotateToAimGunScript rotateGunScript = null!;
    public Transform aimReference = null!;
    public WeaponStateHandler weaponHandler = null!;
    public bool useAdvancedCover;
    public bool enteredCover;
    public float currentVelocityRatio;
    public bool onLink;

    public float DesiredSpeed => 1f;

    public void PlayAnimation(string state, float crossfade) { }

    public void PlayFiringAnimation() { }

    public void PlayReloadAnimation() { }

    /// <summary>Puts the weapon away or takes it: goes by what the gun says.</summary>
    public void SetIdleState() { }

    public void PlayDodgingAnimation(bool dodgeRight) { }

    public void PlayStaggerAnimation() { }

    public void PlayGrenadeAnimation() { }

    public void StartSprinting() { }

    public void StopSprinting() { }

    public void StartAdvancedCover(Vector3 standDir, int faceDir) { }

    public void EndAdvancedCover() { }

    public void SetDirectionToFace(Vector3 direction) { }

    public void StopFacing() { }

    public void SetAimTarget(Vector3? target) { }

    /// <summary>Suspends turning towards the direction to face.</summary>
    public void StopRot() { }

    public void StartRot() { }

    public void SetIsTalking(bool state) { }

    public void SetEngaging() { }

    public void StopTalking() { }

    public void StartIdle() { }

    public void StopAlign() { }

    public bool HasParameter(string name) => false;

    public IEnumerator<Wait> StartMelee()
    {
        yield break;
    }

    public IEnumerator<Wait> Align(Vector3 direction)
    {
        yield break;
    }

    /// <summary>Turns to the player and stays turned to him until the owner stops it.</summary>
    public IEnumerator<Wait> WaitForDialogue(Transform target)
    {
        yield break;
    }

    /// <summary>Turns to another person and begins to talk with him.</summary>
    public IEnumerator<Wait> WaitForDialogue(Transform other, string talkAnimationName)
    {
        yield break;
    }

    public void OnAiDied(bool isLoading) { }
}
