using Emberwold.Engine;

namespace Emberwold.Utility;

/// <summary>Raises an event some time after it was asked to, or after its start.</summary>
public sealed class DelayedInvoker : Component
{
    /// <summary>Seconds of game time.</summary>
    public float delay;
    public bool autoStart;
    public GameEvent events = new();

    public void Invoke() => CallLater(nameof(DoInvoke), delay);

    public void SetDelay(float inDelay) => delay = inDelay;

    public void DoInvoke() => events.Raise();

    protected override void OnStarted()
    {
        if (autoStart)
        {
            Invoke();
        }
    }
}
