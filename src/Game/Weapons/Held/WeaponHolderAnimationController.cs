/*
 * Works in two steps each frame. OnFrame feeds the animator a smoothed speed and whether the
 * player is off the ground, and moves steadiness towards 1 while he zooms or back towards 0.
 * OnLate then uses steadiness to shrink the pose of the sway bone. Between frames, events trigger
 * the landing clip and set isInFireState, which makes OnFrame let the speed run down to 0 during a
 * shot.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Moves arms and weapon as a whole with the player's steps, jumps and landings, beside whatever the weapon's own clips do. Who
/// aims holds them still.
/// </summary>
public sealed class WeaponHolderAnimationController : Component
{
    /// <summary>What is left of the movement while he aims.</summary>
    private const float AimedShare = 0.1f;

    private static readonly int MovementSpeed = AnimatorController.Hash("Movement speed");
    private static readonly int IsNotInIdle = AnimatorController.Hash("Is not in idle");
    private static readonly int IsInAir = AnimatorController.Hash("Is in air");
    private static readonly int Fall = AnimatorController.Hash("Fall");

    /// <summary>Softer landings, of <see cref="PlayerEventHandler.FallImpact"/>, aren't seen.</summary>
    [Authored] private float fallThreshold = 5f;
    [Authored] private float smoothingFactor = 5f;

    /// <summary>The bone that its clips move.</summary>
    [Authored] private Transform? sway;

    private Animator animator = null!;
    private PlayerEventHandler player = null!;
    private bool isInFireState;
    private float steadiness;

    protected override void OnCreated()
    {
        animator = Entity.Get<Animator>()!;
        player = Entity.GetInParents<PlayerEventHandler>()!;
    }

    protected override void OnEnabled()
    {
        player.FallImpact.Send += OnMessage_Fall;
        EventManager.Instance.OnEnterFireState += BeginFire;
        EventManager.Instance.OnExitFireState += EndFire;
        EventManager.Instance.onWeaponTakeOff += NoteWeaponGone;
    }

    protected override void OnDisabled()
    {
        // Taking the last handler off a delegate leaves null, hence the exclamation mark.
        player.FallImpact.Send = (player.FallImpact.Send - OnMessage_Fall)!;
        EventManager.Instance.OnEnterFireState -= BeginFire;
        EventManager.Instance.OnExitFireState -= EndFire;
        EventManager.Instance.onWeaponTakeOff -= NoteWeaponGone;
    }

    protected override void OnFrame()
    {
        FPController body = Player.Instance!.FPController;
        float target = isInFireState ? 0f : body.Velocity.Length(), speed = animator.GetFloat(MovementSpeed);
        // The parameter itself holds the smoothed value, which is read back every frame. With a
        // factor of 5, a frame of 0.02 s covers a tenth of the way; beyond 0.2 s the limit of 1
        // prevents overshooting.
        animator.SetFloat(MovementSpeed, float.Lerp(speed, target, MathF.Min(1f, smoothingFactor * Time.Frame)));
        animator.SetBool(IsInAir, !body.Grounded);
        steadiness = float.Lerp(steadiness, player.Zoom.Active ? 1f : 0f, MathF.Min(1f, 12f * Time.Frame));
    }

    protected override void OnLate()
    {
        if (sway != null && steadiness > 0.001f)
        {
            // Half steady gives 0.55 of the movement, fully steady 0.1.
            float share = float.Lerp(1f, AimedShare, steadiness);
            // Scales what the bone holds now, so it counts on the clips writing a new pose each
            // frame; without that the offset would shrink again and again.
            sway.LocalPosition *= share;
            sway.LocalRotation = Quaternion.Slerp(Quaternion.Identity, sway.LocalRotation, share);
        }
    }

    private void OnMessage_Fall(float strength)
    {
        if (strength >= fallThreshold)
        {
            animator.SetTrigger(Fall);
        }
    }

    private void BeginFire(StateInfo state) => SetFiring(true);

    private void EndFire() => SetFiring(false);

    /// <summary>Its shot is cut off, and doesn't tell its end.</summary>
    private void NoteWeaponGone(Weapon weapon) => EndFire();

    /// <summary>
    /// Keeps the flag and the animator's parameter equal. Ending twice, by the exit event and by
    /// the weapon's removal, does no harm.
    /// </summary>
    private void SetFiring(bool isFiring)
    {
        isInFireState = isFiring;
        animator.SetBool(IsNotInIdle, isFiring);
    }
}
