using Emberwold.Engine;

namespace Emberwold.Weaponry;

/// <summary>A mine: goes off when somebody enters its volume.</summary>
public class TriggerDetonator : Detonator
{
    /// <summary>Seconds after which it is armed, so that who lays it gets away.</summary>
    [Authored] private float delay = 4f;

    private double startTime;

    protected override void OnStarted() => startTime = Time.Now;

    protected override void OnTriggerEntered(Collider other)
    {
        if (Time.Now - startTime >= delay && IsTarget(other))
        {
            Trigger();
        }
    }
}
