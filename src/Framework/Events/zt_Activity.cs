using System;
using Emberwold.Engine;

namespace Emberwold;

/// <summary>
/// Something that a character does for a while: running, zooming, being dead. Components have a say with their methods
/// <c>CanStart_Name</c> and <c>CanStop_Name</c> and follow with <c>OnStart_Name</c>, <c>OnStop_Name</c>,
/// <c>OnFailStart_Name</c> and <c>OnFailStop_Name</c>. All times are game time.
/// </summary>
public class zt_Activity(string name) : zt_Event(name)
{
    public Callback StartCallbacks = null!;
    public Callback StopCallbacks = null!;
    public Condition StartConditions = null!;
    public Condition StopConditions = null!;

    /// <summary>Run when a condition refuses a start; not when it merely comes too early.</summary>
    public Callback FailStartCallbacks = null!;
    public Callback FailStopCallbacks = null!;

    /// <summary>No attempt succeeds before these moments.</summary>
    public float NextAllowedStartTime;
    public float NextAllowedStopTime;

    private readonly Timer.Handle m_ForceStopTimer = new();
    private object? m_Argument;
    private bool m_Active;
    private float m_MinPause;
    private float m_MinDuration;
    private float m_MaxDuration = -1f;
    private Timer.Callback? _forceStop;

    public delegate void Callback();

    public delegate bool Condition();

    /// <summary>Setting starts or stops without asking anybody.</summary>
    public bool Active
    {
        get => m_Active;
        set
        {
            if (m_Active == value)
            {
                return;
            }

            m_Active = value;
            if (value)
            {
                Begin();
            }
            else
            {
                StopCallbacks();
                m_Argument = null;
                NextAllowedStartTime = Now + m_MinPause;
            }
        }
    }

    /// <summary>Compared and stored with the same precision, so that a wait of 0 is none.</summary>
    internal static float Now => (float)Time.Now;

    public bool CanStart => AllAgree(StartConditions);

    /// <summary>Seconds from a stop to the next start.</summary>
    public float MinPause
    {
        get => m_MinPause;
        set => m_MinPause = Math.Max(0f, value);
    }

    /// <summary>Seconds from a start to the next stop.</summary>
    public float MinDuration
    {
        get => m_MinDuration;
        set => m_MinDuration = CapMinDuration(value, m_MaxDuration);
    }

    /// <summary>Seconds after which the activity stops by itself; −1 for never.</summary>
    public float AutoDuration
    {
        get => m_MaxDuration;
        set => m_MaxDuration = CapMaxDuration(value, m_MinDuration, $" for '{EventName}'");
    }

    /// <summary>What the present start was given; none again after the stop.</summary>
    public object? Argument
    {
        get
        {
            if (ArgumentType == typeof(void))
            {
                Log.Error($"Error: ({this}) Tried to fetch argument from '{EventName}' but this activity takes no parameters.");
                return null;
            }

            return m_Argument;
        }
        set
        {
            if (ArgumentType == typeof(void))
            {
                Log.Error($"Error: ({this}) Tried to set argument for '{EventName}' but this activity takes no parameters.");
                return;
            }

            m_Argument = value;
        }
    }

    public override void Register(object target, string method, int variant)
    {
        AddExternalMethodToField(target, variant, method);
    }

    public override void Unregister(object target)
    {
        for (int variant = 0; variant < InvokerFieldNames.Length; variant++)
        {
            RemoveExternalMethodFromField(target, variant);
        }
    }

    /// <summary>Starts if all agree and the pause is over. Without <paramref name="startIfAllowed"/> it only asks.</summary>
    public bool TryStart(bool startIfAllowed = true)
    {
        if (m_Active)
        {
            return false;
        }

        if (Now < NextAllowedStartTime)
        {
            m_Argument = null;
            return false;
        }

        if (CanStart)
        {
            if (startIfAllowed)
            {
                Active = true;
            }

            return true;
        }

        m_Argument = null;
        if (startIfAllowed)
        {
            FailStartCallbacks();
        }

        return false;
    }

    public bool TryStop(bool stopIfAllowed = true)
    {
        if (!m_Active || Now < NextAllowedStopTime)
        {
            return false;
        }

        if (AllAgree(StopConditions))
        {
            if (stopIfAllowed)
            {
                Active = false;
            }

            return true;
        }

        if (stopIfAllowed)
        {
            FailStopCallbacks();
        }

        return false;
    }

    /// <summary>Tries to stop what runs and to start what doesn't.</summary>
    public bool PingPong(bool stopIfAllowed = true) => m_Active ? TryStop(stopIfAllowed) : TryStart(stopIfAllowed);

    /// <summary>Starts without asking; attempts to stop it fail for the given time.</summary>
    public void Start(float forcedActiveDuration = 0f)
    {
        Active = true;
        if (forcedActiveDuration > 0f)
        {
            NextAllowedStopTime = Now + forcedActiveDuration;
        }
    }

    /// <summary>Stops without asking; attempts to start it fail for the given time.</summary>
    public void Stop(float forcedPauseDuration = 0f)
    {
        Active = false;
        if (forcedPauseDuration > 0f)
        {
            NextAllowedStartTime = Now + forcedPauseDuration;
        }
    }

    public void Disallow(float duration) => NextAllowedStartTime = Now + duration;

    internal static float CapMinDuration(float value, float maxDuration)
    {
        value = Math.Max(0.001f, value);
        if (maxDuration == -1f || value <= maxDuration)
        {
            return value;
        }

        Log.Warning("Warning: (qk_Activity) Tried to set MinDuration longer than MaxDuration. Capping at MaxDuration.");
        return maxDuration;
    }

    internal static float CapMaxDuration(float value, float minDuration, string about)
    {
        if (value == -1f)
        {
            return value;
        }

        value = Math.Max(0.001f, value);
        if (value >= minDuration)
        {
            return value;
        }

        Log.Warning($"Warning: (qk_Activity) Tried to set MaxDuration shorter than MinDuration{about}. Capping at MinDuration.");
        return minDuration;
    }

    protected override void InitFields()
    {
        StoreInvokers(
            ("OnStart_", nameof(StartCallbacks), new Callback(Empty)),
            ("OnStop_", nameof(StopCallbacks), new Callback(Empty)),
            ("CanStart_", nameof(StartConditions), new Condition(AlwaysOK)),
            ("CanStop_", nameof(StopConditions), new Condition(AlwaysOK)),
            ("OnFailStart_", nameof(FailStartCallbacks), new Callback(Empty)),
            ("OnFailStop_", nameof(FailStopCallbacks), new Callback(Empty)));
    }

    private static void Empty()
    {
    }

    private static bool AlwaysOK() => true;

    /// <summary>Asks in order; nobody is asked after the first refusal.</summary>
    private static bool AllAgree(Condition conditions)
    {
        foreach (Condition condition in Delegate.EnumerateInvocationList(conditions))
        {
            if (!condition())
            {
                return false;
            }
        }

        return true;
    }

    private void Begin()
    {
        StartCallbacks();
        NextAllowedStopTime = Now + m_MinDuration;
        if (m_MaxDuration > 0f)
        {
            Timer.In(m_MaxDuration, _forceStop ??= () => Active = false, m_ForceStopTimer);
        }
    }
}
