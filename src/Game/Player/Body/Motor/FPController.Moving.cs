using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    protected float m_CurrentAntiBumpOffset;

    /// <summary>Where the step would end if nothing were in the way.</summary>
    protected Vector3 m_PredictedPos;

    private const float SeamTime = 0.1f;

    /// <summary>Metres that the view may get ahead of the body, besides the way of a step.</summary>
    private const float MostLead = 0.05f;

    /// <summary>Where the last physics step began.</summary>
    private Vector3 m_FormerPosition;
    private bool m_WasCarried;

    /// <summary>Something that gives way is before him.</summary>
    private bool m_IsPushing;

    /// <summary>What is left of the way between the two places when he has just stepped onto something.</summary>
    private Vector3 m_Seam;

    private static float Scale => Delta * Time.Scale;

    /// <summary>One move of the body by all that drives it, then a look at what it stands on.</summary>
    protected override void FixedMove()
    {
        m_FormerPosition = Transform.Position;
        m_IsPushing = false;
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

    protected override void UpdatePlatformRotation()
    {
        if (m_Platform != null)
        {
            base.UpdatePlatformRotation();
        }
    }

    /// <summary>
    /// Finds the place for the view in this frame, which lies between two physics steps. On his own feet the motion of the last
    /// step is carried on, with collision, so that the view answers at once. On platforms and ladders and behind what he pushes he
    /// is shown between his last two places, as those things are themselves.
    /// </summary>
    protected virtual void SmoothMove()
    {
        if (Time.Scale == 0f)
        {
            return;
        }

        Vector3 position = Transform.Position;
        bool isCarried = m_Platform != null || m_IsPushing || Player.Climb.Active;
        Vector3 place = isCarried
            ? Vector3.Lerp(m_FormerPosition, position, Entity.World.Clock.StepShare)
            : CarryOn(position);
        if (isCarried && !m_WasCarried)
        {
            m_Seam += CarryOn(position) - place;
        }

        m_WasCarried = isCarried;
        m_SmoothPosition = place;
        m_Seam *= MathF.Exp(-Time.Frame / SeamTime);
    }

    private Vector3 CarryOn(Vector3 position)
    {
        Transform.Position = m_SmoothPosition;
        Player.Move.Send(zt_MathUtility.NaNSafeVector3(m_MoveDirection * Scale));
        Vector3 place = Transform.Position;
        Transform.Position = position;
        if (Vector3.Distance(position, place) > Player.Radius.Get())
        {
            return position;
        }

        // Where the body is held, the short ways of the frames may still find one past the obstacle.
        Vector3 lead = zt_3DUtility.HorizontalVector(place - position);
        float most = zt_3DUtility.HorizontalVector(m_PredictedPos - m_FormerPosition).Length() + MostLead;
        place -= lead * MathF.Max(0f, 1f - (most / lead.Length()));
        return Vector3.Lerp(place, position, Math.Clamp(Time.Frame, 0f, 1f));
    }

    /// <summary>Presses the body onto the ground, so that it doesn't fly off at every step and slope on the way down.</summary>
    private void HugGround()
    {
        m_CurrentAntiBumpOffset = 0f;
        if (Grounded && m_MotorThrottle.Y <= 0.001f && !Player.Climb.Active)
        {
            float speed = zt_3DUtility.HorizontalVector(m_MoveDirection).Length();
            m_CurrentAntiBumpOffset = MathF.Max(Player.StepOffset.Get(), speed);
            m_MoveDirection.Y -= m_CurrentAntiBumpOffset;
        }
    }

    private void LeaveGround()
    {
        if (m_Platform != null)
        {
            if (m_PositionOnPlatform != Vector3.Zero)
            {
                // The platform's last step becomes his own momentum.
                AddForce(m_Platform.Position - m_LastPlatformPos);
            }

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
