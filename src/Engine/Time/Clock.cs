using System;

namespace Emberwold.Engine;

/// <summary>The time of the running world. Nothing else advances it, so a test holds time in its hand.</summary>
public sealed class Clock
{
    private double _sinceStep;
    private double _now;

    /// <summary>
    /// Game time since the start in seconds; it stands still at scale 0. A physics step has its own time, so that what swings in
    /// steps goes on evenly at any frame rate.
    /// </summary>
    public double Now => IsInStep ? _now - _sinceStep : _now;

    public double RealNow { get; private set; }

    /// <summary>Game time since the last frame; during a physics step, the length of that step.</summary>
    public float Frame { get; private set; }

    public float RealFrame { get; private set; }

    /// <summary>The frame time without its jitter.</summary>
    public float SmoothFrame { get; private set; }

    public int FrameNumber { get; private set; }

    public float Scale { get; set; } = 1f;

    /// <summary>
    /// Game time stands still at any scale. Windows give the former scale back when they close, so who has to hold the time behind
    /// them can't do it by the scale.
    /// </summary>
    public bool IsHeld { get; set; }

    public float StepLength { get; set; } = 0.02f;

    public bool IsInStep { get; private set; }

    /// <summary>How far the frame is between the last physics step and the next, 0 to 1.</summary>
    public float StepShare => StepLength > 0f ? (float)Math.Clamp(_sinceStep / StepLength, 0.0, 1.0) : 0f;

    private float FrameLength { get; set; }

    internal void BeginFrame(float realSeconds)
    {
        FrameNumber++;
        RealFrame = realSeconds;
        RealNow += realSeconds;
        FrameLength = IsHeld ? 0f : realSeconds * Scale;
        Frame = FrameLength;
        SmoothFrame = FrameNumber == 1 ? FrameLength : SmoothFrame + ((FrameLength - SmoothFrame) * 0.2f);
        _now += FrameLength;
        _sinceStep += FrameLength;
    }

    /// <summary>True for each physics step that is due in this frame.</summary>
    internal bool TakeStep()
    {
        // Sums of frame times miss whole steps by rounding errors.
        IsInStep = Scale > 0f && StepLength > 0f && _sinceStep >= StepLength - 1e-6;
        if (IsInStep)
        {
            _sinceStep -= StepLength;
        }

        Frame = IsInStep ? StepLength : FrameLength;
        return IsInStep;
    }
}
