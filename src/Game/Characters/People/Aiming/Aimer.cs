using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Beside the animator of somebody with a weapon: after the clips it puts the weapon where it points at its target, both hands
/// on it, and turns the head there. States of the animator can forbid that by an <see cref="AimerAllower"/>.
/// </summary>
public sealed class Aimer : Component, IAnimatorGoals
{
    /// <summary>The layer of the animator in whose turn he aims.</summary>
    private const int AimingLayer = 1;

    /// <summary>His look follows the target with a point of its own.</summary>
    [Authored] private LookIKTaret lookTarget = new();

    /// <summary>The bone that carries the weapon.</summary>
    [Authored] private Transform? weaponBone;

    /// <summary>The point at the shoulder round which the weapon turns. It has a <see cref="WeaponIK"/>.</summary>
    [Authored] private Transform? targetWeaponPosition;

    /// <summary>Metres a second of the point that he looks at.</summary>
    [Authored] private float lookMoveSpeed = 4f;
    [Authored] private float bodyWeightChangeSpeed = 3f;

    private Animator? animator;
    private WeaponIK? weapon;
    private float bodyWeight = 1f;
    private float totalWeight = 1f;
    private int count;
    private int posedIn;

    public Transform? Target { get; set; }

    /// <summary>Parts of the way in a second by which the weapon comes to its target.</summary>
    public float TotalWeightChangeSpeed { get; set; } = 3f;

    /// <summary>Whether the weapon may be aimed. Each false is counted, and has to be taken back by a true.</summary>
    public bool Allowed
    {
        get => count == 0;
        set => count += value ? -1 : 1;
    }

    private bool CanAim => count == 0 && weapon != null && weaponBone != null && Target != null && weapon.HasProvider;

    public void OnSetGoals(Animator animator, int layer)
    {
        if (layer == AimingLayer)
        {
            posedIn = Time.FrameNumber;
            Point();
            UpdatePositions(boneOnly: false);
        }
    }

    /// <summary>Puts the weapon to its place, and, unless only that is wanted, sets the goals for hands and head.</summary>
    public void UpdatePositions(bool boneOnly)
    {
        if (!CanAim)
        {
            return;
        }

        float share = Math.Clamp(totalWeight, 0f, 1f);
        weaponBone!.SetPose(
            Vector3.Lerp(weaponBone.Position, weapon!.WeaponPosition, share),
            Quaternion.Slerp(weaponBone.Rotation, weapon.WeaponOrientation, share));
        if (!boneOnly)
        {
            weapon.LeftHand.SetToAnimator(Limb.LeftHand, animator, share);
            weapon.RightHand.SetToAnimator(Limb.RightHand, animator, share);
            lookTarget.SetToAnimator(animator, bodyWeight * share);
        }
    }

    protected override void OnCreated()
    {
        animator = Entity.Get<Animator>();
        weapon = targetWeaponPosition.IfExists()?.Entity.Get<WeaponIK>();
    }

    protected override void OnEnabled()
    {
        UpdateManager.RegisterUpdateHandler(ChangeWeights);
        UpdateManager.RegisterLateUpdateHandler(HoldWeapon);
    }

    protected override void OnDisabled()
    {
        UpdateManager.UnregisterUpdateHandler(ChangeWeights);
        UpdateManager.UnregisterLateUpdateHandler(HoldWeapon);
        if (!Entity.IsActive)
        {
            // The animator forgets its states, too, and nobody takes back their bans.
            count = 0;
        }
    }

    private static float Approach(float from, float to, float step)
    {
        return from < to ? MathF.Min(from + step, to) : MathF.Max(from - step, to);
    }

    private void ChangeWeights()
    {
        float seconds = Time.Frame;
        if (Target != null && lookTarget.lookAtPosition != null)
        {
            Vector3 way = Target.Position - lookTarget.lookAtPosition.Position;
            lookTarget.lookAtPosition.Position += way * MathF.Min(1f, lookMoveSpeed * seconds / MathF.Max(way.Length(), 1e-4f));
        }

        bool isInReach = weapon != null && weapon.AngleAllowsToAim;
        bodyWeight = Approach(bodyWeight, isInReach ? 1f : 0f, seconds * bodyWeightChangeSpeed);
        totalWeight = Approach(totalWeight, count == 0 && Target != null ? 1f : 0f, seconds * TotalWeightChangeSpeed);
    }

    private void Point()
    {
        if (weapon != null)
        {
            weapon.Target = Target;
            if (count == 0)
            {
                weapon.UpdateAimer();
            }
        }
    }

    /// <summary>
    /// The trunk has turned since the weapon was put to its place. And nobody poses a body that isn't seen, but it can still
    /// shoot.
    /// </summary>
    private void HoldWeapon()
    {
        if (animator == null || !animator.IsLive)
        {
            return;
        }

        if (posedIn != Time.FrameNumber)
        {
            Point();
        }

        UpdatePositions(boneOnly: true);
    }
}
