/*
 * Drives the vertical motor throttle for jumps and free flight. CanStart_Jump decides whether a
 * jump may begin, OnStart_Jump gives the first impulse, and UpdateJump then adds the force of
 * holding and damps it. On foot, m_MotorJumpDone blocks a new jump until the last one has been
 * stopped. UpdateCollisions clears the hold state on landing after a fall.
 */
using Emberwold.Engine;

namespace Emberwold;

public partial class FPController
{
    /// <summary>
    /// Airborne steps that pass before holding counts; the fourth is the first that can add force.
    /// </summary>
    private const int HoldDelay = 3;

    /// <summary>Multiplies the force of jumps; a code of the console sets it.</summary>
    [RunTimeOnly] public float motorJumpForceScaler = 1f;

    /// <summary>The upward throttle that a jump begins with.</summary>
    public float MotorJumpForce = 0.18f;
    public float MotorJumpForceDamping = 0.08f;

    /// <summary>Added in each step while the button is held, so that a long press jumps higher.</summary>
    public float MotorJumpForceHold = 0.003f;
    public float MotorJumpForceHoldDamping = 0.5f;

    protected int m_MotorJumpForceHoldSkipFrames;
    protected float m_MotorJumpForceAcc;
    protected bool m_MotorJumpDone = true;

    protected virtual bool OnValue_MotorJumpDone => m_MotorJumpDone;

    /// <summary>While time stands still nobody jumps: the force would have no end.</summary>
    protected virtual bool CanStart_Jump()
    {
        bool canPushOff = Grounded && m_MotorJumpDone && GroundAngle <= Player.SlopeLimit.Get();
        return Time.Scale > 0f && (MotorFreeFly || canPushOff);
    }

    protected virtual void OnStart_Jump()
    {
        m_MotorJumpDone = false;
        // A start in mid-flight gets no impulse, since UpdateJumpForceFree lifts him, but the jump
        // is already marked as not done.
        if ((MotorFreeFly && !Grounded) || Time.Scale <= 0f)
        {
            return;
        }

        // FixedMove multiplies the way by the time scale, so the force is divided by it here: at
        // half speed 0.18 becomes 0.36.
        m_MotorThrottle.Y = MotorJumpForce / Time.Scale * motorJumpForceScaler;
        m_SmoothPosition.Y = Transform.Position.Y;
    }

    protected virtual void OnStop_Jump() => m_MotorJumpDone = true;

    protected virtual void UpdateJump()
    {
        if (m_HeadContact)
        {
            Player.Jump.Stop(1f);
        }

        if (MotorFreeFly)
        {
            UpdateJumpForceFree();
        }
        else
        {
            UpdateJumpForceWalk();
        }

        // The gathered force is added before it is damped. At normal speed and default values the
        // first held step adds 0.003 and keeps 0.002, so the next adds 0.005.
        m_MotorThrottle.Y += m_MotorJumpForceAcc * Time.Scale * motorJumpForceScaler;
        m_MotorJumpForceAcc /= 1f + (MotorJumpForceHoldDamping * Time.Scale);
        m_MotorThrottle.Y /= 1f + (MotorJumpForceDamping * Time.Scale);
    }

    protected virtual void UpdateJumpForceWalk()
    {
        if (!Player.Jump.Active || Grounded)
        {
            return;
        }

        if (m_MotorJumpForceHoldSkipFrames < HoldDelay)
        {
            // Counts up to the delay and stays there until a landing resets it, so a short tap
            // gets no extra height.
            m_MotorJumpForceHoldSkipFrames++;
        }
        else if (Player.Velocity.Get().Y >= 0f)
        {
            m_MotorJumpForceAcc += MotorJumpForceHold;
        }
    }

    /// <summary>In flight, jumping rises and crouching sinks.</summary>
    protected virtual void UpdateJumpForceFree()
    {
        // Both together cancel out, and neither leaves the throttle to its damping.
        if (Player.Jump.Active == Player.Crouch.Active)
        {
            return;
        }

        if (Player.Jump.Active)
        {
            m_MotorJumpForceAcc += MotorJumpForceHold;
            return;
        }

        m_MotorJumpForceAcc -= MotorJumpForceHold;
        // Sinking onto the ground in flight shrinks the collider to crouching size, once, because
        // the height no longer matches afterwards.
        if (Grounded && CharacterController.Height == m_NormalHeight)
        {
            CharacterController.Height = m_CrouchHeight;
            CharacterController.Center = m_CrouchCenter;
        }
    }
}
