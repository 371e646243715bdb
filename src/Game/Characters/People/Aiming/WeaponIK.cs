using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// On the point at a person's shoulder round which his weapon turns. Its forward axis goes to the target, as far as an arm can,
/// and the weapon lies to it as its <see cref="WeaponIKProvider"/> says.
/// </summary>
public sealed class WeaponIK : Component
{
    /// <summary>Where his hands and elbows have to be; they hang on what carries the weapon.</summary>
    [Authored] private Transform? leftHand;
    [Authored] private Transform? rightHand;
    [Authored] private Transform? leftHint;
    [Authored] private Transform? rightHint;

    /// <summary>Where the animation clips hold the weapon's butt.</summary>
    [Authored] private Transform? buttTarget;

    /// <summary>The part of the way to the target in a second; so much above 1 that it is there within some frames.</summary>
    [Authored] private float aimSpeed = 30f;

    /// <summary>Degrees from straight ahead.</summary>
    [Authored] private float maxAimAngle = 45f;

    private WeaponIKProvider? provider;
    private Quaternion initialRotation;

    public Transform? Target { get; set; }

    public WeaponIKProvider? Provider => provider;

    public bool HasProvider => provider != null && provider.weaponOrientation != null;

    public IKTarget LeftHand { get; private set; } = new();

    public IKTarget RightHand { get; private set; } = new();

    public Quaternion WeaponOrientation => Transform.Rotation * provider!.weaponOrientation.LocalRotation;

    public Vector3 WeaponPosition => Transform.PointToWorld(provider!.weaponOrientation.LocalPosition);

    /// <summary>The target lies no farther aside than he can turn the weapon.</summary>
    public bool AngleAllowsToAim
    {
        get
        {
            if (Target == null)
            {
                return false;
            }

            Quaternion ahead = Transform.Parent!.Rotation * initialRotation;
            return Angles.Between(ahead, Angles.Look(Target.Position - Transform.Position)) <= maxAimAngle;
        }
    }

    public void UpdateAimer()
    {
        if (buttTarget != null)
        {
            Transform.Position = buttTarget.Position;
        }

        if (Target == null)
        {
            return;
        }

        Quaternion wanted = Angles.Look(Target.Position - Transform.Position);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, wanted, MathF.Min(1f, Time.Frame * aimSpeed));
        Quaternion turned = Transform.LocalRotation;
        float angle = Angles.Between(initialRotation, turned);
        if (angle > maxAimAngle)
        {
            Transform.LocalRotation = Quaternion.Slerp(initialRotation, turned, maxAimAngle / angle);
        }
    }

    protected override void OnCreated() => initialRotation = Transform.LocalRotation;

    /// <summary>His weapon may have been put into his hands only now.</summary>
    protected override void OnStarted() => StartRoutine(FindProvider());

    private IEnumerator<Wait> FindProvider()
    {
        yield return Wait.NextFrame;
        provider = Transform.Parent!.Entity.GetInChildren<WeaponIKProvider>(includeInactive: true);
        if (provider != null)
        {
            LeftHand = provider.leftHand.CloneWithDifferentTransforms(leftHand, leftHint);
            RightHand = provider.rightHand.CloneWithDifferentTransforms(rightHand, rightHint);
        }
    }
}
