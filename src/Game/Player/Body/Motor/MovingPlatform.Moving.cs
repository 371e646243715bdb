/*
 * Moves and turns the platform by one step and measures what came of it. OnStep lets UpdatePath
 * choose the leg, then calls UpdateMovement, UpdateRotation and UpdateVelocity in that order: the
 * turn may depend on the distance left after the move, and the measuring needs the finished pose.
 * Several modes share the clock m_MoveTime, which GoToNextWaypoint sets back to 0 for each leg.
 * The measured speeds decide how hard players are pushed and whether a trip begins with the start
 * sound.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class MovingPlatform
{
    /// <summary>Metres a step, or how fast the curve of the movement is run through.</summary>
    public float MoveSpeed = 0.1f;
    public MovementInterpolationMode MoveInterpolationMode;

    /// <summary>Share of the turn that is made in each step, for "CustomEaseOut".</summary>
    public float RotationEaseAmount = 0.1f;

    /// <summary>Degrees a step about its own axes, for "CustomRotate".</summary>
    public Vector3 RotationSpeed;
    public RotateInterpolationMode RotationInterpolationMode;

    private static readonly Curve m_EaseInOutCurve = Curve.EaseInOut(0f, 0f, 1f, 1f);
    private static readonly Curve m_LinearCurve = Curve.Linear(0f, 0f, 1f, 1f);

    /// <summary>How far the present leg has come, by its own clock.</summary>
    private float m_MoveTime;
    private Vector3 m_PrevPos;
    private Vector3 m_PrevAngle;
    private float m_PhysicsCurrentRotationVelocity;

    public enum MovementInterpolationMode
    {
        EaseInOut = 0,
        EaseIn = 1,
        EaseOut = 2,
        /// <summary>
        /// Covers the same share of the remaining way in each step, a quarter of MoveSpeed: 0.1
        /// gives 2.5 percent.
        /// </summary>
        EaseOut2 = 3,
        Slerp = 4,
        /// <summary>
        /// Keeps a steady pace of MoveSpeed metres a step, whatever distance is left.
        /// </summary>
        Lerp = 5,
    }

    public enum RotateInterpolationMode
    {
        /// <summary>The turn ends with the leg.</summary>
        SyncToMovement = 0,
        EaseOut = 1,
        CustomEaseOut = 2,

        /// <summary>Turns for ever.</summary>
        CustomRotate = 3,
    }

    /// <summary>Metres that the last step has made.</summary>
    public float PhysicsCurrentMoveVelocity { get; private set; }

    private static Vector3 TurnTowards(Vector3 from, Vector3 to, float share)
    {
        return new Vector3(Angles.Lerp(from.X, to.X, share), Angles.Lerp(from.Y, to.Y, share), Angles.Lerp(from.Z, to.Z, share));
    }

    /// <summary>
    /// Lands exactly on the target once that is within one step, which also keeps a distance of 0
    /// out of the division. With 5 metres to go and a length of 0.1, the share is 0.02.
    /// </summary>
    private static Vector3 MoveTowards(Vector3 from, Vector3 to, float length)
    {
        float distance = Vector3.Distance(from, to);
        return distance <= length ? to : from + ((to - from) * (length / distance));
    }

    private void UpdateMovement()
    {
        if (m_Waypoints.Count < 2)
        {
            return;
        }

        Vector3 from = Transform.Position;
        Vector3 to = m_CurrentTargetPosition;
        // The blends start from the present position, not from the start of the leg, so a share
        // applies to what is left: at an m_MoveTime of 0.1, EaseOut covers a tenth of the
        // remaining way. Nothing stops the clock at 1 on a long leg, hence the clamping.
        Transform.Position = zt_MathUtility.NaNSafeVector3(MoveInterpolationMode switch
        {
            MovementInterpolationMode.EaseInOut => Vector3.Lerp(from, to, Clamp(m_EaseInOutCurve.Evaluate(m_MoveTime))),
            MovementInterpolationMode.EaseIn => MoveTowards(from, to, m_MoveTime),
            MovementInterpolationMode.EaseOut => Vector3.Lerp(from, to, Clamp(m_LinearCurve.Evaluate(m_MoveTime))),
            MovementInterpolationMode.EaseOut2 => Vector3.Lerp(from, to, Clamp(MoveSpeed * 0.25f)),
            MovementInterpolationMode.Slerp => zt_3DUtility.Slerp(from, to, m_LinearCurve.Evaluate(m_MoveTime)),
            _ => MoveTowards(from, to, MoveSpeed),
        });
    }

    private void UpdateRotation()
    {
        Vector3 angles = Transform.EulerAngles;
        // The number of places isn't checked here, so CustomRotate also turns a platform that has
        // no path.
        switch (RotationInterpolationMode)
        {
            case RotateInterpolationMode.SyncToMovement when m_Moving:
                // Blends from the angle at the start of the leg: with 2.5 of 10 metres left, the
                // share is 0.75. A leg without length counts as finished and takes the target
                // angle at once.
                float left = m_TravelDistance > 0f ? GetDistanceLeft() / m_TravelDistance : 0f;
                angles = TurnTowards(m_OriginalAngle, m_CurrentTargetAngle, 1f - left);
                break;
            case RotateInterpolationMode.EaseOut:
                angles = TurnTowards(angles, m_CurrentTargetAngle, m_LinearCurve.Evaluate(m_MoveTime));
                break;
            case RotateInterpolationMode.CustomEaseOut:
                angles = TurnTowards(angles, m_CurrentTargetAngle, RotationEaseAmount);
                break;
            case RotateInterpolationMode.CustomRotate:
                // Multiplying on the right turns about the platform's own axes; normalizing keeps
                // rounding errors from piling up over many steps.
                Transform.Rotation = Quaternion.Normalize(Transform.Rotation * Angles.ToRotation(RotationSpeed));
                return;
            default:
                return;
        }

        Transform.EulerAngles = zt_MathUtility.NaNSafeVector3(angles);
    }

    private void UpdateVelocity()
    {
        // Advances after the move, so the first step of a leg still sees 0. With a MoveSpeed of
        // 0.1 and a time scale of 1 it gains 0.001 a step.
        m_MoveTime += MoveSpeed * 0.01f * zt_TimeUtility.AdjustedTimeScale;
        PhysicsCurrentMoveVelocity = Vector3.Distance(m_PrevPos, Transform.Position);
        Vector3 angles = Transform.EulerAngles;
        m_PhysicsCurrentRotationVelocity = new Vector3(
            Angles.Difference(m_PrevAngle.X, angles.X),
            Angles.Difference(m_PrevAngle.Y, angles.Y),
            Angles.Difference(m_PrevAngle.Z, angles.Z)).Length();
        RememberPose();
    }

    /// <summary>
    /// OnStarted calls this too, after putting the platform at its first place, so that this jump
    /// isn't measured as speed.
    /// </summary>
    private void RememberPose()
    {
        m_PrevPos = Transform.Position;
        m_PrevAngle = Transform.EulerAngles;
    }

    private static float Clamp(float share) => Math.Clamp(share, 0f, 1f);
}
