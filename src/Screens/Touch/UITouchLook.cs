/*
 * Turns the drag of one finger into look values, which InputMobile reads through GetLook. A touch
 * that begins on the pad claims it, and that finger's moves and rests set m_LookVector. When it
 * lifts, a timer starts, and once that runs out the frame update draws the player's pitch towards
 * zero until the next touch.
 */
using System;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>A pad that turns the view as a finger moves over it. Left alone for a while it levels the view.</summary>
public class UITouchLook : UIControl
{
    /// <summary>0: the view is never levelled.</summary>
    public float AutoPitchSpeed = 2.75f;

    /// <summary>Seconds after the finger has left.</summary>
    public float AutoPitchDelay = 3.5f;

    /// <summary>Also while the player stands, at half the speed.</summary>
    public bool AutoPitchWhenIdle = true;
    public Vector2 RotationSensitivity = new(0.3f, 0.2f);

    private readonly Timer.Handle m_AutoPitchTimer = new();
    private Vector2 m_LookVector;
    private bool m_ShouldAutoPitch;
    private bool m_lock;

    public void SetLock(bool isLocked) => m_lock = isLocked;

    public virtual float GetLook(string name)
    {
        return m_lock ? 0f : name switch
        {
            "Mouse X" => m_LookVector.X,
            "Mouse Y" => m_LookVector.Y,
            _ => 0f,
        };
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        InputMobile.LookAxisCallback += GetLook;
        EventManager.Instance.OnFreezeInput += SetLock;
        // The event tells only of changes, so a freeze that began while the pad was disabled is
        // picked up here.
        SetLock(EventManager.Instance.IsInputFreezed);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        InputMobile.LookAxisCallback -= GetLook;
        EventManager.Instance.OnFreezeInput -= SetLock;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        AutoPitchUpdate();
    }

    protected override void TouchesBegan(zt_Touch touch)
    {
        if (m_lock || m_LastFingerID != NoFinger || !RaycastControl(touch))
        {
            return;
        }

        base.TouchesBegan(touch);
        m_ShouldAutoPitch = false;
        m_AutoPitchTimer.Cancel();
    }

    protected virtual void TouchesMoved(zt_Touch touch)
    {
        if (touch.FingerID == m_LastFingerID)
        {
            // What counts is the share of the pad crossed: a tenth of its width gives 0.1 * 0.3 *
            // 0.3 = 0.009 by default.
            m_LookVector = touch.DeltaPosition / m_RectTransform!.Size * RotationSensitivity * RotationSensitivity;
        }
    }

    protected virtual void TouchesStationary(zt_Touch touch)
    {
        if (touch.FingerID == m_LastFingerID)
        {
            m_LookVector = Vector2.Zero;
        }
    }

    protected override void TouchesFinished(zt_Touch touch)
    {
        if (touch.FingerID != m_LastFingerID)
        {
            return;
        }

        base.TouchesFinished(touch);
        if (AutoPitchSpeed != 0f)
        {
            // The shared handle lets the next touch cancel a levelling that is still waiting.
            Timer.In(AutoPitchDelay, () => m_ShouldAutoPitch = true, m_AutoPitchTimer);
        }
    }

    protected virtual void AutoPitchUpdate()
    {
        if (m_LastFingerID != NoFinger)
        {
            return;
        }

        m_LookVector = Vector2.Zero;
        Player? player = Player.Instance;
        // A missing player counts as looking, so player! below never meets null. These cases only
        // pause the levelling, as the flag stays set.
        bool isLooking = player == null || player.FPPlayer.Climb.Active || player.FPPlayer.Zoom.Active || !zt_Input.IsTouch
            || GlobalEventReturn<bool>.Send("Tracking Enemy");
        if (!m_ShouldAutoPitch || AutoPitchSpeed == 0f || isLooking)
        {
            return;
        }

        bool isMoving = zt_Input.GetAxisRaw("Horizontal") != 0f || zt_Input.GetAxisRaw("Vertical") != 0f;
        if (isMoving || AutoPitchWhenIdle)
        {
            float speed = isMoving ? AutoPitchSpeed : AutoPitchSpeed * 0.5f;
            Vector2 rotation = player!.FPPlayer.Rotation.Get();
            // At 0.02 s a frame and speed 2.75, a pitch of 20 becomes 20 * (1 - 0.055) = 18.9. The
            // clamp keeps a long frame from swinging past level.
            player.FPPlayer.Rotation.Set(rotation with { X = rotation.X * (1f - Math.Clamp(Time.Frame * speed, 0f, 1f)) });
        }
    }
}
