using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    protected float m_CurrentAntiBumpOffset;

    /// <summary>Where the step would end if nothing were in the way.</summary>
    protected Vector3 m_PredictedPos;

    private static float Scale => Delta * Time.Scale;

    /// <summary>One move of the body by all that drives it, then a look at what it stands on.</summary>
    protected override void FixedMove()
    {
        m_MoveDirection = m_ExternalForce + m_MotorThrottle + new Vector3(0f, m_FallSpeed, 0f);
        HugGround();
        Vector3 way = zt_MathUtility.NaNSafeVector3(m_MoveDirection * Scale);
        m_PredictedPos = Transform.Position + way;
        bool isCarried = m_Platform != null && m_PositionOnPlatform != Vector3.Zero;
        if (isCarried)
        {
            Player.Move.Send(m_Platform!.PointToWorld(m_PositionOnPlatform) - Transform.Position);
        }

        Player.Move.Send(way);
        if (Player.Dead.Active)
        {
            Player.InputMoveVector.Set(Vector2.Zero);
            return;
        }

        StoreGroundInfo();
        FindCeiling();
        if (m_GroundHitTransform == null && m_LastGroundHitTransform != null)
        {
            LeaveGround();
        }
    }

    protected override void UpdatePlatformMove()
    {
        base.UpdatePlatformMove();
        if (m_Platform != null)
        {
            m_SmoothPosition = Transform.Position;
        }
    }

    /// <summary>
    /// Carries the motion of the last physics step on through this frame, with collision, so that the view glides at every
    /// frame rate. The body itself stays where the step has left it.
    /// </summary>
    protected virtual void SmoothMove()
    {
        if (Time.Scale == 0f)
        {
            return;
        }

        Vector3 fixedPosition = Transform.Position;
        Transform.Position = m_SmoothPosition;
        Player.Move.Send(zt_MathUtility.NaNSafeVector3(m_MoveDirection * Scale));
        m_SmoothPosition = Transform.Position;
        Transform.Position = fixedPosition;
        bool hasPlatformMoved = m_Platform != null && m_Platform.Position != m_LastPlatformPos;
        if (hasPlatformMoved || Vector3.Distance(fixedPosition, m_SmoothPosition) > Player.Radius.Get())
        {
            m_SmoothPosition = fixedPosition;
        }

        m_SmoothPosition = Vector3.Lerp(m_SmoothPosition, fixedPosition, Math.Clamp(Time.Frame, 0f, 1f));
    }

    /// <summary>Presses the body onto the ground, so that it doesn't fly off at every step and slope on the way down.</summary>
    private void HugGround()
    {
        m_CurrentAntiBumpOffset = 0f;
        if (Grounded && m_MotorThrottle.Y <= 0.001f)
        {
            float speed = zt_3DUtility.HorizontalVector(m_MoveDirection).Length();
            m_CurrentAntiBumpOffset = MathF.Max(Player.StepOffset.Get(), speed);
            m_MoveDirection.Y -= m_CurrentAntiBumpOffset;
        }
    }

    private void LeaveGround()
    {
        if (m_Platform != null && m_PositionOnPlatform != Vector3.Zero)
        {
            AddForce(m_Platform.Position - m_LastPlatformPos);
            m_Platform = null;
        }

        if (m_CurrentAntiBumpOffset != 0f)
        {
            var back = new Vector3(0f, m_CurrentAntiBumpOffset, 0f);
            Player.Move.Send(back * Scale);
            m_PredictedPos += back * Scale;
            m_MoveDirection += back;
        }
    }
}
