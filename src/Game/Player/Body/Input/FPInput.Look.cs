/*
 * Turns the mouse's movement into the look of this frame, which FPCamera adds to its yaw and
 * pitch. The smooth look averages the newest samples, then applies sensitivity, acceleration and
 * the sign of the vertical axis. Its result is kept for the frame, because each computation adds a
 * sample to the buffer. The raw look reads the axes anew at each call and leaves that buffer
 * alone.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Emberwold.Engine;

namespace Emberwold;

public partial class FPInput
{
    public Vector2 MouseLookSensitivity = new(5f, 5f);

    /// <summary>How many of the newest samples are averaged, 1 to 20. 1 follows the hand at once.</summary>
    public int MouseLookSmoothSteps = 10;

    /// <summary>How much each older sample counts beside the next newer one, 0 to 1.</summary>
    public float MouseLookSmoothWeight = 0.5f;

    /// <summary>Fast movements turn farther.</summary>
    public bool MouseLookAcceleration;
    public float MouseLookAccelerationThreshold = 0.4f;
    public bool MouseLookInvert;

    /// <summary>The mouse doesn't turn the view while the cursor is free to click.</summary>
    public bool MouseCursorBlocksMouseLook = true;

    protected Vector2 m_MouseLookSmoothMove;
    protected Vector2 m_MouseLookRawMove;
    protected readonly List<Vector2> m_MouseLookSmoothBuffer = new();
    protected int m_LastMouseLookFrame = -1;
    protected Vector2 m_CurrentMouseLook;

    protected virtual Vector2 OnValue_InputSmoothLook => GetMouseLook();

    protected virtual Vector2 OnValue_InputRawLook => GetMouseLookRaw();

    private bool IsLookBlocked => MouseCursorBlocksMouseLook && !zt_Utility.LockCursor && !zt_Input.IsTouch;

    private static Vector2 MouseMove => new(zt_Input.GetAxisRaw("Mouse X"), zt_Input.GetAxisRaw("Mouse Y"));

    /// <summary>What the look moves in this frame, the same for all who ask.</summary>
    protected virtual Vector2 GetMouseLook()
    {
        // Comes before the kept result, so that a look blocked in mid-frame ends at once.
        if (IsLookBlocked || !IsPlaying)
        {
            return Vector2.Zero;
        }

        // A second sample in the same frame would count the same movement twice.
        if (Time.FrameNumber == m_LastMouseLookFrame)
        {
            return m_CurrentMouseLook;
        }

        m_LastMouseLookFrame = Time.FrameNumber;
        m_MouseLookSmoothMove = MouseMove;
        Vector2 look = zt_MathUtility.NaNSafeVector2(SmoothLook());
        float acceleration = MouseLookAcceleration ? look.Length() / Delta : 0f;
        // Above the threshold the whole speed is added to both sensitivities, not just the excess:
        // at 0.5 a sensitivity of 5 becomes 5.5, at 0.4 it stays 5.
        acceleration = acceleration > MouseLookAccelerationThreshold ? acceleration : 0f;
        m_CurrentMouseLook = look * (MouseLookSensitivity + new Vector2(acceleration));
        // FPCamera looks down as pitch grows, so a positive Mouse Y has to lower it.
        if (!MouseLookInvert)
        {
            m_CurrentMouseLook.Y = -m_CurrentMouseLook.Y;
        }

        return m_CurrentMouseLook;
    }

    /// <summary>
    /// Unlike the smooth look, this still answers while IsPlaying is false.
    /// </summary>
    protected virtual Vector2 GetMouseLookRaw()
    {
        if (IsLookBlocked)
        {
            return Vector2.Zero;
        }

        m_MouseLookRawMove = MouseMove;
        return m_MouseLookRawMove;
    }

    private Vector2 SmoothLook()
    {
        MouseLookSmoothSteps = Math.Clamp(MouseLookSmoothSteps, 1, 20);
        MouseLookSmoothWeight = Math.Clamp(MouseLookSmoothWeight, 0f, 1f);
        // Trimming before adding leaves one sample more than is averaged, and the loop below skips
        // that oldest one: 10 steps hold 11.
        while (m_MouseLookSmoothBuffer.Count > MouseLookSmoothSteps)
        {
            m_MouseLookSmoothBuffer.RemoveAt(0);
        }

        m_MouseLookSmoothBuffer.Add(m_MouseLookSmoothMove);
        float weight = 1f;
        float total = 0f;
        Vector2 sum = Vector2.Zero;
        for (int i = m_MouseLookSmoothBuffer.Count - 1; i > 0; i--)
        {
            sum += m_MouseLookSmoothBuffer[i] * weight;
            total += weight;
            // With a weight of 0.5 and a Delta of 1 the samples count 1, 0.5, 0.25 and so on.
            weight *= MouseLookSmoothWeight / Delta;
        }

        // The total is 0 when the buffer holds a single sample; the look is then zero.
        return sum / MathF.Max(1f, total);
    }
}
