/*
 * Keeps an on/off state with conditions, callbacks and time limits, measured on the clock of
 * zt_Activity. TryStart and TryStop check the time limits and then the conditions, while Start,
 * Stop and SetActive skip both. Every real change goes through SetActive, which runs the
 * callbacks, sets the next allowed time and, on a start, may set the timer that stops the activity
 * again.
 */
using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// An activity that stands alone: no method is bound to it by name, code adds what it needs. Each call hands its argument to
/// all that it runs.
/// </summary>
[RunTimeOnly]
public class m_Activity<T>
{
    public Callback? StartCallbacks;
    public Callback? StopCallbacks;
    public Condition? StartConditions;
    public Condition? StopConditions;
    public Callback? FailStartCallbacks;
    public Callback? FailStopCallbacks;
    /// <summary>
    /// Public, and compared with "less than": with 12 here, a try at 11.9 fails and one at 12 may
    /// succeed.
    /// </summary>
    public float NextAllowedStartTime;
    public float NextAllowedStopTime;

    private readonly Timer.Handle m_ForceStopTimer = new();
    private float m_MinPause;
    private float m_MinDuration;
    private float m_MaxDuration = -1f;

    public delegate void Callback(T argument);

    public delegate bool Condition(T argument);

    public bool Active { get; private set; }

    public float MinPause
    {
        get => m_MinPause;
        set => m_MinPause = Math.Max(0f, value);
    }

    public float MinDuration
    {
        get => m_MinDuration;
        // Raised to at least 0.001 and capped at the maximum duration if there is one: 5 becomes 3
        // when AutoDuration is 3.
        set => m_MinDuration = zt_Activity.CapMinDuration(value, m_MaxDuration);
    }

    /// <summary>Seconds after which the activity stops by itself; −1 for never.</summary>
    public float AutoDuration
    {
        get => m_MaxDuration;
        set => m_MaxDuration = zt_Activity.CapMaxDuration(value, m_MinDuration, "");
    }

    public bool TryStart(T argument, bool startIfAllowed = true)
    {
        // Being too early returns false without asking the conditions or running the fail
        // callbacks.
        if (Active || zt_Activity.Now < NextAllowedStartTime)
        {
            return false;
        }

        // Asked even when the caller only wants to know; in that case neither the state changes
        // nor a callback runs.
        bool isAllowed = AllAgree(StartConditions, argument);
        if (startIfAllowed && isAllowed)
        {
            SetActive(argument, true);
        }
        else if (startIfAllowed)
        {
            FailStartCallbacks?.Invoke(argument);
        }

        return isAllowed;
    }

    public bool TryStop(T argument, bool stopIfAllowed = true)
    {
        if (!Active || zt_Activity.Now < NextAllowedStopTime)
        {
            return false;
        }

        bool isAllowed = AllAgree(StopConditions, argument);
        if (stopIfAllowed && isAllowed)
        {
            SetActive(argument, false);
        }
        else if (stopIfAllowed)
        {
            FailStopCallbacks?.Invoke(argument);
        }

        return isAllowed;
    }

    public bool PingPong(T argument, bool stopIfAllowed = true)
    {
        return Active ? TryStop(argument, stopIfAllowed) : TryStart(argument, stopIfAllowed);
    }

    /// <summary>Starts or stops without asking anybody.</summary>
    public void SetActive(T argument, bool enable)
    {
        if (Active == enable)
        {
            return;
        }

        // Set before the callbacks, so they see the new state and a repeated call from within them
        // returns at once.
        Active = enable;
        if (!enable)
        {
            StopCallbacks?.Invoke(argument);
            // Written after the callbacks, so it replaces a time that one of them set, for example
            // through Disallow.
            NextAllowedStartTime = zt_Activity.Now + m_MinPause;
            return;
        }

        StartCallbacks?.Invoke(argument);
        NextAllowedStopTime = zt_Activity.Now + m_MinDuration;
        // The AutoDuration setter lets through only −1 or a positive value, so this skips just the
        // "never" case.
        if (m_MaxDuration > 0f)
        {
            StopAfterMaxDuration(argument);
        }
    }

    public void Start(T argument, float forcedActiveDuration = 0f)
    {
        SetActive(argument, true);
        if (forcedActiveDuration > 0f)
        {
            // Comes after SetActive to override the minimum duration. It also applies when the
            // activity was already running and SetActive did nothing.
            NextAllowedStopTime = zt_Activity.Now + forcedActiveDuration;
        }
    }

    public void Stop(T argument, float forcedPauseDuration = 0f)
    {
        SetActive(argument, false);
        if (forcedPauseDuration > 0f)
        {
            NextAllowedStartTime = zt_Activity.Now + forcedPauseDuration;
        }
    }

    public void Disallow(float duration) => NextAllowedStartTime = zt_Activity.Now + duration;

    private static bool AllAgree(Condition? conditions, T argument)
    {
        // Invoking the combined delegate would return only the last answer, so each condition is
        // asked in turn. With no conditions the loop is empty and the result is true.
        foreach (Condition condition in Delegate.EnumerateInvocationList(conditions))
        {
            if (!condition(argument))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// Stops without asking the conditions or the minimum duration, and gives the stop callbacks
    /// the argument of the start.
    /// </summary>
    private void StopAfterMaxDuration(T argument) => Timer.In(m_MaxDuration, () => Stop(argument), m_ForceStopTimer);
}
