/*
 * Slides the player down steep ground and reports when he has lost control. UpdateSliding judges
 * the ground angle, lets SlideDown add the force, and passes changes of the slide state to the
 * player. The slide speed lasts between steps, and a hard landing can set it in DeflectDownForce.
 * UpdateOutOfControl also reads the fast slide flag.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    /// <summary>Degrees. The player slides down steeper ground.</summary>
    public float PhysicsSlopeSlideLimit = 30f;
    public float PhysicsSlopeSlidiness = 0.15f;

    protected bool m_Slide;

    /// <summary>Slides down what is too steep to stand on, and can't help it.</summary>
    protected bool m_SlideFast;

    /// <summary>The height at the last step of a fast slide.</summary>
    protected float m_SlideFallSpeed;
    protected float m_OnSteepGroundSince;
    protected float m_SlopeSlideSpeed;

    protected virtual void UpdateSliding()
    {
        bool wasSliding = m_Slide;
        bool wasSlidingFast = m_SlideFast;
        m_Slide = Grounded && GroundAngle > PhysicsSlopeSlideLimit;
        if (m_Slide)
        {
            SlideDown();
        }
        else
        {
            m_SlideFast = false;
            m_OnSteepGroundSince = 0f;
            // In the air the speed is kept, so a slide broken by a short hop goes on at its pace.
            m_SlopeSlideSpeed = Grounded ? 0f : m_SlopeSlideSpeed;
        }

        if (m_MotorThrottle != Vector3.Zero)
        {
            // Own motion only hides the slide state; the force from SlideDown has already been
            // added.
            m_Slide = false;
        }

        if (m_SlideFast)
        {
            m_SlideFallSpeed = Transform.Position.Y;
        }
        else if (wasSlidingFast && !Grounded)
        {
            // Leaving the ground, he falls on at the rate of the slide: from a height of 10 to 9.9
            // gives a fall speed of -0.1.
            m_FallSpeed = Transform.Position.Y - m_SlideFallSpeed;
        }

        if (m_Slide != wasSliding)
        {
            Player.SetState(PlayerStates.Slide, m_Slide);
        }
    }

    private void SlideDown()
    {
        float time = zt_TimeUtility.AdjustedTimeScale;
        float slowest = PhysicsSlopeSlidiness * 0.01f;
        if (GroundAngle <= Player.SlopeLimit.Get())
        {
            m_SlideFast = false;
            m_OnSteepGroundSince = 0f;
            // On ground he can still stand on, a faster slide dies down towards the slowest speed.
            m_SlopeSlideSpeed = zt_MathUtility.SnapToZero(MathF.Max(m_SlopeSlideSpeed, slowest)) / (1f + (time * 0.05f));
        }
        else
        {
            m_SlideFast |= m_SlopeSlideSpeed > 0.01f;
            float now = (float)Time.Now;
            // Zero means that the time on steep ground hasn't begun. The gain below grows with
            // that time, so the slide speeds up more the longer it lasts.
            m_OnSteepGroundSince = m_OnSteepGroundSince == 0f ? now : m_OnSteepGroundSince;
            m_SlopeSlideSpeed += slowest * (now - m_OnSteepGroundSince) * 0.125f * time;
            m_SlopeSlideSpeed = MathF.Max(slowest, m_SlopeSlideSpeed);
        }

        // Points down the slope, with a length equal to the sine of its angle: 0.5 at 30 degrees,
        // so steeper ground pulls harder.
        Vector3 downhill = Vector3.Cross(Vector3.Cross(m_GroundHit.Normal, -Vector3.UnitY), m_GroundHit.Normal);
        AddForce(downhill * (m_SlopeSlideSpeed * time));
    }

    private void UpdateOutOfControl()
    {
        if (m_ExternalForce.Length() > 0.2f || m_FallSpeed < -0.2f || m_SlideFast)
        {
            Player.OutOfControl.Start();
        }
        else if (Player.OutOfControl.Active)
        {
            Player.OutOfControl.Stop();
        }
    }
}
