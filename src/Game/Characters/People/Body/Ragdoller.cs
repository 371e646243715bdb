using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;
using Emberwold.Vantrel;

namespace Emberwold;

/// <summary>
/// Has somebody who was hit stagger: for a moment his limbs are loose and slow, then they come back to where they were, and his
/// movements go on. Who dies meanwhile falls as any other.
/// </summary>
public sealed class Ragdoller : Component, IAiDeathHandler
{
    /// <summary>Seconds of the way back, of which short staggers only go a part.</summary>
    private const float ReturnTime = 0.5f;

    private static readonly (float Low, float High, float Swing1, float Swing2) s_open =
        (float.NegativeInfinity, float.PositiveInfinity, float.PositiveInfinity, float.PositiveInfinity);

    [Authored] private float dragToBeSet = 4f;
    [Authored] private float anglularDragToBeSet = 4f;

    /// <summary>Metres and radians a second that no limb exceeds.</summary>
    [Authored] private float maxLinearSpeed = 0.5f;
    [Authored] private float maxAngularSpeed = 0.5f;

    /// <summary>The limb that is thrown back, and how hard, in newton seconds.</summary>
    [Authored] private RigidBody? hitLimb;
    [Authored] private float hitForce;

    /// <summary>Colliders that would push the loose limbs away, and become triggers.</summary>
    [Authored] private List<Collider> collidersToBeSetTrigger = new();

    private RigidBody[] bodies = [];
    private BodyJoint[] joints = [];
    private (float Drag, float AngularDrag)[] drags = [];
    private (float Low, float High, float Swing1, float Swing2)[] limits = [];
    private (Vector3 Position, Quaternion Rotation)[] poses = [];
    private (Vector3 Position, Quaternion Rotation)[] loosePoses = [];
    private Animator? animator;
    private Routine? staggerProcess;
    private bool isStaggering;

    /// <summary>Lets him stagger for so many seconds, unless he does already.</summary>
    public void TurnOn(float time)
    {
        if (!isStaggering && IsLive)
        {
            staggerProcess = StartRoutine(DoStagger(time));
        }
    }

    public IEnumerator<Wait> DoStagger(float time)
    {
        SetLoose(true);
        if (hitLimb != null)
        {
            float aside = Chance.Effects.Between(-0.5f, 0.5f);
            hitLimb.AddImpulse(((Transform.Right * aside) - Transform.Forward) * hitForce);
        }

        yield return Wait.Seconds(time * 0.5f);

        for (int i = 0; i < bodies.Length; i++)
        {
            bodies[i].IsKinematic = true;
            loosePoses[i] = (bodies[i].Transform.Position, bodies[i].Transform.Rotation);
        }

        for (float passed = 0f; passed < time * 0.5f; passed += Time.Frame)
        {
            PutBack(MathF.Min(passed / ReturnTime, 1f));
            yield return Wait.NextFrame;
        }

        SetLoose(false);
    }

    /// <summary>His limbs stay loose, and weigh and bend as they should.</summary>
    public void OnAiDied(bool isLoading)
    {
        if (isStaggering)
        {
            isStaggering = false;
            StopRoutine(staggerProcess);
            SetForces(false);
        }
    }

    protected override void OnStarted()
    {
        animator = Entity.Get<Animator>();
        List<RigidBody> limbs = Entity.GetAllInChildren<RigidBody>();
        limbs.RemoveAll(limb => limb.Entity == Entity);
        bodies = [.. limbs];
        joints = [.. Entity.GetAllInChildren<BodyJoint>()];
        drags = new (float, float)[bodies.Length];
        poses = new (Vector3, Quaternion)[bodies.Length];
        loosePoses = new (Vector3, Quaternion)[bodies.Length];
        limits = Array.ConvertAll(joints, static joint => (joint.LowTwist, joint.HighTwist, joint.Swing1, joint.Swing2));
    }

    protected override void OnEnabled() => UpdateManager.RegisterFixedUpdateHandler(SlowDown);

    /// <summary>Switched off in the middle of it, he begins anew as if nothing had been.</summary>
    protected override void OnDisabled()
    {
        UpdateManager.UnregisterFixedUpdateHandler(SlowDown);
        if (isStaggering && !Entity.IsActive)
        {
            Array.ForEach(bodies, static body => body.IsKinematic = true);
            SetLoose(false);
        }
    }

    private void SetLoose(bool isLoose)
    {
        isStaggering = isLoose;
        if (animator != null)
        {
            animator.ComponentEnabled = !isLoose;
        }

        for (int i = 0; i < bodies.Length && isLoose; i++)
        {
            poses[i] = (bodies[i].Transform.Position, bodies[i].Transform.Rotation);
            drags[i] = (bodies[i].Drag, bodies[i].AngularDrag);
            bodies[i].IsKinematic = false;
        }

        SetForces(isLoose);
    }

    private void SetForces(bool isLoose)
    {
        foreach (Collider collider in collidersToBeSetTrigger)
        {
            collider.IsTrigger = isLoose;
        }

        for (int i = 0; i < joints.Length; i++)
        {
            (joints[i].LowTwist, joints[i].HighTwist, joints[i].Swing1, joints[i].Swing2) = isLoose ? s_open : limits[i];
        }

        for (int i = 0; i < bodies.Length; i++)
        {
            bodies[i].UseGravity = !isLoose;
            (bodies[i].Drag, bodies[i].AngularDrag) = isLoose ? (dragToBeSet, anglularDragToBeSet) : drags[i];
        }
    }

    private void SlowDown()
    {
        if (!isStaggering)
        {
            return;
        }

        foreach (RigidBody body in bodies)
        {
            body.Velocity = Limit(body.Velocity, maxLinearSpeed);
            body.AngularVelocity = Limit(body.AngularVelocity, maxAngularSpeed);
        }

        static Vector3 Limit(Vector3 speed, float most) => speed.Length() > most ? Vector3.Normalize(speed) * most : speed;
    }

    /// <summary>Limbs above come before those that hang on them.</summary>
    private void PutBack(float share)
    {
        for (int i = 0; i < bodies.Length; i++)
        {
            (Vector3 from, Quaternion fromTurn) = loosePoses[i];
            (Vector3 to, Quaternion toTurn) = poses[i];
            bodies[i].Transform.SetPose(Vector3.Lerp(from, to, share), Quaternion.Slerp(fromTurn, toTurn, share));
        }
    }
}
