using System;
using System.Globalization;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>Slows, fades and pauses game time, and tells how physics code has to correct its forces for it.</summary>
public static class zt_TimeUtility
{
    private const float m_MinTimeScale = 0.1f;
    private const float m_MaxTimeScale = 1f;

    private static readonly float InitialFixedTimeStep = Time.StepLength;
    private static float m_TimeScaleOnPause = 1f;

    /// <summary>The clock that stands still: that of another world runs.</summary>
    private static Clock? m_PausedClock;

    /// <summary>Setting also scales the physics step, so that a second of game time has the same number of steps.</summary>
    public static float TimeScale
    {
        get => Time.Scale;
        set
        {
            Time.Scale = ClampTimeScale(value);
            Time.StepLength = InitialFixedTimeStep * Time.Scale;
        }
    }

    public static bool Paused
    {
        get => ReferenceEquals(m_PausedClock, World.Current.Clock);
        set
        {
            if (value == Paused)
            {
                return;
            }

            if (value)
            {
                m_PausedClock = World.Current.Clock;
                m_TimeScaleOnPause = Time.Scale;
                Time.Scale = 0f;
                return;
            }

            m_PausedClock = null;
            Time.Scale = m_TimeScaleOnPause;
            m_TimeScaleOnPause = 1f;
        }
    }

    /// <summary>Forces for one step are multiplied by it, so that they work alike at every speed. 0 while time stands.</summary>
    public static float AdjustedTimeScale => Time.Scale == 0f ? 0f : 1f / (Time.Scale * (0.02f / Time.StepLength));

    public static float ClampTimeScale(float timeScale)
    {
        if (timeScale is >= m_MinTimeScale and <= m_MaxTimeScale)
        {
            return timeScale;
        }

        Log.Warning(string.Create(
            CultureInfo.InvariantCulture,
            $"Warning: (qk_TimeUtility) TimeScale was clamped to within the supported range "
            + $"({m_MinTimeScale} - {m_MaxTimeScale})."));
        return float.IsNaN(timeScale) ? m_MaxTimeScale : Math.Clamp(timeScale, m_MinTimeScale, m_MaxTimeScale);
    }

    /// <summary>Moves the time scale towards a target; to be called every frame.</summary>
    public static void FadeTimeScale(float targetTimeScale, float fadeSpeed)
    {
        if (Time.Scale == targetTimeScale)
        {
            return;
        }

        float target = ClampTimeScale(targetTimeScale);
        float share = Math.Clamp(Time.Frame * 60f * fadeSpeed, 0f, 1f);
        float scale = Time.Scale + ((target - Time.Scale) * share);
        TimeScale = Math.Abs(target - scale) < 0.01f ? target : scale;
    }
}
