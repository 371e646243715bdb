/*
 * Turns contacts into changes of the controller's forces. FixedMove supplies the predicted
 * position and the ceiling hit, so it has to run before UpdateCollisions, which compares the
 * prediction with where the body really ended and redirects the forces that were stopped. Landings
 * may start a slide, ceilings end the rise, and walls turn external and queued soft forces along
 * their surface. Touches reported by a move push loose bodies on the way.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    /// <summary>0 to 1: how far a push is thrown back by a wall instead of turning along it.</summary>
    public float PhysicsWallBounce;
    public float PhysicsWallFriction;

    protected bool m_HeadContact;
    protected CastHit m_CeilingHit;
    protected CastHit m_WallHit;
    protected TerrainCollider? m_CurrentTerrain;

    protected override float OwnSpeed => zt_3DUtility.HorizontalVector(m_MoveDirection).Length() * 30f;

    protected override void OnMessage_Move(Vector3 direction)
    {
        base.OnMessage_Move(direction);
        foreach (ref readonly BodyTouch touch in CharacterController.Touches)
        {
            OnBodyContact(touch);
        }
    }

    /// <summary>Pushes what stands in the way.</summary>
    protected virtual void OnBodyContact(in BodyTouch touch)
    {
        if (touch.Collider.Body.IfExists() is not { IsKinematic: false } body || touch.Collider.Entity.Layer == zt_Layer.Debris)
        {
            return;
        }

        // Set even when the interval below holds back the push, because SmoothMove reads it to
        // choose how the view follows. Contacts with a vertical move direction, such as standing
        // on the body, don't count.
        m_IsPushing |= touch.MoveDirection.Y == 0f;
        float now = (float)Time.Now;
        // One timer serves all bodies, so with a positive interval only the first of several
        // touches in a move gets a push.
        if (now >= m_NextAllowedPushTime)
        {
            m_NextAllowedPushTime = now + PhysicsPushInterval;
            PushRigidbody(body, touch.MoveDirection, touch.Point);
        }
    }

    protected override void UpdateCollisions()
    {
        base.UpdateCollisions();
        Vector3 position = Transform.Position;
        if (m_OnNewGround)
        {
            if (m_WasFalling)
            {
                // Has to come before the throttle is cleared, and uses the impact of the fall that
                // just ended. Clearing the hold counters makes the next jump wait out its delay
                // again.
                DeflectDownForce();
                m_MotorThrottle.Y = 0f;
                m_SmoothPosition.Y = position.Y;
                m_MotorJumpForceHoldSkipFrames = 0;
                m_MotorJumpForceAcc = 0f;
            }

            StepOnto(m_GroundHitTransform!);
        }

        // Ending lower than predicted isn't enough: without an upward force there is nothing to
        // deflect.
        if (m_PredictedPos.Y > position.Y && (m_ExternalForce.Y > 0f || m_MotorThrottle.Y > 0f))
        {
            DeflectUpForce();
        }

        // Only forces are turned; along walls the body slides by itself.
        bool isBlocked = m_PredictedPos.X != position.X || m_PredictedPos.Z != position.Z;
        if (isBlocked && m_ExternalForce != Vector3.Zero)
        {
            DeflectHorizontalForce();
        }
    }

    /// <summary>A hard landing on steep ground begins a slide; from a wall the body bounces off.</summary>
    protected virtual void DeflectDownForce()
    {
        if (GroundAngle > PhysicsSlopeSlideLimit)
        {
            // An impact of 0.2 at normal time gives 0.05. That is above the 0.01 at which
            // SlideDown turns to a fast slide on ground beyond the slope limit.
            m_SlopeSlideSpeed = m_FallImpact * Time.Scale * 0.25f;
        }

        if (GroundAngle > 85f)
        {
            m_MotorThrottle += zt_3DUtility.HorizontalVector(m_GroundHit.Normal * m_FallImpact);
            m_Grounded = false;
        }
    }

    /// <summary>A push into the ceiling goes on along it. What is left of it knocks the head.</summary>
    protected virtual void DeflectUpForce()
    {
        if (!m_HeadContact)
        {
            return;
        }

        // For a unit normal this is the upward direction with its part along the normal removed. A
        // flat ceiling gives zero, so the whole impact reaches the head. A normal of (0.6, -0.8,
        // 0) gives (0.48, 0.36, 0), of length 0.6: without friction, an impact of 0.1 leaves 0.04
        // for the head.
        Vector3 along = Vector3.Cross(Vector3.Cross(m_CeilingHit.Normal, Vector3.UnitY), m_CeilingHit.Normal);
        float impact = m_MotorThrottle.Y + m_ExternalForce.Y;
        Vector3 rest = along * (impact * (1f - PhysicsWallFriction));
        impact -= rest.Length();
        // Below normal speed AddForce divides by the time scale, and this factor cancels that.
        AddForce(rest * Time.Scale);
        // Cleared after AddForce, so the upward part of the force just added goes too and its
        // sideways part remains.
        m_ExternalForce.Y = 0f;
        m_MotorThrottle.Y = 0f;
        m_FallSpeed = 0f;
        // The sign of the impact tells the side, negative for left. A flat ceiling has no side, so
        // chance picks one.
        float side = Transform.DirectionToLocal(along).X;
        bool isToTheLeft = side < 0f || (side == 0f && Chance.Share < 0.5f);
        Player.HeadImpact.Send(isToTheLeft ? -impact : impact);
    }

    /// <summary>A push into a wall goes on along it.</summary>
    protected virtual void DeflectHorizontalForce()
    {
        float height = Transform.Position.Y;
        // Both ends are brought to the present height, so the cast below is level and a fall or
        // climb doesn't count as way.
        Vector3 from = m_PrevPosition with { Y = height };
        Vector3 way = (m_PredictedPos with { Y = height }) - from;
        float length = way.Length();
        if (length == 0f)
        {
            return;
        }

        way /= length;
        float radius = Player.Radius.Get();
        Vector3 bottom = from + new Vector3(0f, radius, 0f);
        // The cast takes the centres of the end spheres. With height 1.8 and radius 0.4 they lie
        // 0.4 and 1.4 above the feet.
        Vector3 top = bottom + new Vector3(0f, Player.Height.Get() - (radius * 2f), 0f);
        if (!Physics.CapsuleCast(
            bottom, top, radius, way, length, out m_WallHit, zt_Layer.Mask.ExternalBlockers, TriggerRule.Ignore))
        {
            return;
        }

        Vector3 along = Vector3.Cross(m_WallHit.Normal, Vector3.UnitY);
        // A vertical normal, as of a floor or ceiling, has no level direction along it, and
        // normalizing zero would give NaN.
        if (along == Vector3.Zero)
        {
            return;
        }

        along = Vector3.Normalize(along);
        // The cross product may point either way along the wall. The side on which the step began
        // decides, so that the force goes on with the motion instead of back.
        if (Vector3.Cross(m_WallHit.Point - Transform.Position, from - Transform.Position).Y > 0f)
        {
            along = -along;
        }

        // A push at 60 degrees to the wall keeps half its strength without friction, and a head-on
        // push keeps none.
        float share = (1f - PhysicsWallFriction) * MathF.Abs(Vector3.Dot(along, way));
        if (PhysicsWallBounce > 0f)
        {
            along = Vector3.Lerp(along, Vector3.Reflect(way, m_WallHit.Normal), Math.Clamp(PhysicsWallBounce, 0f, 1f));
            float bounce = Math.Clamp(PhysicsWallBounce * (1f - PhysicsWallFriction), 0f, 1f);
            // Bounce gives back part of what was lost: a share of 0.5 with a bounce of 0.5 becomes
            // 0.75.
            share += (1f - share) * bounce;
        }

        m_ExternalForce =
            (along * (zt_3DUtility.HorizontalVector(m_ExternalForce).Length() * share)) with { Y = m_ExternalForce.Y };
        // Forces still queued would otherwise press into the wall in later steps. Each place is
        // tested before it is rewritten, so a share of zero empties the whole list.
        for (int i = 0; i < MaxSoftForces && m_SmoothForceFrame[i] != Vector3.Zero; i++)
        {
            m_SmoothForceFrame[i] = along * (m_SmoothForceFrame[i].Length() * share);
        }
    }

    /// <summary>
    /// Looks up from his crouched head. From his feet, round things beside them would count as touched, and what of them hangs
    /// over him wouldn't be seen.
    /// </summary>
    public bool CanStandHere => !Physics.SphereCast(
        Transform.Position + new Vector3(0f, m_CrouchHeight - Player.Radius.Get(), 0f), Player.Radius.Get(), Vector3.UnitY,
        m_NormalHeight - m_CrouchHeight + 0.01f, out _, zt_Layer.Mask.ExternalBlockers, TriggerRule.Ignore);

    /// <summary>Nobody stands up under a low ceiling, nor tries again for a second.</summary>
    protected virtual bool CanStop_Crouch()
    {
        if (CanStandHere)
        {
            return true;
        }

        Player.Crouch.NextAllowedStopTime = (float)Time.Now + 1f;
        return false;
    }

    /// <summary>
    /// Looks only while he rises in the air; otherwise m_HeadContact is false and m_CeilingHit
    /// keeps its old value. The sphere starts centred on the feet, and its top ends 0.01 plus the
    /// skin width above the body's height.
    /// </summary>
    private void FindCeiling()
    {
        float radius = Player.Radius.Get();
        m_HeadContact = !Grounded && Player.Velocity.Get().Y > 0f && Physics.SphereCast(
            Transform.Position, radius, Vector3.UnitY, Player.Height.Get() - (radius - SkinWidth) + 0.01f, out m_CeilingHit,
            zt_Layer.Mask.ExternalBlockers, TriggerRule.Ignore);
    }

    /// <summary>
    /// A ground outside the moving platform layer clears m_Platform, which stops FixedMove from
    /// carrying him along. The angle is taken now so that turning starts from the platform's
    /// present heading.
    /// </summary>
    private void StepOnto(Transform ground)
    {
        m_Platform = m_GroundHit.Collider.Entity.Layer == zt_Layer.MovingPlatform ? ground : null;
        m_LastPlatformAngle = m_Platform == null ? 0f : ground.EulerAngles.Y;
        m_CurrentTerrain = ground.Entity.Get<TerrainCollider>();
    }
}
