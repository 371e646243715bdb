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

    /// <summary>Metres that a move has to rise to count as a step up.</summary>
    private const float LowestStair = 0.01f;

    /// <summary>Where the last physics step began.</summary>
    private Vector3 m_FormerPosition;
    private bool m_WasCarried;

    /// <summary>Something that gives way is before him.</summary>
    private bool m_IsPushing;

    /// <summary>What is left of the way between the two places when he has just stepped onto something.</summary>
    private Vector3 m_Seam;

    /// <summary>
    /// How far the feet are ahead of the view on stairs. A way that is too short for a foothold gets longer there, which would
    /// make the view lurch; so the feet wait for it afterwards.
    /// </summary>
    private Vector3 m_Foothold;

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
    /// step is carried on, with collision, so that the view answers at once. On platforms and ladders and behind what he pushes
    /// he is shown between his last two places, as those things are themselves. A ladder starts and stops him at once, so there
    /// the view also comes after him.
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
            Vector3 own = CarryOn(position);
            m_Seam += own - m_Foothold - place;
            m_Foothold = Vector3.Zero;
        }
        else if (Player.Climb.Active)
        {
            m_Seam += m_SmoothPosition - place;
        }

        m_WasCarried = isCarried;
        m_SmoothPosition = place;
        m_Seam *= MathF.Exp(-Time.Frame / SeamTime);
    }

    private Vector3 CarryOn(Vector3 position)
    {
        Transform.Position = m_SmoothPosition;
        Tread(zt_MathUtility.NaNSafeVector3(m_MoveDirection * Scale));
        Vector3 place = Transform.Position;
        Transform.Position = position;
        if (Vector3.Distance(position, place) > Player.Radius.Get())
        {
            return position;
        }

        // Where the body is held, the short ways of the frames may still find one past the obstacle.
        Vector3 lead = zt_3DUtility.HorizontalVector(place - position);
        float most = zt_3DUtility.HorizontalVector(m_PredictedPos - m_FormerPosition).Length() + MostLead;
        float back = MathF.Max(0f, 1f - (most / lead.Length()));
        if (Vector3.Dot(lead, m_MoveDirection) < 0f)
        {
            // On stairs it is the body that gains by footholds. The view comes after it in time.
            back *= 1f - MathF.Exp(-Time.Frame / SeamTime);
        }

        place -= lead * back;
        return Vector3.Lerp(place, position, Math.Clamp(Time.Frame, 0f, 1f));
    }

    /// <summary>One move of the place that the view follows.</summary>
    private void Tread(Vector3 way)
    {
        Vector3 from = Transform.Position;
        float length = zt_3DUtility.HorizontalVector(way).Length();
        float ahead = m_Foothold.Length();
        if (ahead > 0f && length > 0f)
        {
            float waits = MathF.Min(ahead, length);
            m_Foothold *= 1f - (waits / ahead);
            way -= zt_3DUtility.HorizontalVector(way) * (waits / length);
            length -= waits;
        }

        Player.Move.Send(way);
        Vector3 made = Transform.Position - from;
        float gained = zt_3DUtility.HorizontalVector(made).Length();
        if (gained > length && made.Y > LowestStair)
        {
            m_Foothold += zt_3DUtility.HorizontalVector(made) * (1f - (length / gained));
        }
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
